namespace Game.UI;

/// <summary>One way out of the lobby: a tile or a button. Its layers rise towards the pointer.</summary>
public sealed class LobbySlot : Component
{
    private const float POP_SECONDS = 0.15f;

    [Serialize] private LobbySlotType m_type;
    [Serialize] private int m_order;
    [Serialize] private UILabel? m_title;

    private readonly List<LobbySlotLayer> m_layers = [];
    private string m_titleLocalizationKey = "";
    private float m_popped, m_popGoal;

    public LobbySlotType Type => m_type;
    public int Order => m_order;
    public UILabel? Title => m_title;

    public void AddLayer(LobbySlotLayer layer)
    {
        if (!m_layers.Contains(layer))
            m_layers.Add(layer);
    }

    /// <summary>Writes the title, with a lock before it while the player's level is below them all.</summary>
    /// <param name="requiredLevel">Any one of them opens the slot.</param>
    public void SetLock(params int[] requiredLevel)
    {
        if (m_titleLocalizationKey.Length == 0 && m_title is not null)
        {
            m_title.CheckLocKey();
            m_titleLocalizationKey = m_title.LocalizationKey;
        }

        SetLock(m_titleLocalizationKey, requiredLevel);
    }

    /// <summary>Writes another title than the slot's own.</summary>
    /// <inheritdoc cref="SetLock(int[])"/>
    public void SetLock(string titleKey, params int[] requiredLevel) =>
        m_title?.text = UILabelLevelLockDrawer.GetTitle(titleKey, requiredLevel);

    public void SetScrollParallaxValue(float value)
    {
        foreach (LobbySlotLayer layer in m_layers)
            layer.SetParallaxValue(Vector2.right * value);
    }

    /// <param name="value">From 0, at rest, to 1.</param>
    public void SetPoppingScaleValue(float value)
    {
        foreach (LobbySlotLayer layer in m_layers)
            layer.SetPoppingScale(value);
    }

    protected override void OnEnable() => InParents<LobbyPanel>(inactive: true)?.AddSlot(this);

    protected override void OnDisable() => SetPoppingScaleValue(m_popped = m_popGoal = 0);

    protected override void OnFrame()
    {
        if (m_popped == m_popGoal)
            return;

        m_popped = Mathf.MoveTowards(m_popped, m_popGoal, Time.unscaledDelta / POP_SECONDS);
        SetPoppingScaleValue(Mathf.SmoothStep(0, 1, m_popped));
    }

    // The interface calls it by its name.
    private void OnHover(bool over) => m_popGoal = over ? 1 : 0;
}

/// <summary>A part of a slot that moves and grows by a measure of its own.</summary>
public sealed class LobbySlotLayer : Component
{
    [Serialize] private float m_parallaxCoeff = 1, m_popScaleCoeff = 0.25f;

    public void SetParallaxValue(Vector2 parallax) => transform.localPosition = parallax * m_parallaxCoeff;

    public void SetPoppingScale(float value) => transform.localScale = Vector3.one * (1 + m_popScaleCoeff * value);

    protected override void OnEnable() => InParents<LobbySlot>(inactive: true)?.AddLayer(this);
}
