namespace Game.Modes;

/// <summary>How far the player has come in the crusade of a live event.</summary>
public sealed class CrusadeEventData
{
    [Member(1), Key("eventId")] public int EventId { get; set; } = -1;

    /// <summary>Counted only in an event without an end.</summary>
    [Member(2), Key("stagesCompleted")] public int StagesCompleted { get; set; }

    /// <summary>Its stages go on counting from day to day, and decide about places on a board.</summary>
    [Member(3), Key("infinite")] public bool IsInfinite { get; set; }

    /// <summary>The stages won as a member of each clan.</summary>
    [Member(4), Key("scPerClan")] public Dictionary<int, int> StagesCompletedPerClan { get; set; } = [];

    [Member(5), Key("banRepickEnabled")] public bool BanRepickEnabled { get; set; }

    public bool IsActive => EventId != -1;

    public void Reset()
    {
        EventId = -1;
        StagesCompleted = 0;
        IsInfinite = false;
        StagesCompletedPerClan = [];
        BanRepickEnabled = false;
    }
}
