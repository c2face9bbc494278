/*
 * Reports how the player advances, what a new player does first, and snapshots of his possessions.
 * The Send methods give a name and a callback to Report, or to ReportNewPlayer for the first
 * steps, and the callback returns null when there is nothing to tell. SetCrewMember and SetFactory
 * write the values that related events share. The inventory snapshot is the exception to plain
 * callbacks: it fills two static lists that the event then refers to.
 */
using System.Globalization;

namespace Game.Services;

// The player's progress, the first steps of a new player, and what he owns.
public sealed partial class EventManager
{
    /// <summary>
    /// The colon and the space belong to the second key. The battle interface events use it, the
    /// other actions the plain one.
    /// </summary>
    private const string ACTION = "action", ACTION_WITH_COLON = "action: ", LEVEL = "level", COST = "cost";

    /// <summary>
    /// Parallel lists: the count at an index belongs to the id at the same index. They are reused,
    /// and the builder holds the lists themselves until GetEvent turns them into text, so a new
    /// snapshot must not begin before that.
    /// </summary>
    private static readonly List<int> s_inventorySnapshotIds = [], s_inventorySnapshotCounts = [];

    public static void SendResources() => Report("ResourcesSnapshot", report =>
    {
        // Before the data is in place there is nothing true to report, so the snapshot is dropped
        // and not put off.
        if (!DataSync.IsInit)
            return null;

        KzLog.Info("SEND ResourcesSnapshot");
        return report.SetValue("player_name", PlayerData.Current.Name).SetCurrency().SetEquipment().SetAddExpItems();
    });

    public static void SendShipsSnapshot() => Report("ShipSnapshot", report =>
    {
        // One pattern covers three cases: no working copy, no collection, and a collection without
        // ships.
        if (PlayerData.WorkingCopy is not { HeroCollection: { Empty: false } ships })
            return null;

        // The ids become text because EventJson accepts only string keys. ToDictionary throws on a
        // repeated id, so the ships must have distinct ones.
        return report.SetValue("ships", ships.Heroes.ToDictionary(ship => ship.Id.ToString(CultureInfo.InvariantCulture), ToSnapshot));
    });

    public static void SendInventorySnapshot() => Report("InventorySnapshot", report =>
    {
        if (!DataSync.IsInit)
            return null;

        TakeInventorySnapshot(PlayerData.Current.Inventory);
        KzLog.Info("SEND InventorySnapshot");
        return report.SetValue("player_name", PlayerData.Current.Name).SetValue("ids", s_inventorySnapshotIds)
            .SetValue("counts", s_inventorySnapshotCounts);
    });

    public static void SendPlayerLevelUp(int level) => Report("LevelUp", report => report.SetValue(LEVEL, level));

    public static void SendVipObtained() =>
        Report("VipObtained", report => report.SetPlayerLevel().SetValue("vip_level", PlayerData.Current.VIPLevel));

    public static void SendAchievementUnlocked(string? achievementId) =>
        Report("AchievementUnlocked", report => report.SetValue("achievement_id", achievementId));

    /// <summary>
    /// The class constraint is needed for the call below: a sequence of TItemPack converts to a
    /// sequence of IItemPack only when TItemPack is a reference type.
    /// </summary>
    public static EventBuilder CreateQuestRewardObtained<TItemPack>(
        string category, string type, int number, IEnumerable<TItemPack>? toAdd, bool itemsAlreadyAddedToInventory)
        where TItemPack : class, IItemPack =>
        Build("QuestRewardObtained", report => report.SetPlayerLevel().SetValue("quest_category", category)
            .SetValue("quest_type", ToLowerCaseWithUnderscores(type)).SetValue("quest_number", number)
            .SetResourceChanged(EventBuilder.GetResourcesForAdd(toAdd, itemsAlreadyAddedToInventory)));

    public static void SendActivityUnlocked(UIHelper.TGameMode activityType) => Report(
        "ActivityUnlocked",
        report => report.SetPlayerLevel().SetValue("activity_type", ToLowerCaseWithUnderscores($"{activityType}")));

    /// <param name="allMainCompleted">Whether the player has finished the main tutorials. The event doesn't tell it.</param>
    public static void SendTutorialStageComplete(TutorialType type, int stage, int maxStage, bool allMainCompleted)
    {
        // Two separate steps: the attribution controller is told through Guard, then the event is
        // reported with the same name.
        Guard("TutorialReached", () => GatelineReportingAnalyticsController.ProcessTutorialStageCompletion(type));
        Report("TutorialReached", report => report.SetPlayerLevel().SetValue("tutorial_type", ToLowerCaseWithUnderscores($"{type}"))
            .SetValue("tutorial_stage", stage).SetValue("tutorial_max_stage", maxStage));
    }

    /// <summary>
    /// The type goes in as it is and is written by its name, without the lower case and underscores
    /// that tutorial_type gets above.
    /// </summary>
    public static void SendNewPlayerTutorialFps(TutorialType type, FrameRateMonitor.Info info) =>
        ReportNewPlayer("PlayerTutorialFps", report => report.SetValue("tutorialType", type).SetValue("currentFPS", info.Current)
            .SetValue("averageFPS", info.Average).SetValue("onePercentFPS", info.OnePercent)
            .SetValue("zero1PercentFps", info.Zero1Percent));

    /// <param name="positions">Where the player's ship was on the map: x and z.</param>
    public static void SendNewPlayerMovement(int episodeId, IReadOnlyList<float[]> positions) =>
        ReportNewPlayer("NewPlayerMovement", report => report.SetValue("episode_id", episodeId).SetValue("positions", positions));

    public static void SendNewPlayerAction(string action) =>
        ReportNewPlayer("NewPlayerAction", report => report.SetValue(ACTION, action));

    public static void SendNewPlayerBattleHudUISettingsAction(string action) =>
        ReportNewPlayer("BattleUISettings", report => report.SetValue(ACTION_WITH_COLON, action));

    /// <summary>
    /// Uses the same event name as the new player's variant. Only a definite true lets the event
    /// through: false and null both mean that the last of the new player's missions isn't won.
    /// </summary>
    public static void SendBattleHudUISettingsAction(string action) =>
        Report("BattleUISettings", report => HasWonLastNewPlayerMission == true ? report.SetValue(ACTION_WITH_COLON, action) : null);

    public static void SendNewPlayerQualityAutoAssign(GraphicSettings.Mode mode, GraphicVariant currentVariant) =>
        ReportNewPlayer("QualityAutoAssigned", report => report.SetValue("mode", mode).SetValue("variant", $"{currentVariant}"));

    /// <summary>
    /// The cast makes the event carry a number; without it EventJson would write the name of the
    /// value.
    /// </summary>
    public static void SendNewPlayerFpsAutoAssign(FpsValue fpsValue) =>
        ReportNewPlayer("FpsAutoAssigned", report => report.SetValue("fpsValue", (int)fpsValue));

    public static void SendComicsStart() => Report("Comics", report => report.SetValue(ACTION, "start"));

    /// <summary>
    /// Start and end share the name Comics and differ only in the action: start, skip or end.
    /// </summary>
    public static void SendComicsEnd(bool skipped) => Report("Comics", report => report.SetValue(ACTION, skipped ? "skip" : "end"));

    public static void SendFlappyStart() =>
        Report("Flappy", report => report.SetValue(ACTION, "start").SetValue("lives", PlayerData.Current.FlappyTries));

    /// <summary>
    /// The action is stop here, not end as for the comics. The lives are told only by the start
    /// event.
    /// </summary>
    public static void SendFlappyEnd(int score, int gold, int silver) => Report("Flappy", report =>
        report.SetValue(ACTION, "stop").SetValue("gold", gold).SetValue("silver", silver).SetValue("score", score));

    public static void SendCrewMemberStartUpgrade(CrewMember crewMember) =>
        Report("CrewMemberStartUpgrade", report => SetCrewMember(report, crewMember));

    public static void SendCrewMemberFinishUpgrade(CrewMember crewMember) =>
        Report("CrewMemberFinishUpgrade", report => SetCrewMember(report, crewMember));

    /// <summary>
    /// SetCrewMember returns the builder, so the boost's own values follow the shared ones.
    /// </summary>
    public static void SendCrewMemberBoost(CrewMember crewMember, CrewUpgradeBoostType boostType, int boostCount) => Report(
        "CrewMemberBoost",
        report => SetCrewMember(report, crewMember).SetValue("boost_type", boostType).SetValue("boost_count", boostCount));

    /// <summary>
    /// The start and end events add a level, the two buffs a cost, and the cancellation nothing to
    /// what SetFactory writes.
    /// </summary>
    public static void SendShipsFactoryStart(HeroUpgrade.Type type, int heroId, int upgradeLevel) =>
        Report("ShipsFactoryStart", report => SetFactory(report, type, heroId).SetValue(LEVEL, upgradeLevel));

    public static void SendShipsFactoryCancel(HeroUpgrade.Type type, int heroId) =>
        Report("ShipsFactoryCancel", report => SetFactory(report, type, heroId));

    public static void SendShipsFactorySpeedBuff(HeroUpgrade.Type type, int heroId, int cost) =>
        Report("ShipsFactorySpeedBuff", report => SetFactory(report, type, heroId).SetValue(COST, cost));

    public static void SendShipsFactoryCompleteBuff(HeroUpgrade.Type type, int heroId, int cost) =>
        Report("ShipsFactoryCompleteBuff", report => SetFactory(report, type, heroId).SetValue(COST, cost));

    public static void SendShipsFactoryEnd(HeroUpgrade.Type type, int heroId, int upgradeLevel) =>
        Report("ShipsFactoryEnd", report => SetFactory(report, type, heroId).SetValue(LEVEL, upgradeLevel));

    public static void SendFinishDestroyerBattle(BattleInstance battle, BattleResult result)
    {
        // Callers may pass a battle of another type; it is ignored here.
        if (battle.Type != BattleType.Destroyer)
            return;

        Report("DestroyerBattleFinish", report =>
        {
            // The index counts from zero and the event from one: DefenderIndex 0 is wave 1. The
            // outcome comes from the battle's last round, but the rewards from the result, and a
            // missing reward gives an empty list.
            report.SetBattleTypeInfo(battle.Type).SetWaveCurrent(battle.DefenderIndex + 1).SetBattleResult(battle.LastRoundResult)
                .SetValue("rewards", (result.Reward?.Items ?? [])
                    .Select(pack => new Dictionary<string, object?> { ["id"] = pack.Id, ["count"] = pack.Count }).ToList())
                .SetValue("upgrades", PlayerData.Current.Destroyer.DataForEvent);
            // Without a destroyer unit these three keys are left out altogether, not sent as zero.
            if (battle.Agressor.GetDestroyerUnit() is { } destroyer)
            {
                report.SetValue("destroyer_hp01", destroyer.NormalizedHealth).SetValue("destroyer_shield01", destroyer.NormalizedShield)
                    .SetValue("destroyer_damage_received", destroyer.Stats.TotalDamageReceived);
            }

            // Covers all the defenders and not just those that were reached, with one list element
            // for each wave.
            return report.SetValue("waves", battle.GetAllDefenders().Select(wave => EventBuilder.GetShips(wave.Units)).ToList());
        });
    }

    public static void SendDestroyerUpgrade(UnitParam parameter, int abilityIndex, int level, int cost) => Report(
        "DestroyerUpgrade",
        report => report.SetValue("param", parameter).SetValue("ability_index", abilityIndex).SetValue(LEVEL, level).SetValue(COST, cost));

    public static void SendShipDestroyerLevelUpgrade(int shipId, int level) =>
        Report("ShipDestroyerLevelUpgrade", report => report.SetValue(SHIP_ID, shipId).SetValue(LEVEL, level));

    /// <summary>
    /// A member without Data still gets the keys perk and rank, with null as their value. The level
    /// is read from the member itself.
    /// </summary>
    private static EventBuilder SetCrewMember(EventBuilder report, CrewMember member) =>
        report.SetValue("perk", member.Data?.Perk).SetValue("rank", member.Data?.Rank).SetValue(LEVEL, member.Level);

    private static EventBuilder SetFactory(EventBuilder report, HeroUpgrade.Type type, int heroId) =>
        report.SetValue("type", type).SetValue("id", heroId);

    /// <summary>
    /// The power is rounded to a whole number, halves to the even side: 2.5 gives 2 and 3.5 gives
    /// 4. The module sums weigh protection double: levels of 3 active, 4 automatic, 5 protection
    /// and 2 passive give 3 + 4 + 10 + 2 = 19. Only the passive module may be missing, and then
    /// adds 0.
    /// </summary>
    private static Dictionary<string, object?> ToSnapshot(HeroInstance ship) => new()
    {
        ["power"] = (long)MathF.Round(ship.Power, MidpointRounding.ToEven),
        [LEVEL] = ship.Level,
        ["rank"] = ship.RankExWithUpgradeLevel,
        ["md_level"] = SumOverModules(ship, module => module.Level),
        ["md_rank"] = SumOverModules(ship, module => module.Rank),
        ["factory"] = ship.UpgradeLevel,
        ["destroyer_level"] = ship.DestroyerUpgradeLevel,
    };

    /// <summary>The protection module counts twice.</summary>
    private static int SumOverModules(HeroInstance ship, Func<ModuleBase, int> get) =>
        get(ship.ActiveModule) + get(ship.AutoModule) + 2 * get(ship.ProtectionModule) +
        (ship.PassiveModule is { } passive ? get(passive) : 0);

    private static void TakeInventorySnapshot(Inventory inventory)
    {
        // Both lists are emptied first, since they still hold the snapshot taken before.
        s_inventorySnapshotIds.Clear();
        s_inventorySnapshotCounts.Clear();
        // Ids come from the game's catalogues and not from the inventory, so items the player
        // lacks are listed as well. Ships stand in the list by their blueprints, and only those
        // ready for matchmaking. An id found in two sources would appear twice.
        IEnumerable<int> ids =
        [
            .. Enum.GetValues<CurrencyType>().Select(CurrencyStorage.GetResourceId),
            .. EquipmentStorage.Instance.Items.Select(item => item.Id),
            .. AddExpStorage.Const.OrderedList,
            .. HeroStorage.Instance.Items.Where(hero => hero.MatchmackingReady).Select(hero => hero.BlueprintId),
        ];
        foreach (int id in ids)
        {
            // Both lists grow in the same step, which keeps their indexes matched.
            s_inventorySnapshotIds.Add(id);
            s_inventorySnapshotCounts.Add(inventory.GetCount(id));
        }
    }
}
