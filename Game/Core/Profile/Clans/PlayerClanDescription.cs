namespace Game.Core;

/// <summary>The player's own clan, with the player's standing in it.</summary>
public sealed class PlayerClanDescription : ClanClientDescription
{
    [Member(1)] public ClanMemberRole Role { get; set; }
    [Member(2)] public List<ClanRequestInfo> Requests { get; set; } = [];
    [Member(3)] public int JoinUnixTime { get; set; } = ClanMember.EARLIEST_JOIN_TIME;

    /// <summary>Who has had a gift from the player in this period.</summary>
    [Member(4)] public List<int> GiftsSent { get; set; } = [];

    /// <summary>When the next gift period begins.</summary>
    [Member(5)] public int GiftsResetTs { get; set; }
}

/// <summary>Somebody who asks to join.</summary>
public sealed class ClanRequestInfo
{
    [Member(1)] public PlayerInfo? Player { get; set; }
}
