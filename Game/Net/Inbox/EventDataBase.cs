namespace Game.Net;

/// <summary>
/// Whatever travels through the inbox: mail, which the player keeps until it is removed; notices, which the client acts on once;
/// and client events, which wait in <see cref="PlayerData.EventBuffer"/> until the server has taken them.
/// </summary>
[As(1, typeof(TestEvent)), As(2, typeof(ArenaRewardMessage)), As(4, typeof(PurchaseNotificationMessage))]
[As(5, typeof(TitanDamageMessage)), As(6, typeof(FriendInviteMessage)), As(7, typeof(FriendUpdateEvent)), As(8, typeof(GiftMessage))]
[As(9, typeof(GiftSentToFriendMessage)), As(10, typeof(SocialUpdateEvent)), As(11, typeof(TextMessage))]
[As(12, typeof(SimpleRewardMessage)), As(13, typeof(PlayerMessage)), As(14, typeof(MineRewardMessage)), As(15, typeof(MineLostMessage))]
[As(16, typeof(MineDefendedMessage)), As(17, typeof(MineCapturedMessage)), As(18, typeof(GeneralDataUpdateEvent))]
[As(20, typeof(DailyRaidTicketsMessage)), As(21, typeof(AddExpMessage)), As(22, typeof(AssetBundlesMessage))]
[As(23, typeof(ArenaConfigUpdateEvent)), As(24, typeof(PurchaseResultMessage)), As(25, typeof(GenericMessage))]
[As(26, typeof(HandleReferralEvent)), As(27, typeof(AddPurchaseMessage)), As(28, typeof(TitanRewardMessage))]
[As(29, typeof(GrandArenaRewardMessage)), As(30, typeof(EventRewardMessage)), As(31, typeof(ChatMutedUpdateEvent))]
[As(32, typeof(ClanBossDamageMessage)), As(33, typeof(ClanBossBuffMessage)), As(34, typeof(IntelOffersDataUpdateEvent))]
[As(35, typeof(ClanRewardMessage)), As(36, typeof(ClanWarKillMessage)), As(37, typeof(ClanWarRewardMessage))]
[As(38, typeof(ClanWarAddSupplyMessage)), As(39, typeof(GotBlueprintsMessage)), As(41, typeof(SubscriptionInfoMessage))]
[As(42, typeof(PurchaseFailedNotification)), As(43, typeof(ValentinesGiftRewardMessage)), As(44, typeof(BattlePassRewardMessage))]
[As(45, typeof(BattlePassCompensationMessage)), As(46, typeof(VKontaktePurchaseCompletedMessage))]
[As(47, typeof(OdnoklassnikiPurchaseCompletedMessage)), As(48, typeof(YandexPurchaseCompletedMessage))]
[As(49, typeof(BattlePassLeaderboardRewardMessage)), As(50, typeof(RemotePurchaseCompletedMessage))]
[As(51, typeof(RemotePurchaseRewardMessage)), As(52, typeof(RemotePurchaseRefundMessage))]
[As(53, typeof(XsollaStandalonePurchaseTokenMessage)), As(54, typeof(PlayerProfileDeleteMessage))]
[As(55, typeof(RemotePurchaseReceivedOnClientMessage)), As(56, typeof(XsollaPurchaseRewardMessage))]
[As(57, typeof(PurchaseHistoryMessage)), As(58, typeof(EventAddTryMessage)), As(59, typeof(DailyRatingResetRequestMessage))]
[As(60, typeof(ClanFoundedMessage)), As(61, typeof(BlueprintsGivenMessage)), As(62, typeof(ClanSupplySpentMessage))]
[As(63, typeof(BlueprintsRequestedMessage)), As(64, typeof(ScoreAddedMessage)), As(65, typeof(ClanUpdateEvent))]
public abstract class EventDataBase
{
    /// <summary>Lets the server tell a repeated post from a new one.</summary>
    [Member(1), Key("_id")] public string? Id { get; set; }

    /// <summary>The record's number in its stream, counted from 1.</summary>
    [Member(2), Key("inbox_id")] public int InboxId { get; set; }

    [Member(3), Key("send")] public int SenderId { get; set; } = SharedConsts.INVALID_CLIENT_ID;
    [Member(4), Key("recv")] public int ReceiverId { get; set; } = SharedConsts.INVALID_CLIENT_ID;
    [Member(5), Key("post_t"), Moment(nameof(TimeManager.CurrentTimeGMT0))] public int PostTime { get; set; }

    /// <summary>When the server drops the record. It never travels.</summary>
    [Key("exp_t")] public int ExpTime { get; set; }

    /// <summary>Answers the record's id, made now if it had none.</summary>
    public string GenerateId() => Id = string.IsNullOrEmpty(Id) ? Guid.NewGuid().ToString() : Id;
}

/// <summary>What is new in the three streams that a player reads.</summary>
public sealed class EventsPack
{
    [Member(1)] public List<EventDataBase> CommonEvents { get; set; } = [];
    [Member(2)] public List<EventDataBase> PrivateEvents { get; set; } = [];
    [Member(3)] public List<EventDataBase> PlatformEvents { get; set; } = [];
}
