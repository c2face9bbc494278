// Shell: progress, activation and scripts; every tutorial counts as completed.
namespace Game.Modes;

/// <summary>The player's progress in the tutorials.</summary>
public sealed class TutorialLogic
{
    [Member(2), Key("Enabled")] public bool Enabled { get; set; } = true;

    public bool IsStarted(TutorialType type) => false;

    public bool IsCompleted(TutorialType type) => true;

    public bool IsInProgress(TutorialType type) => IsStarted(type) && !IsCompleted(type);

    public bool IsAnyStarted() => Enum.GetValues<TutorialType>().Any(IsStarted);

    public bool IsAnyInProgress() => Enum.GetValues<TutorialType>().Any(IsInProgress);
}
