/*
 * Keeps running totals of what the player has done and updates them from the game's event stream.
 * Initialize registers the static Forward, which passes each event to the storage of the current
 * working copy, where HandleGameEvent picks the counters by the event's type. Two steps work
 * outside that stream: AfterDeserialize settles the win baselines once a record is read, and
 * Initialize raises the battle pass total to at least the points now in the inventory.
 * PlayerProfileStats copies the totals for display.
 */
namespace Game.Core;

/// <summary>The player's lifetime statistics. They change only through game events.</summary>
public sealed class PlayerProfileStorage : ICallbacks
{
    /// <summary>
    /// Tells a baseline not yet settled from a true 0. AfterDeserialize replaces it, so it remains
    /// only in a record that has not been through that step.
    /// </summary>
    private const int UNSET = -1;

    [Member(1), Key("arena_wins_count")] public int ArenaWinsCount { get; set; }
    [Member(2), Key("grand_arena_wins_count")] public int GrandArenaWinsCount { get; set; }
    [Member(3), Key("clan_war_wins_count")] public int ClanWarWinsCount { get; set; }
    [Member(4), Key("container_simple_blue_open_count")] public int ContainerSimpleBlueOpenCount { get; set; }
    [Member(5), Key("container_premium_gold_open_count")] public int ContainerPremiumGoldOpenCount { get; set; }
    [Member(6), Key("container_rare_red_open_count")] public int ContainerRareRedOpenCount { get; set; }
    [Member(7), Key("container_skin_violet_open_count")] public int ContainerSkinVioletOpenCount { get; set; }
    [Member(8), Key("clan_boss_last_hit_count")] public int ClanBossLastHitCount { get; set; }
    /// <summary>
    /// The best single battle, not a sum.
    /// </summary>
    [Member(9), Key("titan_max_damage_amount")] public long TitanMaxDamageAmount { get; set; }
    [Member(10), Key("battlepass_exp_earned_amount")] public long BattlepassExpEarnedAmount { get; set; }
    /// <summary>
    /// Counts collected items with SilverId; the profile figures call the same currency credits.
    /// </summary>
    [Member(11), Key("currency_silver_earned_amount")] public long CurrencyCreditsEarnedAmount { get; set; }
    [Member(12), Key("currency_gold_earned_amount")] public long CurrencyGoldEarnedAmount { get; set; }
    [Member(13), Key("profile_battles_wins_count")] public int ProfileBattlesWinsCount { get; set; }
    [Member(14), Key("total_ships_destroyed_count")] public long TotalShipsDestroyedCount { get; set; }
    [Member(15), Key("total_gunships_destroyed_count")] public long TotalGunshipsDestroyedCount { get; set; }
    [Member(16), Key("total_tanks_destroyed_count")] public long TotalTanksDestroyedCount { get; set; }
    [Member(17), Key("total_ecm_ships_destroyed_count")] public long TotalEcmShipsDestroyedCount { get; set; }
    [Member(18), Key("total_guards_destroyed_count")] public long TotalGuardsDestroyedCount { get; set; }
    [Member(19), Key("total_engineers_destroyed_count")] public long TotalEngineersDestroyedCount { get; set; }
    [Member(20), Key("total_pirates_destroyed_count")] public long TotalPiratesDestroyedCount { get; set; }
    [Member(21), Key("arena_battles_count")] public int ArenaBattlesCount { get; set; }
    [Member(22), Key("grand_arena_battles_count")] public int GrandArenaBattlesCount { get; set; }

    // The wins from before battles were counted, which the win percentage leaves out.
    [Member(23), Key("arena_wins_count_for_wins_fraction")] public int ArenaWinsCountForWinsFraction { get; set; } = UNSET;
    [Member(24), Key("grand_arena_wins_count_for_wins_fraction")] public int GrandArenaWinsCountForWinsFraction { get; set; } = UNSET;

    public static PlayerProfileStorage Instance => PlayerData.Current.PlayerProfileStorage;

    /// <summary>Starts counting. The handler finds the section anew for each event, so a replaced record does not go on counting.</summary>
    public static void Initialize()
    {
        // Removing first keeps a repeated Initialize from registering the handler twice, which
        // would count each event double.
        GameEventManager.RemoveHandler(Forward);
        GameEventManager.AddHandler(Forward);

        // Older games left out the Journey's points that came from quests, so their records have fewer than this season alone has brought.
        PlayerProfileStorage counters = Instance;
        int season = PlayerData.Current.Inventory.GetCount(CurrencyStorage.Const.BattlepassExpId);
        // Max only ever raises the total: 500 saved and 800 this season give 800, while 2000 saved
        // stays 2000. Running it again therefore adds nothing.
        counters.BattlepassExpEarnedAmount = Math.Max(counters.BattlepassExpEarnedAmount, season);
    }

    /// <summary>The opponents that are dead, whoever destroyed them; with a role, only those of that role.</summary>
    public static int GetKilledUnitsCount(KillUnitsEvent? killUnitsEvent, string role = "") =>
        killUnitsEvent?.OpponentTeam.Count(unit => unit.IsDead && (role.Length == 0 || unit.Data.Role?.Name == role)) ?? 0;

    /// <summary>
    /// At most one case runs for an event. Null and event types not listed change nothing, and
    /// neither do collected items other than silver and gold.
    /// </summary>
    public void HandleGameEvent(GameEventBase? gameEvent)
    {
        switch (gameEvent)
        {
            case ArenaBattleEvent arena:
                ArenaWinsCount += OneIfWon(arena.Result);
                // Counted whatever the result, since the win percentage needs the lost battles
                // too.
                ArenaBattlesCount++;
                break;
            case GrandArenaBattleEvent grandArena:
                // The grand arena has a result type of its own, so OneIfWon can't be used here.
                GrandArenaWinsCount += grandArena.Result == GrandArenaState.ResultType.Victory ? 1 : 0;
                GrandArenaBattlesCount++;
                break;
            case ClanWarBattleEvent clanWar:
                ClanWarWinsCount += OneIfWon(clanWar.Result);
                break;
            case ClanBossAddDamageEvent clanBoss:
                ClanBossLastHitCount += OneIfWon(clanBoss.Result);
                break;
            case ProfileBattleEvent profile:
                ProfileBattlesWinsCount += OneIfWon(profile.Result);
                break;
            case TitanBattleFinishedEvent titan:
                TitanMaxDamageAmount = Math.Max(TitanMaxDamageAmount, titan.BattleDamage);
                break;
            case BattlepassExpEarnedEvent battlepass:
                BattlepassExpEarnedAmount += battlepass.Amount;
                break;
            case ItemCollectedEvent item when item.ItemId == CurrencyStorage.Const.SilverId:
                CurrencyCreditsEarnedAmount += item.Count;
                break;
            case ItemCollectedEvent item when item.ItemId == CurrencyStorage.Const.GoldId:
                CurrencyGoldEarnedAmount += item.Count;
                break;
            // Pirates have their own event and are not found by role, so CountKills leaves this
            // total alone.
            case PirateKilledEvent:
                TotalPiratesDestroyedCount++;
                break;
            case ContainerOpenedEvent container:
                CountContainers(container.ChestPosition, container.Times);
                break;
            case KillUnitsEvent kills:
                CountKills(kills);
                break;
        }
    }

    /// <summary>
    /// Needs the wins and battles already read, and must run before new battles are counted: after
    /// the first one, older wins could no longer be told from new ones.
    /// </summary>
    void ICallbacks.AfterDeserialize()
    {
        // With nothing saved, 30 wins and 0 battles give 30, as all those wins are older than the
        // battle count; 12 wins and 20 battles give 0. A saved baseline is kept, so later wins
        // never shift it.
        ArenaWinsCountForWinsFraction = GetBaseline(ArenaWinsCountForWinsFraction, ArenaWinsCount, ArenaBattlesCount);
        GrandArenaWinsCountForWinsFraction =
            GetBaseline(GrandArenaWinsCountForWinsFraction, GrandArenaWinsCount, GrandArenaBattlesCount);
    }

    /// <summary>A record that has counted battles without a baseline is younger than the count: it has no wins from before.</summary>
    private static int GetBaseline(int saved, int wins, int battles) => saved != UNSET ? saved : battles > 0 ? 0 : wins;

    /// <summary>
    /// While there is no working copy the event is dropped, not kept for later.
    /// </summary>
    private static void Forward(GameEventBase gameEvent) => PlayerData.WorkingCopy?.PlayerProfileStorage.HandleGameEvent(gameEvent);

    private static int OneIfWon(BattleEndType result) => result == BattleEndType.Victory ? 1 : 0;

    /// <summary>
    /// Adds the number opened, not 1 for each event: Right with 10 times adds 10 to premium gold
    /// and 0 to the others. A position not named here is not counted.
    /// </summary>
    private void CountContainers(ContainerPosition position, int times)
    {
        ContainerSimpleBlueOpenCount += position == ContainerPosition.Left ? times : 0;
        ContainerPremiumGoldOpenCount += position == ContainerPosition.Right ? times : 0;
        ContainerRareRedOpenCount += position == ContainerPosition.Event ? times : 0;
        ContainerSkinVioletOpenCount += position == ContainerPosition.Skin ? times : 0;
    }

    /// <summary>
    /// The first call names no role and so counts all dead opponents; the others need an exact
    /// match of the role's name. A dead gunship, a dead tank and a dead unit without a role add 3
    /// to the total and 1 each to gunships and tanks, so the total can exceed the sum of the roles.
    /// </summary>
    private void CountKills(KillUnitsEvent kills)
    {
        TotalShipsDestroyedCount += GetKilledUnitsCount(kills);
        TotalGunshipsDestroyedCount += GetKilledUnitsCount(kills, "Gunship");
        TotalTanksDestroyedCount += GetKilledUnitsCount(kills, "Tank");
        TotalEcmShipsDestroyedCount += GetKilledUnitsCount(kills, "ECM");
        TotalGuardsDestroyedCount += GetKilledUnitsCount(kills, "Guard");
        TotalEngineersDestroyedCount += GetKilledUnitsCount(kills, "Engineer");
    }
}
