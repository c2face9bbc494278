namespace Game.Core;

/// <summary>What a handler learns about a timer that has run out.</summary>
[As(1, typeof(CycledTimerData))]
public class CompletedTimerData
{
    [Member(1), Key("id")] public string id = "";
    [Member(2), Key("cts"), Moment(nameof(TimeManager.CurrentTime))] public int startTS;

    /// <summary>0 or less: how late the completion was noticed.</summary>
    [Member(3), Key("tl")] public int timeLeft;

    [Member(4), Key("cycl")] public int lengthSec;
}

/// <summary>The completion of a cyclic or scheduled timer.</summary>
public sealed class CycledTimerData : CompletedTimerData
{
    [Member(2), Key("tms")] public int times;
}

/// <summary>A completion that waits in the player record until its source has a handler.</summary>
public sealed class PostponedTimerNotification
{
    [Member(1), Key("src")] public Source source;
    [Member(2), Key("data")] public CompletedTimerData data = new();
}
