namespace Game.Net;

public sealed class GeneralDataUpdateEvent : EventDataBase;

public sealed class ArenaConfigUpdateEvent : EventDataBase;

/// <summary>The player's special offers have changed.</summary>
public sealed class IntelOffersDataUpdateEvent : EventDataBase;

/// <summary>The player's connections to social networks have changed.</summary>
public sealed class SocialUpdateEvent : EventDataBase;

/// <summary>The friend list has changed.</summary>
public sealed class FriendUpdateEvent : EventDataBase;

public sealed class ChatMutedUpdateEvent : EventDataBase
{
    [Member(1), Key("muted_till")] public int MutedTill { get; set; }
    [Member(2), Key("remove_mute")] public bool RemoveMute { get; set; }
}

/// <summary>The server has delivered a gift of the player.</summary>
public sealed class GiftSentToFriendMessage : EventDataBase
{
    public GiftSentToFriendMessage()
    {
    }

    public GiftSentToFriendMessage(int friendClientId) => FriendClientId = friendClientId;

    [Member(1), Key("friendClientId")] public int FriendClientId { get; set; }
    [Member(2), Key("is_valentine")] public bool IsValentine { get; set; }
}

/// <summary>The player has founded a clan, and owes its price.</summary>
public sealed class ClanFoundedMessage : EventDataBase;

/// <summary>Something in the player's clan is no longer as his pages show it, or he is in another one.</summary>
public sealed class ClanUpdateEvent : EventDataBase;

/// <summary>The clan knows for which blueprints the player has asked.</summary>
public sealed class BlueprintsRequestedMessage : EventDataBase;

/// <summary>A member of the clan has got blueprints from the player.</summary>
public sealed class BlueprintsGivenMessage : EventDataBase
{
    public BlueprintsGivenMessage()
    {
    }

    public BlueprintsGivenMessage(int blueprintId, int count)
    {
        BlueprintId = blueprintId;
        Count = count;
    }

    [Member(1), Key("blueprint_id")] public int BlueprintId { get; set; }
    [Member(2), Key("count")] public int Count { get; set; }
}

/// <summary>The clan has paid for the repair of the player's ship.</summary>
public sealed class ClanSupplySpentMessage : EventDataBase;

/// <summary>Experience for the player's level or for the VIP level.</summary>
public sealed class AddExpMessage : EventDataBase
{
    [Member(1), Key("vip")] public bool isVIP { get; set; } = true;
    [Member(2), Key("amount")] public int Amount { get; set; }
}

/// <summary>Bundles to load again.</summary>
public sealed class AssetBundlesMessage : EventDataBase
{
    public enum ActionType { Update = 0 }

    public enum BundleType { None = 0, RemoteOfferTextures = 1, AllRemoteData = 2 }

    [Member(1), Key("action")] public ActionType Action { get; set; }
    [Member(2), Key("bundle_type")] public BundleType Bundle { get; set; }
}

/// <summary>More tries in one activity of a live event.</summary>
public sealed class EventAddTryMessage : EventDataBase
{
    [Member(1), Key("event_id")] public int EventId { get; set; }
    [Member(2), Key("event_activity")] public EventActivity EventActivity { get; set; }
    [Member(3), Key("amount")] public int Amount { get; set; }
}

/// <summary>The server has paid yesterday's places of a board and counts from zero again.</summary>
public sealed class DailyRatingResetRequestMessage : EventDataBase
{
    public DailyRatingResetRequestMessage()
    {
    }

    public DailyRatingResetRequestMessage(int eventId, LeaderboardType lbType)
    {
        EventId = eventId;
        LbType = lbType;
    }

    [Member(1), Key("event_id")] public int EventId { get; set; } = -1;
    [Member(2), Key("lb_type")] public LeaderboardType LbType { get; set; } = LeaderboardType.Flappy;
}

/// <summary>Holds its type id; neither side sends it.</summary>
public sealed class TestEvent : EventDataBase;

/// <summary>Asks the server to delete the player's profile. The client only carries it.</summary>
public sealed class PlayerProfileDeleteMessage : EventDataBase
{
    [Member(1), Key("request_date")] public int RequestDate { get; set; } = TimeManager.CurrentTimeGMT0;
}
