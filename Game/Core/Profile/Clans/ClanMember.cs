namespace Game.Core;

public enum ClanMemberRole { Leader = 0, Officer = 1, Member = 2 }

/// <summary>A clan's member as the server stores it.</summary>
public sealed class ClanMember
{
    /// <summary>1 October 2017: stands for a joining whose time was not recorded.</summary>
    public const int EARLIEST_JOIN_TIME = 1506816000;

    [Member(1), Key("_id")] public int ClientId { get; set; }
    [Member(2), Key("clanId")] public int ClanId { get; set; }
    [Member(3), Key("role")] public ClanMemberRole Role { get; set; }
    [Member(4), Key("joinTime")] public int JoinUnixTime { get; set; } = EARLIEST_JOIN_TIME;
    [Member(5), Key("gf_st")] public List<int> GiftsSent { get; set; } = [];

    /// <summary>When the next gift period begins.</summary>
    [Member(6), Key("gf_rs")] public int GiftsResetTs { get; set; }

    [Member(7), Key("gf_rc")] public int GiftsReceived { get; set; }
    [Member(8), Key("requested_blueprint_id")] public int RequestedBlueprintId { get; set; } = ItemStorage.INVALID_ID;
    [Member(9), Key("requested_blueprint_count")] public int RequestedBlueprintCount { get; set; }

    public bool CanSendGift(int otherClientId, int maxGifts) => GiftsSent.Count < maxGifts && !GiftsSent.Contains(otherClientId);
}
