namespace Game.Net;

/// <summary>What client and server both keep about the friends of a player.</summary>
public abstract class FriendListBase
{
    public const string REQUESTS = "requests";
    public const string GIFT_RESET_TS = "giftResetTs";
    public const string GIFTS_SENT = "giftsSent";

    /// <summary>The players who wait for an answer.</summary>
    [Member(1), Key(REQUESTS)] public List<int> Requests { get; set; } = [];

    /// <summary>When the gifts are counted anew, on the player's own clock.</summary>
    [Member(2), Key(GIFT_RESET_TS)] public int GiftResetTs { get; set; }

    /// <summary>Who has had a gift of the player since the last reset.</summary>
    [Member(3), Key(GIFTS_SENT)] public List<int> GiftsSent { get; set; } = [];

    /// <summary>The limit of one day.</summary>
    /// <param name="subscriptions">The player's Valentine's subscriptions.</param>
    public static int GetMaxGiftsCount(InviteRewardsData rewards, bool isValentinesDay, int subscriptions) => isValentinesDay
        ? rewards.ValentinesGiftMax + rewards.ValentinesGiftPremiumBonus * subscriptions
        : rewards.StaminaGiftMax;

    /// <summary>The limit of the player of this game.</summary>
    public int GetMaxGiftsCount() => GetMaxGiftsCount(
        GeneralData.Current.InviteRewards,
        GameplayEvents.HasEventsWithActivity(EventActivity.ValentinesDayLegacy),
        PlayerData.Current.Subscriptions.List.Count(subscription => subscription.IsValentine));

    public bool CanSendGift(int clientId) => CanSendGift(clientId, GetMaxGiftsCount());

    public bool CanSendGift(int clientId, int maxGifts) => GiftsSent.Count < maxGifts && !GiftsSent.Contains(clientId);
}

/// <summary>The friends as the client receives them.</summary>
public sealed class ClientFriendList : FriendListBase
{
    [Member(1)] public List<FriendInfo> Friends { get; set; } = [];

    public bool IsFriend(int clientId) => Friends.Exists(friend => friend.ClientId == clientId);
}

/// <summary>The friends as the server stores them. It never travels.</summary>
public sealed class ServerFriendList : FriendListBase
{
    public const string FRIENDS = "friends";

    [Key(FRIENDS)] public List<int> Friends { get; set; } = [];
}

/// <summary>What a player sees of a friend.</summary>
public sealed class FriendInfo : PlayerInfo
{
    public FriendInfo()
    {
    }

    /// <summary>Without the further fleets and the crew, which no list of friends shows.</summary>
    public FriendInfo(PlayerInfo player)
    {
        Clone(player);
        Avatar = player.Avatar;
        Decks = null;
        Crew = null;
    }
}
