/*
 * Draws the charged steps on an arc, labels them with their multipliers and shows the time left
 * until the reset. Initialize subscribes to the power panel's state: OnPanelUpdated redraws the
 * steps and the timer, TimerUpdated the timer alone. Multipliers and step count are read from the
 * state at each use, so no copy can fall behind. Disabling ends the subscription, and only another
 * Initialize renews it.
 */
namespace Game.UI;

/// <summary>The steps that spins have charged, and what they multiply prizes by.</summary>
public sealed class RoulettePowerPanelComponent : Form
{
    [Serialize] private List<RoulettePowerPanelElement> m_elements = [];
    [Serialize] private UILabel m_resetLabel = null!;

    /// <summary>The steps stand in an arc over the wheel, from the left to the right.</summary>
    [Serialize] private float m_radius, m_arcDegrees;

    /// <summary>Shown while the panel is going to drain.</summary>
    [Serialize] private List<SceneObject> m_timerObjects = [];

    private RouletteState? m_state;

    /// <summary>The step whose multiplier is in force.</summary>
    public RoulettePowerPanelElement? CurrentMultiplierElement =>
        FindCurrent(Multipliers, Steps) is { } current ? m_elements.ElementAtOrDefault(current.StepNumber - 1) : null;

    private List<RoulettePowerPanelMultiplier> Multipliers => m_state?.CurrentConfig?.PowerPanelConfig.StepsWithMultipliers ?? [];
    private int Steps => m_state?.PowerPanelState.CurrentStepsCount ?? 0;

    public void Initialize(RouletteState state)
    {
        // Has to run before m_state is replaced, or the earlier state would go on calling this
        // panel.
        Unsubscribe();
        m_state = state;
        state.PowerPanelState.OnPanelUpdated += UpdateElements;
        state.PowerPanelState.TimerUpdated += UpdateTimer;
        UpdateElements();
    }

    public void ApplyVisualConfig(RoulettePowerPanelVisualsData visuals) =>
        m_elements.ForEach(element => element.ApplyVisualConfig(visuals));

    /// <summary>The last one reached, in the order of the configuration.</summary>
    internal static RoulettePowerPanelMultiplier? FindCurrent(List<RoulettePowerPanelMultiplier> multipliers, int steps) =>
        multipliers.FindLast(multiplier => multiplier.StepNumber <= steps);

    protected override void OnDisabled() => Unsubscribe();

    /// <summary>
    /// Removing a handler that is not subscribed does nothing, so this may run twice in a row or
    /// before the first Initialize.
    /// </summary>
    private void Unsubscribe()
    {
        m_state?.PowerPanelState.OnPanelUpdated -= UpdateElements;
        m_state?.PowerPanelState.TimerUpdated -= UpdateTimer;
    }

    private void UpdateElements()
    {
        if (!exists || m_state?.CurrentConfig is not { } config)
            return;

        // With multipliers at steps 5 and 10, 7 charged steps give the one at 5, and 4 give null.
        // FindLast goes by position in the list, so the list has to ascend by step number.
        RoulettePowerPanelMultiplier? current = FindCurrent(Multipliers, Steps);
        UIHelper.InitWidgets(m_elements, config.PowerPanelConfig.StepsCount, (i, element) =>
        {
            // Of the multipliers that are reached only the one in force is shown.
            RoulettePowerPanelMultiplier? multiplier = Multipliers.Find(multiplier => multiplier.StepNumber == i + 1);
            // The index starts at 0 and step numbers at 1: 3 charged steps reach the elements 0 to
            // 2, which are steps 1 to 3.
            bool isReached = Steps > i;
            // A step not yet reached keeps its multiplier, to show what lies ahead.
            element.SetContent(isReached, isReached && multiplier != current ? null : multiplier);
            // An arc of 90 degrees with 4 steps gives 45, 15, -15 and -45, from left to right. The
            // divisor is at least 1, so a single step does not divide by zero.
            float angle = m_arcDegrees * (0.5f - i / MathF.Max(config.PowerPanelConfig.StepsCount - 1, 1));
            element.transform.localPosition = Quaternion.Euler(0, 0, angle) * Vector3.up * m_radius;
        });
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        if (!exists || m_state is null)
            return;

        int left = m_state.PowerPanelState.ResetTimerLeft;
        m_timerObjects.ForEach(part => part.SetActive(left != 0));
        m_resetLabel.text = TimeFormatter.GetTimerString(left);
    }
}

/// <summary>A step of the power panel.</summary>
public sealed class RoulettePowerPanelElement : Component
{
    [Serialize] private Sprite m_enabledSprite = null!, m_disabledSprite = null!;
    [Serialize] private UILabel m_multiplierLabel = null!, m_activeMultiplierLabel = null!;

    public void SetContent(bool isReached, RoulettePowerPanelMultiplier? multiplier)
    {
        m_enabledSprite.obj.SetActive(isReached);
        m_multiplierLabel.obj.SetActive(multiplier is not null && !isReached);
        m_activeMultiplierLabel.obj.SetActive(multiplier is not null && isReached);
        // Without a multiplier the text is a bare "x", but both labels are hidden then.
        m_multiplierLabel.text = m_activeMultiplierLabel.text = $"x{multiplier?.StepMultiplier}";
    }

    public void ApplyVisualConfig(RoulettePowerPanelVisualsData visuals)
    {
        m_enabledSprite.color = visuals.EnabledColor;
        // Keeps the sprite's own alpha, while the enabled sprite takes its alpha from the
        // configuration.
        m_disabledSprite.color = visuals.DisabledColor.WithAlpha(m_disabledSprite.color.a);
    }
}
