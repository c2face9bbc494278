using System.Globalization;

namespace Game.Modes;

/// <summary>
/// What the player record keeps of the titan, and the battles against it. A division wears one titan down together, each ship fighting once
/// in a period of tries; the server owns its durability.
/// </summary>
public sealed partial class TitanState
{
    public const BattlePos TitanBattlePos = BattlePos.Front;

    public static TitanState? Instance => PlayerData.WorkingCopy?.TitanState;

    /// <summary>The end of the season for which <see cref="BuffLevel"/> was bought, in Unix seconds.</summary>
    [Member(1), Key("btlEndTime")] public int BattleEndTime { get; set; }

    /// <summary>How many buff levels were bought for the next battle.</summary>
    [Member(2), Key("buffLevel")] public int BuffLevel { get; set; }

    /// <summary>The ships that have fought in this period of tries.</summary>
    [Member(3), Key("p_bannedUnits")] public List<int> BannedPlayerUnits { get; set => field = value ?? []; } = [];

    /// <summary>The period of tries that was applied last.</summary>
    [Member(4), Key("trNum")] public int TriesNum { get; set; }

    [Member(5), Key("sNum")] public int SeasonNum { get; set; }

    private static TitanData Config => GeneralData.Current.Titan;

    public static int GetTitanId() => MobStorage.Const.TitanId;

    public static string GetFriendTimerId(int clientId) => $"{Source.TitanFriends}{clientId.ToString(CultureInfo.InvariantCulture)}";

    /// <summary>A new period of tries brings back all lives and ships.</summary>
    public void ApplyInfo(TitanBattleInfo? info)
    {
        if (info == null || (info.CurrentTryNum, info.Season) == (TriesNum, SeasonNum))
            return;

        TriesNum = info.CurrentTryNum;
        SeasonNum = info.Season;
        BannedPlayerUnits.Clear();
        PlayerData.Current.Inventory.SetResource(CurrencyType.TitanLife, Config.Lives, ignoreCap: true);
    }

    /// <summary>A bought buff ends with the season.</summary>
    public void BeginPeriod(TitanBattleInfo info)
    {
        if (info.State == ServiceState.Active && BattleEndTime != info.NextChangeTime)
        {
            BattleEndTime = info.NextChangeTime;
            BuffLevel = 0;
        }
    }

    /// <summary>The price stays paid when luck denies the level.</summary>
    public bool PurchaseBuff()
    {
        if (!Config.BuffEnabled || BuffLevel < 0 || Config.Buffs.ElementAtOrDefault(BuffLevel) is not { } buff || !buff.Price.CanCharge()
            || buff.Price.Charge().ResultType != CheckoutResultType.Success || !MathMisc.CheckChance(buff.Chance))
        {
            return false;
        }

        BuffLevel++;
        return true;
    }

    /// <summary>Takes the ships that have fought out of the titan's fleet.</summary>
    public void UpdateDeck() => PlayerData.Current.HeroCollection.TitanBattle.Withdraw(BannedPlayerUnits);

    /// <summary>Whether a battle or a season's end pays an item that the condition accepts.</summary>
    public bool IsItemDropped(Predicate<int>? condition)
    {
        if (condition == null)
            return false;

        TitanLeagueInfo? league = TitanStateObserverTask.LeagueConfig;
        List<SecureItemPack>? ofBattle = Config.CommonReward ? Config.BattleReward : league?.BattleReward;
        return ItemHelper.MayBring([.. ofBattle ?? [], .. league?.rewards.SelectMany(bracket => bracket.items) ?? []], condition);
    }
}
