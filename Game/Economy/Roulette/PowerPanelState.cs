// Shell: charging, draining and multiplying.
namespace Game.Economy;

/// <summary>A prize wheel's meter, which each spin charges. It multiplies the prizes, and drains when no spin follows.</summary>
public sealed class PowerPanelState
{
    [Member(0), Key("current_steps_count")] public int CurrentStepsCount { get; set; }

    /// <summary>When it drains, in UTC seconds; 0 when it is empty.</summary>
    [Member(1), Key("time_to_reset")] public long TimeToReset { get; set; }
}
