namespace Game.UI;

/// <summary>One choice of the <see cref="BriefingDifficultyWidget"/>: lit while it is chosen, locked until it is earned.</summary>
public sealed class BriefingDifficultyButtonWidget : Form
{
    private const float HIDDEN_ALPHA = 0.5f;

    [Serialize] private SceneObject m_selector = null!;
    [Serialize] private SceneObject m_lock = null!;

    private Color m_defaultColor, m_hiddenColor;

    public void SetLock(bool locked) => m_lock.SetActive(locked);

    public void SetActive() => Select(true, m_defaultColor);

    public void SetInactive() => Select(false, m_hiddenColor);

    protected override void OnAwake()
    {
        m_defaultColor = Color;
        m_hiddenColor = Color.WithAlpha(HIDDEN_ALPHA);
    }

    private void Select(bool isSelected, Color color)
    {
        m_selector.SetActive(isSelected);
        Color = color;
    }
}
