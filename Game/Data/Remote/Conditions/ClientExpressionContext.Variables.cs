/*
 * Supplies the variables that conditions name, each computed afresh from the player, the session,
 * the clock or the current offer. GetVar decides whether a computed value is kept, so a change in
 * the player may stay unseen until ClearCache. Values of the current offer are also dropped when
 * SetCurrentOffer gets another one. Times since a stamp use -1 for a missing stamp, which
 * conditions have to allow for.
 */
namespace Game.Data;

/// <content>What the variables read.</content>
public sealed partial class ClientExpressionContext
{
    public override string Platform => "android";
    public override string Currency => PreparePurchasesTask.Currency;
    public override string ABGroup => (GameCore.Instance?.Session?.ABGroup ?? ABTestGroup.NONE).ToString();
    public override int ClientId => GameCore.Instance?.Session?.ClientId ?? SharedConsts.INVALID_CLIENT_ID;

    /// <summary>
    /// A negative total on the player means that it isn't known, and the store's own sum is used; 0
    /// is a valid total. The purchase count below works alike.
    /// </summary>
    public override int TotalPayment => Me.TotalPayment >= 0 ? Me.TotalPayment : Store.GetTotalPayment();
    public override int Purchases => Me.PurchaseCount >= 0 ? Me.PurchaseCount : Store.GetPurchaseCount();
    /// <summary>
    /// Counts changes of date: a purchase at 23:00 is one day old an hour later.
    /// </summary>
    public override int DaysSinceLastPurchase => GetDaysSince(Me.LastPurchaseTs);
    public override int DaysSinceSubExp => GetDaysSince(Me.Subscriptions.LastExpTime);

    public override int LastMission => Me.GetLastMissionEMM(MissionDifficulty.Normal);
    public override int LastHardMission => Me.GetLastMissionEMM(MissionDifficulty.Hard);
    public override int CurrentEpisodeId => Me.GetLastUnlockedEpisodeId();
    public override int Level => Me.Level;
    public override int VipLevel => Me.VIPLevel;
    public override int Gold => GetItems(CurrencyStorage.GetResourceId(CurrencyType.Gold));
    /// <summary>
    /// Wins and defeats share one signed number: 5 reads as 5 wins and 0 defeats, -3 as 0 wins and
    /// 3 defeats.
    /// </summary>
    public override int Wins => Math.Max(Me.VictoryCount, 0);
    public override int Defeats => Math.Max(-Me.VictoryCount, 0);

    /// <summary>
    /// The battles since the last victory, not all that were lost: battle 12 with the last victory
    /// in battle 9 gives 3.
    /// </summary>
    public override int LostArenaBattles =>
        ArenaStateObserverTask.IsValidData && ArenaStateObserverTask.ArenaInfo is { } arena ? arena.BattleNumber - arena.LastVictory : 0;

    /// <summary>Whole days since the registration, in server time.</summary>
    public override int DayOfGame => PlayerData.WorkingCopy is { } player
        ? (TimeManager.CurrentTimeGMT0 - player.RegTimestamp) / DailyTimeLimit.SECONDS_IN_DAY
        : 0;

    public override int Year => TimeManager.CurrentDateTime.Year;
    public override int Month => TimeManager.CurrentDateTime.Month;
    public override int Day => TimeManager.CurrentDateTime.Day;
    public override int DayOfYear => TimeManager.CurrentDateTime.DayOfYear;
    /// <summary>
    /// Runs from 0 for Sunday to 6 for Saturday.
    /// </summary>
    public override int DayOfWeek => (int)TimeManager.CurrentDateTime.DayOfWeek;
    public override int Time => TimeManager.CurrentTimeGMT0;

    public override int This_UnlockTimestamp => m_currentOffer?.LastUnlockTimestamp ?? 0;
    public override int This_PurchaseCount => m_currentOffer?.PurchaseCount ?? 0;
    public override bool This_IsExpired => m_currentOffer?.HasExpired == true;

    /// <summary>Between the dates of the player's calendar; -1 without a stamp.</summary>
    private static int GetDaysSince(int ts) =>
        ts < 1 ? -1 : Math.Max(-1, (TimeManager.CurrentDateTime.Date - TimeConverter.ConvertUnixTimeToDateTime(ts).Date).Days);

    private static float GetHoursSince(int ts) => GetSince(ts, 3600);

    private static float GetMinutesSince(int ts) => GetSince(ts, 60);

    /// <summary>
    /// Keeps fractions: 5400 seconds are 1.5 hours. A stamp in the future gives 0, so that -1 only
    /// ever means a missing one.
    /// </summary>
    private static float GetSince(int ts, float unitSeconds) => ts < 1 ? -1 : Math.Max(0, (TimeManager.CurrentTime - ts) / unitSeconds);
}
