namespace Game.Core;

/// <summary>One score that the client posts.</summary>
public sealed class LeaderboardScore
{
    /// <summary>What a board takes. A few points more are still an int.</summary>
    public const int HIGHEST = 2_000_000_000;

    private const int EVENT_BITS = 12;
    private const int EVENT_MASK = (1 << EVENT_BITS) - 1;

    [Member(1), UpTo(HIGHEST)] public int Score { get; set; }
    [Member(2)] public LeaderboardType Type { get; set; }

    /// <summary>Which board of the type; 0 where there is only one.</summary>
    [Member(3)] public uint Identifier { get; set; }

    [Member(4)] public long Timestamp { get; set; }

    public static uint IdentifierFromEventIdClanId(int eventId, int clanId) => (uint)((clanId << EVENT_BITS) | (eventId & EVENT_MASK));

    public static (int EventId, int ClanId) IdentifierToEventIdClanId(uint identifier) =>
        ((int)(identifier & EVENT_MASK), (int)(identifier >> EVENT_BITS));
}
