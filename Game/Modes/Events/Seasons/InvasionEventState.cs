// Shell: rewards for pirates.
namespace Game.Modes;

/// <summary>What the player keeps of the invasion event.</summary>
public sealed class InvasionEventState
{
    public const string PIRATES_KILLED_TODAY = "pirates_killed_today";

    [Member(1), Key(PIRATES_KILLED_TODAY)] public int PiratesKilledToday { get; set; }
}
