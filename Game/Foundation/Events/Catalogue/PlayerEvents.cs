namespace Game.Foundation;

/// <summary>Means nothing: it is sent so that every listener runs once.</summary>
public sealed class EmptyEvent : GameEventBase;

/// <summary>The player gains experience. Sent once at start-up with level 1.</summary>
public sealed class PlayerLevelReachedEvent(int level) : GameEventBase
{
    public int Level { get; } = level;
}

/// <summary>The player gains VIP experience.</summary>
public sealed class VIPLevelReachedEvent(int level) : GameEventBase
{
    public int Level { get; } = level;
}

/// <summary>A message enters the mail.</summary>
public sealed class MailMessageReceivedEvent(MailDataBase mailDataBase) : GameEventBase
{
    public MailDataBase MailDataBase { get; } = mailDataBase;
}

/// <summary>A gift of the player has gone out.</summary>
public sealed class GiftSentEvent(int playerId) : GameEventBase
{
    public int PlayerId { get; } = playerId;
}

/// <summary>A gift is accepted.</summary>
public sealed class GiftFromPlayerReceivedEvent(List<SecureItemPack> receivedItems, ReceiveSourceEnum source) : GameEventBase
{
    public List<SecureItemPack> ReceivedItems { get; } = receivedItems;
    public ReceiveSourceEnum Source { get; } = source;
}

/// <summary>The social data have been fetched.</summary>
public sealed class SocialDataUpdatedEvent : GameEventBase
{
    public SocialAggregator? Data { get; set; }
}

/// <summary>The description of the player's clan has been fetched.</summary>
public sealed class ClanDescriptionUpdatedEvent : GameEventBase
{
    public PlayerClanDescription? Desc { get; set; }
}

/// <summary>Quests can name this event, but nothing sends it.</summary>
public sealed class ClanUpgradedEvent : GameEventBase;
