/*
 * Gathers the numeric half of a profile into one serializable snapshot. For the local player the
 * constructor reads fleet figures from the record, copies the lifetime counters out of
 * PlayerProfileStorage, and takes the present arena standings from the two observer tasks.
 * Standings that have not arrived leave the starting values in place. The league names are not
 * stored but looked up from the standings on each read, in the current language. Later events do
 * not reach a snapshot; CopyCounters and the two arena Fill methods can be called again to refresh
 * it.
 */
namespace Game.Core;

/// <summary>The figures of the profile window: built from the own record, or sent by the server for another player.</summary>
public sealed class PlayerProfileStats
{
    /// <summary>
    /// Marks a figure that nobody has supplied, where 0 could be taken for a real result, such as
    /// league 0 or no waves passed.
    /// </summary>
    private const int UNKNOWN = -1;

    public PlayerProfileStats()
    {
    }

    public PlayerProfileStats(PlayerData playerData)
    {
        FleetPower = GetFleetPower(playerData);
        DestroyerWavesPassedCount = playerData.Destroyer.MaxWavesCompleted;
        VipLevel = playerData.VIPLevel;
        TotalShipsUnlocked = playerData.HeroCollection.Count;
        TotalShipStarsCount = GetTotalRankOfFleet(playerData);
        CopyCounters(playerData.PlayerProfileStorage);
        FillArenaInfo();
        FillGrandArenaInfo();
    }

    [Member(0)] public int UserId { get; set; }
    [Member(1)] public float FleetPower { get; set; }
    [Member(2)] public int TotalArenaWins { get; set; }
    [Member(3)] public int CurrentArenaPlace { get; set; } = UNKNOWN;
    [Member(4)] public int TotalGrandArenaWins { get; set; }
    /// <summary>
    /// Places count from 1, so 0 means that no standing has been filled in.
    /// </summary>
    [Member(5)] public int CurrentGrandArenaPlace { get; set; }
    [Member(6)] public int ClanWarWinsCount { get; set; }
    [Member(7)] public int ContainerSimpleBlueOpenCount { get; set; }
    [Member(8)] public int ContainerPremiumGoldOpenCount { get; set; }
    [Member(9)] public int ContainerRareRedOpenCount { get; set; }
    [Member(10)] public int ContainerSkinVioletOpenCount { get; set; }
    [Member(11)] public int DestroyerWavesPassedCount { get; set; } = UNKNOWN;
    [Member(12)] public int ClanBossLastHitCount { get; set; }
    [Member(13)] public long TitanMaxDamageAmount { get; set; }
    [Member(14)] public int TotalShipStarsCount { get; set; }
    [Member(15)] public int VipLevel { get; set; }
    [Member(16)] public long BattlepassExpEarned { get; set; }
    [Member(17)] public long CurrencyCreditsAcquired { get; set; }
    [Member(18)] public long CurrencyGoldAcquired { get; set; }
    [Member(19)] public int ArenaLeagueId { get; set; } = UNKNOWN;
    [Member(20)] public int TotalShipsUnlocked { get; set; }
    [Member(21)] public int TotalProfileBattlesWins { get; set; }
    [Member(22)] public long TotalShipsDestroyedCount { get; set; }
    [Member(23)] public long TotalGunshipsDestroyedCount { get; set; }
    [Member(24)] public long TotalTanksDestroyedCount { get; set; }
    [Member(25)] public long TotalEcmShipsDestroyedCount { get; set; }
    [Member(26)] public long TotalGuardsDestroyedCount { get; set; }
    [Member(27)] public long TotalEngineersDestroyedCount { get; set; }
    [Member(28)] public long TotalPiratesDestroyedCount { get; set; }
    [Member(29)] public int TotalArenaBattles { get; set; }
    [Member(30)] public int TotalGrandArenaBattles { get; set; }
    /// <summary>
    /// Arena wins that have no counted battle to go with them. With 50 wins, 30 here and 40
    /// battles, 20 of the 40 counted battles were won.
    /// </summary>
    [Member(31)] public int ArenaWinsCountForWinsFraction { get; set; }
    [Member(32)] public int GrandArenaWinsCountForWinsFraction { get; set; }

    /// <summary>
    /// When no league has the id, as is to be expected while it is UNKNOWN, Find gives null and the
    /// fallback text is returned instead of an error.
    /// </summary>
    public string CurrentArenaLeagueName =>
        ArenaConfig.Current.Leagues.Find(league => league.Id == ArenaLeagueId)?.Name.GetStringForCurrentLanguage() ?? "";

    /// <summary>The place counts from 1 and the leagues from 0, so the last place of a league still bears its name.</summary>
    public string CurrentGrandArenaLeagueName =>
        WithoutPlaces(GeneralData.Current.GrandArenaConfig.GetData(CurrentGrandArenaPlace - 1).Name.GetStringForCurrentLanguage());

    /// <summary>
    /// Prefers the power stored in the record and adds up the ships only when there is none.
    /// float.Epsilon is the smallest positive float, not a rounding tolerance, so a stored 0.5 is
    /// used as it is, while 0 or a negative value leads to the sum.
    /// </summary>
    public static float GetFleetPower(PlayerData playerData) =>
        playerData.PlayerFleetPower > float.Epsilon ? playerData.PlayerFleetPower : playerData.HeroCollection.GetSummaryPower();

    /// <summary>
    /// The cast applies to the finished sum, not to each hero, so any fractions add up before the
    /// rest is cut off.
    /// </summary>
    public static int GetTotalRankOfFleet(PlayerData playerData) =>
        (int)playerData.HeroCollection.Heroes.Sum(hero => hero.RankExWithUpgradeLevel);

    /// <summary>Cuts the range of places off a league's name; Chinese names have it in full-width parentheses.</summary>
    public static string WithoutPlaces(string leagueName)
    {
        // One full-width parenthesis anywhere makes that the kind to look for. Taking the last one
        // keeps earlier parentheses: "Gold (A) (1-10)" becomes "Gold (A) ", with the space before
        // the cut still there. A name without parentheses gives -1 and is returned whole.
        int start = leagueName.LastIndexOf(leagueName.Contains('（') ? '（' : '(');
        return start < 0 ? leagueName : leagueName[..start];
    }

    /// <summary>
    /// League and place are set together from one state, so they match; without a state both keep
    /// what they had.
    /// </summary>
    public void FillArenaInfo()
    {
        if (ArenaStateObserverTask.ArenaInfo is { } arena)
        {
            ArenaLeagueId = arena.LeagueId;
            // Rank counts from 0 and the place shown from 1: rank 0 is place 1.
            CurrentArenaPlace = arena.Rank + 1;
        }
    }

    public void FillGrandArenaInfo()
    {
        if (GrandArenaStateObserverTask.ArenaInfo is { } grandArena)
            CurrentGrandArenaPlace = grandArena.Rank + 1;
    }

    /// <summary>
    /// Overwrites each counter with the stored one. Member numbers differ between the two classes
    /// and some names do too, so this list alone ties them together: a new counter needs a property
    /// in both and a line here.
    /// </summary>
    public void CopyCounters(PlayerProfileStorage counters)
    {
        TotalArenaWins = counters.ArenaWinsCount;
        TotalGrandArenaWins = counters.GrandArenaWinsCount;
        ClanWarWinsCount = counters.ClanWarWinsCount;
        ContainerSimpleBlueOpenCount = counters.ContainerSimpleBlueOpenCount;
        ContainerPremiumGoldOpenCount = counters.ContainerPremiumGoldOpenCount;
        ContainerRareRedOpenCount = counters.ContainerRareRedOpenCount;
        ContainerSkinVioletOpenCount = counters.ContainerSkinVioletOpenCount;
        ClanBossLastHitCount = counters.ClanBossLastHitCount;
        TitanMaxDamageAmount = counters.TitanMaxDamageAmount;
        BattlepassExpEarned = counters.BattlepassExpEarnedAmount;
        CurrencyCreditsAcquired = counters.CurrencyCreditsEarnedAmount;
        CurrencyGoldAcquired = counters.CurrencyGoldEarnedAmount;
        TotalProfileBattlesWins = counters.ProfileBattlesWinsCount;
        TotalShipsDestroyedCount = counters.TotalShipsDestroyedCount;
        TotalGunshipsDestroyedCount = counters.TotalGunshipsDestroyedCount;
        TotalTanksDestroyedCount = counters.TotalTanksDestroyedCount;
        TotalEcmShipsDestroyedCount = counters.TotalEcmShipsDestroyedCount;
        TotalGuardsDestroyedCount = counters.TotalGuardsDestroyedCount;
        TotalEngineersDestroyedCount = counters.TotalEngineersDestroyedCount;
        TotalPiratesDestroyedCount = counters.TotalPiratesDestroyedCount;
        TotalArenaBattles = counters.ArenaBattlesCount;
        TotalGrandArenaBattles = counters.GrandArenaBattlesCount;
        ArenaWinsCountForWinsFraction = counters.ArenaWinsCountForWinsFraction;
        GrandArenaWinsCountForWinsFraction = counters.GrandArenaWinsCountForWinsFraction;
    }
}
