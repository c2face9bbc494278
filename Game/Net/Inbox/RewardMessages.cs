/*
 * Gives reward mails their RewardType and the data that goes with it, while RewardMessageBase does
 * the claiming. A constructor hands its items to the base, and OnAdded later replaces them in that
 * same list with what ItemHelper.Process draws. Accept then calls Process, adds Reward to the
 * inventory and ends in OnRewardCollected, which sends the analytics event under RewardType. By
 * default the first Accept pays and the second only removes the mail; kinds that override
 * AutoDeleteAfterClaim pay and disappear in one call. MineRewardMessage replaces Accept, because
 * its goods come from the mine and not from Reward.
 */
namespace Game.Net;

public sealed class ArenaRewardMessage : RewardMessageBase
{
    /// <summary>
    /// Leaves Reward an empty list and Rank 0, so HasRewards is false until the properties are
    /// filled.
    /// </summary>
    public ArenaRewardMessage()
    {
    }

    /// <summary>
    /// The base keeps a reference to this list, and OnAdded clears and refills it in place, so the
    /// caller must not go on using it for something else.
    /// </summary>
    public ArenaRewardMessage(List<SecureItemPack> items, int rank) : base(items) => Rank = rank;

    [Member(2), Key("rank")] public int Rank { get; set; }

    public override Type RewardType => Type.Arena;
}

public sealed class TitanRewardMessage : RewardMessageBase
{
    public TitanRewardMessage()
    {
    }

    public TitanRewardMessage(List<SecureItemPack> items, int rank) : base(items) => Rank = rank;

    [Member(2), Key("rank")] public int Rank { get; set; }

    public override Type RewardType => Type.Titan;
}

/// <summary>For the player's place of a season, or for the clan's.</summary>
public sealed class GrandArenaRewardMessage : RewardMessageBase
{
    public GrandArenaRewardMessage()
    {
    }

    public GrandArenaRewardMessage(List<SecureItemPack> items, int rank, bool isClan) : base(items)
    {
        Rank = rank;
        IsClan = isClan;
    }

    [Member(2), Key("rank")] public int Rank { get; set; }
    [Member(3), Key("c")] public bool IsClan { get; set; }

    /// <summary>
    /// Worked out at each read, so it follows IsClan even when that is set after construction: true
    /// gives GrandArena_Clan (14), false gives GrandArena (11).
    /// </summary>
    public override Type RewardType => IsClan ? Type.GrandArena_Clan : Type.GrandArena;
}

/// <summary>For a place on one board of a live event.</summary>
public sealed class EventRewardMessage : RewardMessageBase
{
    public EventRewardMessage()
    {
    }

    /// <summary>
    /// Sets neither LeaderboardType nor EventId. Whoever creates the mail assigns them afterwards,
    /// or EventId stays -1.
    /// </summary>
    public EventRewardMessage(List<SecureItemPack> items, int rank, bool isClan) : base(items)
    {
        Rank = rank;
        IsClan = isClan;
    }

    [Member(2), Key("rank")] public int Rank { get; set; }
    [Member(3), Key("c")] public bool IsClan { get; set; }
    [Member(4), Key("lb_type")] public LeaderboardType LeaderboardType { get; set; }
    [Member(5), Key("event_id")] public int EventId { get; set; } = -1;

    public override Type RewardType => IsClan ? Type.Event_Clan : Type.Event;
}

/// <summary>
/// The inherited Reward and its own Rank fulfil IRewardMessageWithRank, so a caller can read both
/// without knowing the concrete class.
/// </summary>
public sealed class ClanRewardMessage : RewardMessageBase, IRewardMessageWithRank
{
    public ClanRewardMessage()
    {
    }

    public ClanRewardMessage(List<SecureItemPack> items, int rank) : base(items) => Rank = rank;

    [Member(2), Key("rank")] public int Rank { get; set; }

    public override Type RewardType => Type.Clan;
}

public sealed class ClanWarRewardMessage : RewardMessageBase, IRewardMessageWithRank
{
    public ClanWarRewardMessage()
    {
    }

    public ClanWarRewardMessage(List<SecureItemPack> items, int rank) : base(items) => Rank = rank;

    [Member(2), Key("rank")] public int Rank { get; set; }

    public override Type RewardType => Type.ClanWar;
}

/// <summary>
/// A mine of the player is full. Both claiming and deleting the mail empty the mine, so what came in since then is not lost;
/// the listed items only show what to expect.
/// </summary>
public sealed class MineRewardMessage : RewardMessageBase
{
    public MineRewardMessage()
    {
    }

    public MineRewardMessage(ItemPack item, int episodeId) : base([item]) => EpisodeId = episodeId;

    [Member(1), Key("episodeId")] public int EpisodeId { get; set; }

    public override Type RewardType => Type.MineFilled;

    /// <summary>
    /// Leaves out the base's inventory step and OnRewardCollected: adding Reward here as well would
    /// pay the listed items on top of the mine's contents.
    /// </summary>
    public override void Accept()
    {
        // True for the claim and again when RemoveMail succeeds on the second call, so the mine is
        // collected both times. If no state exists for EpisodeId, nothing is collected, though the
        // mail is already claimed or removed.
        if (Process())
            PlayerData.Current.Mines.GetState(EpisodeId)?.CollectResource(isMail: true);
    }
}

/// <summary>What a mine still held when the player lost it.</summary>
public sealed class MineLostMessage : RewardMessageBase
{
    public MineLostMessage()
    {
    }

    public MineLostMessage(int episodeId, ItemPack item) : base([item]) => EpisodeId = episodeId;

    [Member(1), Key("ep_id")] public int EpisodeId { get; set; }

    public override Type RewardType => Type.MineLost;

    /// <summary>
    /// Runs from the base's Accept with the first claim only, after the items have entered the
    /// inventory.
    /// </summary>
    protected override void OnRewardCollected()
    {
        base.OnRewardCollected();
        // The check protects Reward[0] from a null or empty list. Only the first pack is reported,
        // and an episode that is not found counts as number 0.
        if (Reward?.Count > 0)
            EventManager.SendMineCollected(EpisodeData.Get(EpisodeId)?.GetNumber() ?? 0, Reward[0], true, "mail_lost");
    }
}

public sealed class MineDefendedMessage : RewardMessageBase
{
    public MineDefendedMessage()
    {
    }

    public MineDefendedMessage(int mineId, ItemPack item) : base([item]) => MineId = mineId;

    [Member(1), Key("mine_id")] public int MineId { get; set; }

    /// <summary>
    /// Unlike MineRewardMessage, this kind keeps the base's Accept, so the listed items themselves
    /// are paid.
    /// </summary>
    public override Type RewardType => Type.MineDefended;
}

public sealed class MineCapturedMessage : RewardMessageBase
{
    public MineCapturedMessage()
    {
    }

    public MineCapturedMessage(int mineId, ItemPack item) : base([item]) => MineId = mineId;

    [Member(1), Key("mine_id")] public int MineId { get; set; }

    public override Type RewardType => Type.MineCaptured;
}

public sealed class DailyRaidTicketsMessage : RewardMessageBase
{
    public DailyRaidTicketsMessage()
    {
    }

    /// <summary>
    /// Turns the count into a single pack: 5 tickets become one pack of the raid ticket currency
    /// with count 5.
    /// </summary>
    public DailyRaidTicketsMessage(int ticketCount) : base([new(CurrencyStorage.Const.RaidTicketCurrencyId, ticketCount)])
    {
    }

    public override Type RewardType => Type.DailyRaidTickets;
    /// <summary>
    /// Accept pays only if RemoveMail returns true, as Process passes that result on; HasClaimed is
    /// never set on this path.
    /// </summary>
    public override bool AutoDeleteAfterClaim => true;
}

/// <summary>A clan member has answered the player's request for blueprints.</summary>
public sealed class GotBlueprintsMessage : RewardMessageBase
{
    public GotBlueprintsMessage()
    {
    }

    public GotBlueprintsMessage(List<SecureItemPack> items, string? senderName) : base(items) => SenderName = senderName;

    [Member(2), Key("sender_name")] public string? SenderName { get; set; }

    public override Type RewardType => Type.GotBlueprints;
    public override bool AutoDeleteAfterClaim => true;
}

public sealed class ValentinesGiftRewardMessage : RewardMessageBase
{
    public ValentinesGiftRewardMessage()
    {
    }

    public ValentinesGiftRewardMessage(List<SecureItemPack> items) : base(items)
    {
    }

    public override Type RewardType => Type.ValentinesGiftReward;
    public override bool AutoDeleteAfterClaim => true;

    protected override void OnRewardCollected()
    {
        // The base sends its event only if there are rewards, whereas the score below is posted
        // even for an empty list.
        base.OnRewardCollected();
        PlayerSession.PostScore(LeaderboardType.ValentinesSent, useShortCheckCycle: true);
    }
}

/// <summary>The rewards that the player had earned in a season and not taken.</summary>
public sealed class BattlePassRewardMessage : RewardMessageBase
{
    public BattlePassRewardMessage()
    {
    }

    public BattlePassRewardMessage(List<SecureItemPack> items) : base(items)
    {
    }

    public override Type RewardType => Type.BattlePassReward;
}

/// <summary>Experience for a player who joins a season late.</summary>
public sealed class BattlePassCompensationMessage : RewardMessageBase
{
    public BattlePassCompensationMessage()
    {
    }

    public BattlePassCompensationMessage(List<SecureItemPack> items) : base(items)
    {
    }

    public override Type RewardType => Type.BattlePassCompensationReward;
}

public sealed class BattlePassLeaderboardRewardMessage : RewardMessageBase
{
    public BattlePassLeaderboardRewardMessage()
    {
    }

    public BattlePassLeaderboardRewardMessage(List<SecureItemPack> items, int place, int battlepassId) : base(items)
    {
        LeaderboardPlace = place;
        BattlepassId = battlepassId;
    }

    /// <summary>
    /// Stays -1 until the constructor or a property assignment supplies a place, so an unset place
    /// differs from 0.
    /// </summary>
    [Member(2), Key("lb_place")] public int LeaderboardPlace { get; set; } = -1;
    [Member(3), Key("bp_id")] public int BattlepassId { get; set; } = -1;

    public override Type RewardType => Type.BattlePassLeaderBoardReward;
}

/// <summary>A reward that the server names as it likes.</summary>
public sealed class SimpleRewardMessage : RewardMessageBase
{
    /// <summary>
    /// Carries the type as data, where the other kinds fix it in code. Without a value it is 0,
    /// which names no member of Type, as those start at 3.
    /// </summary>
    [Member(1), Key("rtype")] private Type m_rewardType;

    public SimpleRewardMessage()
    {
    }

    public SimpleRewardMessage(Type rewardType, List<SecureItemPack> items) : base(items) => m_rewardType = rewardType;

    public override Type RewardType => m_rewardType;
}
