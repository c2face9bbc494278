namespace Game.Net;

/// <summary>What client and server both keep about the friends of a player.</summary>
public abstract class FriendListBase
{
    /// <summary>The players who wait for an answer.</summary>
    [Member(1), Key("requests")] public List<int> Requests { get; set; } = [];

    [Member(2), Key("giftResetTs")] public int GiftResetTs { get; set; }
    [Member(3), Key("giftsSent")] public List<int> GiftsSent { get; set; } = [];
}

/// <summary>The friends as the client receives them.</summary>
public sealed class ClientFriendList : FriendListBase
{
    [Member(1)] public List<FriendInfo> Friends { get; set; } = [];
}

/// <summary>What a player sees of a friend.</summary>
public sealed class FriendInfo : PlayerInfo;
