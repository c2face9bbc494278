namespace Game.Economy;

/// <summary>
/// A prize wheel's meter, which each spin charges. It multiplies the prizes, and drains at once when no spin follows in time.
/// </summary>
public sealed class PowerPanelState : IRouletteEventsReceiver, IRouletteRewardModifier
{
    private const Source TICK_SOURCE = Source.DailyLogic;

    private RoulettePowerPanelConfig m_currentConfig = new();

    /// <summary>The number of steps has changed.</summary>
    public event Action? OnPanelUpdated;

    /// <summary>A second has passed.</summary>
    public event Action? TimerUpdated;

    [Member(0), Key("current_steps_count")] public int CurrentStepsCount { get; set; }

    /// <summary>When it drains, in UTC seconds; 0 when it is empty.</summary>
    [Member(1), Key("time_to_reset"), Moment(nameof(LatestReset))] public long TimeToReset { get; set; }

    /// <summary>By the slowest panel of all wheels: which one this is, it learns only when its window opens.</summary>
    private static long LatestReset => (long)TimeManager.CurrentTimeGMT0
        + RouletteStateStorage.RouletteConfigs.Select(wheel => wheel.PowerPanelConfig.DischargeSeconds).DefaultIfEmpty().Max();

    public bool Enabled => m_currentConfig.Enabled;

    /// <summary>The seconds until it drains.</summary>
    public int ResetTimerLeft => Math.Max(int.CreateSaturating(TimeToReset - TimeManager.CurrentTimeGMT0), 0);

    public void LoadConfig(RouletteConfig config) => m_currentConfig = config.PowerPanelConfig;

    /// <summary>Multiplies by the last entry that the panel has reached, in the order of the configuration.</summary>
    public void ModifyRewards(List<RouletteReward> rewards)
    {
        if (m_currentConfig.StepsWithMultipliers.FindLast(
            entry => entry.StepNumber <= CurrentStepsCount) is not { StepMultiplier: var multiplier })
            return;

        foreach (RouletteReward reward in rewards)
        {
            reward.RewardItem.Count = Saturating.Multiply(reward.RewardItem.Count, multiplier);
            reward.MultiplierToDisplay = multiplier;
        }
    }

    public void BeginSpinEvent()
    {
        // The tick that drains it may be up to a second late.
        int charged = ResetTimerLeft > 0 ? CurrentStepsCount : 0;
        TimeToReset = (long)TimeManager.CurrentTimeGMT0 + m_currentConfig.DischargeSeconds;
        SetSteps(Math.Clamp(charged + 1, 0, Math.Max(m_currentConfig.StepsCount, 0)));
    }

    public void EndSpinEvent() => Listeners.Tell(OnPanelUpdated);

    public void UpdateTimer()
    {
        TimerManager.Handlers.RemoveTickHandler(TICK_SOURCE, TickAll);
        TimerManager.Handlers.AppendTickHandler(TICK_SOURCE, TickAll);
    }

    public void ResetState()
    {
        TimeToReset = 0;
        SetSteps(0);
    }

    /// <summary>Static, so that the panels of a record that has been replaced stand still.</summary>
    private static void TickAll(string id)
    {
        foreach (RouletteState state in RouletteStateStorage.Instance.States)
            state.PowerPanelState.Tick();
    }

    private void Tick()
    {
        TimerUpdated?.Invoke();
        if (ResetTimerLeft < 1)
            ResetState();
    }

    private void SetSteps(int steps)
    {
        if (CurrentStepsCount == steps)
            return;

        CurrentStepsCount = steps;
        Listeners.Tell(OnPanelUpdated);
    }
}
