namespace Game.UI;

// What the badges on ships, factory and crew count: things that the player can do now.
public static partial class UIHelper
{
    private static PlayerData? Record => DataSync.IsInit ? PlayerData.WorkingCopy : null;

    /// <summary>All upgrades that the module can take now.</summary>
    public static int GetAvailableModuleUpgradeCount(ModuleBase? module) =>
        GetAvailableModuleRankUpgradeCount(module) + GetAvailableModuleLevelUpgradeCount(module);

    /// <summary>Equipment that can be fitted; with none of that, 1 if the module can rise in rank.</summary>
    public static int GetAvailableModuleRankUpgradeCount(ModuleBase? module)
    {
        if (!CanUpgrade(module))
            return 0;

        int fitting = CountFitting(module!);
        return fitting > 0 ? fitting : module!.CanIncreaseRank() ? 1 : 0;
    }

    public static bool HasFittingEquipment(HeroInstance ship) =>
        ModulesOf(ship).Any(module => CanUpgrade(module) && CountFitting(module!) > 0);

    public static int GetAvailableModuleLevelUpgradeCount(ModuleBase? module) =>
        CanUpgrade(module) && module!.CanIncreaseLevel(Record!.Inventory) ? 1 : 0;

    public static int GetAvailableModuleRankUpgradeCount(HeroInstance ship) =>
        ModulesOf(ship).Sum(GetAvailableModuleRankUpgradeCount);

    public static int GetAvailableModuleLevelUpgradeCount(HeroInstance ship) =>
        ModulesOf(ship).Sum(GetAvailableModuleLevelUpgradeCount);

    public static int GetAvailableShipUpgradeCount(HeroInstance ship) => Record is null ? 0
        : ModulesOf(ship).Sum(GetAvailableModuleUpgradeCount)
            + GetBlueprintsUpgradeCount(ship, checkSilver: true) + GetAddExpUpgradeCount(ship);

    /// <summary>1 when the player has the blueprints for the ship's next star.</summary>
    public static int GetBlueprintsUpgradeCount(HeroInstance ship, bool checkSilver) =>
        Record is { } player && ship.CanUpgradeRank(player.Inventory, checkSilver) ? 1 : 0;

    /// <summary>1 when logbooks of one kind are enough for the ship's next level.</summary>
    public static int GetAddExpUpgradeCount(HeroInstance ship) => Record is { } player && !ship.IsMaxLevel
        && AddExpStorage.Instance.Items.Any(item => player.Inventory.GetCount(item.Id) is > 0 and var count
            && (long)count * item.Value >= ship.ExpForNextLevel - ship.Experience) ? 1 : 0;

    public static int GetAvailableShipsAddExpCount() => Record?.HeroCollection.Heroes.Sum(GetAddExpUpgradeCount) ?? 0;

    /// <summary>How many new ships can be built.</summary>
    public static int GetFleetNotifCount() => Record is not { } player ? 0 : HeroStorage.Instance.Items.Count(ship =>
        ship.MatchmackingReady && !player.HeroCollection.Contains(ship.Id)
        && player.Inventory.GetCount(ship.BlueprintId) >= HeroStorage.Const.GetBlueprintsToMakeShip(ship.Rank));

    /// <summary>1 when an upgrade is ready to be collected, or a free place could be used.</summary>
    public static int GetFactoryNotifCount() => Record is { } player && player.Level >= GameParamsStorage.Player.ShipsFactoryPlayerLevel
        && HeroUpgrade.Types.Any(IsFactoryWaiting) ? 1 : 0;

    /// <summary>Finished trainings, and those that could begin.</summary>
    public static int GetCrewNotifCount() => Record is not { } player || player.Level < GameParamsStorage.Player.CrewPlayerLevel ? 0
        : player.Crew.Members.Sum(member => (member.IsUpgradeFinished ? 1 : 0)
            + (player.Crew.CanUpgradeMember(member) == Crew.CanUpgradeResult.Ok && member.CanUpgradeLevel() ? 1 : 0));

    public static bool IsLevelUpgradeAvailable() => Record?.HeroCollection.Heroes
        .Exists(ship => ship.MinModuleRank >= GameParamsStorage.Ships.UpgradeData.Requirements) == true;

    public static bool IsRankUpgradeAvailable() => Record?.HeroCollection.Heroes
        .Exists(ship => ship.Rank >= GameParamsStorage.Ships.RankUpgradeData.Requirements) == true;

    private static int CountFitting(ModuleBase module) => Enumerable.Range(0, ModuleBase.SLOT_COUNT).Count(slot =>
        module.RankData?.GetEquipData(slot) is { } item && !module.IsItemEquiped(slot) && module.Level >= item.RequiredLevel
        && (Record!.Inventory.GetCount(item.Id) > 0 || Craft.CanMake(item.Id, Record.Inventory)));

    /// <summary>All passive types share one module, which counts once.</summary>
    private static IEnumerable<ModuleBase?> ModulesOf(HeroInstance ship) => ModuleBase.Types.Select(ship.GetModule).Distinct();

    /// <summary>A passive module waits until its ship has the level for it.</summary>
    private static bool CanUpgrade(ModuleBase? module) =>
        Record is not null && module is not null
            && (module is not PassiveModule || module.Owner is UnitInstanceBase { IsPassiveAvailable: true });

    private static bool IsFactoryWaiting(HeroUpgrade.Type type)
    {
        List<HeroUpgradeSlot> slots = HeroUpgrade.GetUpgradeSlots(type);
        HeroUpgrade.State[] states = [.. slots.Select((_, index) => HeroUpgrade.GetSlotInfo(type, index).State)];
        return states.Contains(HeroUpgrade.State.Complete)
            || (states.Contains(HeroUpgrade.State.Empty) && Record!.HeroCollection.Heroes.Exists(
                ship => !slots.Exists(slot => slot.HeroId == ship.Id) && HeroUpgrade.IsReady(type, ship, Record.Inventory)));
    }
}
