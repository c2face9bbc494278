/*
 * Shows one category as a tab and reports a press to its owner through OnSelected, passing itself
 * so that the owner can read CategoryInfo.
 */
namespace Game.UI;

/// <summary>A tab of the activities.</summary>
public sealed class InGameActivityCategoryItem : Form
{
    [Serialize] private UIButton2 m_button = null!;
    [Serialize] private SceneObject m_selectedGround = null!;
    [Serialize] private UILabel m_text = null!;
    [Serialize] private SceneObject m_notification = null!;

    public Action<InGameActivityCategoryItem>? OnSelected { get; set; }
    /// <summary>
    /// Null until SetData has run, which must therefore come before any press is handled.
    /// </summary>
    public InGameActivityCategoryInfo CategoryInfo { get; private set; } = null!;

    public void SetData(InGameActivityCategoryInfo info, bool isSelected, bool showNotification)
    {
        CategoryInfo = info;
        m_text.SetTextById($"InGameActivity_{info.Type}_Category");
        SetSelected(isSelected);
        SetNotification(showNotification);
    }

    public void SetSelected(bool isSelected) => m_selectedGround.SetActive(isSelected);

    public void SetNotification(bool isShown) => m_notification.SetActive(isShown);

    /// <summary>
    /// OnSelected is read at the press, so the owner may set or replace it after this.
    /// </summary>
    protected override void OnInit() => m_button.OnAction = () => OnSelected?.Invoke(this);
}
