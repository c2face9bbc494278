namespace Game.Modes;

/// <summary>What the player record keeps of one mine. Its own files say how it produces, and who holds it.</summary>
public sealed partial class MineState
{
    private const Source RESOURCE_SOURCE = Source.Mine_Res;
    private const Source ATTACK_SOURCE = Source.Mine_Atk;
    private const int MINUTE = 60, HOUR = 3600;

    public MineState()
    {
    }

    public MineState(int episodeId, int configId, int eventId)
    {
        EpisodeId = episodeId;
        ConfigId = configId;
        EventId = eventId;
    }

    [Member(1), Key("ep_id")] public int EpisodeId { get; set; } = -1;
    [Member(2), Key("cnf_id")] public int ConfigId { get; set; } = -1;
    [Member(3), Key("owned")] public bool Owned { get; set; }

    /// <summary>The fleet that holds the mine.</summary>
    [Member(4), Key("enemy")] public PlayerInfo? Enemy { get; set; }

    /// <summary>What has been dug and not collected yet.</summary>
    [Member(5), Key("res_val")] public double ResourceValue { get; set; }

    /// <summary>When the enemy leaves and another one comes.</summary>
    [Member(6), Key("nxt_enemy_ts"), Moment(nameof(LatestNextEnemyTs))] public int NextEnemyTs { get; set; }

    /// <summary>When the player loses the mine. Until then it digs.</summary>
    [Member(8), Key("cpt_ts"), Moment(nameof(LatestCaptureTs))] public int CaptureTs { get; set; }

    /// <summary>The live event that has opened the mine.</summary>
    [Member(10), Key("evt_id")] public int EventId { get; set; } = -1;

    /// <summary>How many levels of faster digging were bought.</summary>
    [Member(12), Key("buff_l")] public int RateBuff { get; set; }

    /// <summary>How many levels of the fleet's buff were bought.</summary>
    [Member(13), Key("army_buff_l")] public int ArmyBuff { get; set; }

    /// <summary>Null when the configuration no longer has the mine.</summary>
    public Mine? MineData => GeneralData.Current.Mines.Configs.Find(mine => mine.Id == ConfigId);

    public bool IsConfigValid =>
        MineData is { } mine && EpisodeData.Get(EpisodeId) is { } episode &&
        GeneralData.Current.Mines.GetConfigByEpisodeNumber(episode.GetNumber())?.Id == mine.Id;

    public bool IsEventActive => GameplayEventHelper.GetMineEvent(EpisodeId)?.ServerId == EventId;

    /// <summary>The mine is still configured, and its live event runs.</summary>
    public bool IsValid => IsConfigValid && IsEventActive;

    public bool IsResourceFull => ResourceValue >= (MineData?.Cap ?? 0);
    public bool IsLocked => false;
    public string ResourceTimerId => $"{RESOURCE_SOURCE}{EpisodeId}";
    public string CaptureTimerId => $"{ATTACK_SOURCE}{EpisodeId}";
    public bool IsRateBuffUpgradeAvailable => RateBuff < MineData?.RateBuff.Limit;
    public bool IsArmyBuffUpgradeAvailable => ArmyBuff < MineData?.ArmyBuff.Limit;

    private int EpisodeNumber => EpisodeData.Get(EpisodeId)?.GetNumber() ?? 0;

    /// <summary>What it digs in an hour.</summary>
    public double GetRateWithBuff() => MineData is { } mine ? mine.RatePerHour * mine.RateBuff.GetValue(RateBuff) : 0;

    public ResourcePrice? GetRateBuffPrice() => MineData?.RateBuff.GetPrice(RateBuff + 1);

    public ResourcePrice? GetArmyBuffPrice() => MineData?.ArmyBuff.GetPrice(ArmyBuff + 1);

    public void AddRateBuff()
    {
        if (IsRateBuffUpgradeAvailable && Buy(GetRateBuffPrice()!, EventManager.CreateMineBuffPurchaseDone, RateBuff + 1))
            RateBuff++;
    }

    public void AddArmyBuff()
    {
        if (IsArmyBuffUpgradeAvailable && Buy(GetArmyBuffPrice()!, EventManager.CreateMineArmyBuffPurchaseDone, ArmyBuff + 1))
            ArmyBuff++;
    }

    private bool Buy(ResourcePrice price, Func<int, IEnumerable<IItemPack>?, int, EventBuilder> createReport, int level) =>
        InnerPurchase.Pay(price, createReport(EpisodeNumber, InnerPurchase.GetCost(price), level));
}
