// Shell: the kinds that only the server sends, and what each does on arrival.
namespace Game.Net;

/// <summary>Whatever travels through the inbox: mail, notices of the server, and reports of the client.</summary>
[As(4, typeof(PurchaseNotificationMessage))]
[As(5, typeof(TitanDamageMessage)), As(13, typeof(PlayerMessage)), As(25, typeof(GenericMessage)), As(26, typeof(HandleReferralEvent))]
[As(32, typeof(ClanBossDamageMessage)), As(33, typeof(ClanBossBuffMessage)), As(36, typeof(ClanWarKillMessage))]
[As(38, typeof(ClanWarAddSupplyMessage)), As(50, typeof(RemotePurchaseCompletedMessage))]
[As(55, typeof(RemotePurchaseReceivedOnClientMessage))]
public abstract class EventDataBase
{
    /// <summary>Lets the server tell a repeated post from a new one.</summary>
    [Member(1), Key("_id")] public string? Id { get; set; }

    /// <summary>The record's number in its stream, counted from 1.</summary>
    [Member(2), Key("inbox_id")] public int InboxId { get; set; }

    [Member(3), Key("send")] public int SenderId { get; set; } = SharedConsts.INVALID_CLIENT_ID;
    [Member(4), Key("recv")] public int ReceiverId { get; set; } = SharedConsts.INVALID_CLIENT_ID;
    [Member(5), Key("post_t")] public int PostTime { get; set; }

    public void GenerateId() => Id = string.IsNullOrEmpty(Id) ? Guid.NewGuid().ToString() : Id;
}

/// <summary>What is new in the three streams that a player reads.</summary>
public sealed class EventsPack
{
    [Member(1)] public List<EventDataBase> CommonEvents { get; set; } = [];
    [Member(2)] public List<EventDataBase> PrivateEvents { get; set; } = [];
    [Member(3)] public List<EventDataBase> PlatformEvents { get; set; } = [];
}
