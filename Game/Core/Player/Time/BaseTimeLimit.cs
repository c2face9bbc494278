namespace Game.Core;

/// <summary>When a feature is open. Times are Unix seconds on the player's wall clock; a limit without windows is always open.</summary>
[As(1, typeof(TimeLimits)), As(2, typeof(WeeklyTimeLimits))]
public abstract class BaseTimeLimit
{
    public abstract bool IsEmpty { get; }

    public abstract bool IsSuitable(int currentTime);

    /// <summary>Whether no window can open any more.</summary>
    public abstract bool IsOver(int currentTime);

    public bool IsSuitable(DateTime currentTime) => IsSuitable(TimeConverter.ConvertDateTimeToUnixTime(currentTime));
}
