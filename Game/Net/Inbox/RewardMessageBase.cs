namespace Game.Net;

/// <summary>A mail that brings items.</summary>
public abstract class RewardMessageBase : MailDataBase
{
    protected RewardMessageBase()
    {
    }

    protected RewardMessageBase(List<SecureItemPack> reward) => Reward = reward;

    /// <summary>Names the subject's text and the analytics event, so the names never change.</summary>
    public enum Type
    {
        Arena = 3,
        MineFilled = 4,
        MineCaptured = 5,
        MineDefended = 6,
        MineLost = 7,
        AdminPackage = 8,
        DailyRaidTickets = 9,
        Titan = 10,
        GrandArena = 11,
        Event = 12,
        Clan = 13,
        GrandArena_Clan = 14,
        Event_Clan = 15,
        ClanWar = 16,
        GotBlueprints = 17,
        ValentinesGiftReward = 18,
        BattlePassReward = 19,
        BattlePassLeaderBoardReward = 20,
        BattlePassCompensationReward = 21,
    }

    [Member(1), Key("reward")] public virtual List<SecureItemPack>? Reward { get; set; } = [];

    public abstract Type RewardType { get; }

    public override bool HasRewards => Reward?.Count > 0;
    public override List<SecureItemPack>? Rewards => Reward;

    /// <summary>Draws what its bundles hold now, so that the player reads what will be paid.</summary>
    public override void OnAdded()
    {
        if (Reward is not { } reward)
            return;

        List<SecureItemPack> drawn = ItemHelper.Process(reward);
        reward.Clear();
        reward.AddRange(drawn);
    }

    /// <summary>Claims or deletes the mail as <see cref="MailDataBase.Process"/> does, and gives the items with the first claim.</summary>
    public virtual void Accept()
    {
        bool wasClaimed = HasClaimed;
        if (!Process() || (wasClaimed && !AutoDeleteAfterClaim))
            return;

        PlayerData.Current.Inventory.AddRange(Reward);
        OnRewardCollected();
    }

    /// <summary>The items are in the inventory.</summary>
    protected virtual void OnRewardCollected()
    {
        if (HasRewards)
            EventManager.Instance.Send(EventBuilder.CreateRewardCollected(RewardType, Reward, itemsAlreadyAddedToInventory: true));
    }
}

/// <summary>A reward for a place in a rating.</summary>
public interface IRewardMessageWithRank
{
    List<SecureItemPack>? Reward { get; set; }
    int Rank { get; set; }
}
