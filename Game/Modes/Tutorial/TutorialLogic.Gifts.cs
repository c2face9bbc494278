using static Game.Modes.TutorialType;

namespace Game.Modes;

// What lessons give or exchange, so that no player lacks what a lesson asks for. Windows call these while they fill.
public sealed partial class TutorialLogic
{
    private const int LOGBOOK = 38313, RAID_TICKETS = 2, QUEST_BLUEPRINTS = 5;

    private static readonly TutorialType[] s_battleLessons =
        [FirstMission, SecondMission, ThirdMission, DragAbility, DragAbility2, FourthShip];

    // Not saved: a lesson that starts again checks again.
    public bool fleetTutorial_itemsSetup, achievementTutorial_rewardClaimed;

    /// <summary>The lesson of the first chest takes note of what has dropped.</summary>
    public void OnChestRollDrop(List<SecureItemPack> items)
    {
        if (items.Count > 0 && GetStage(TutorialType.FirstChest) == 1)
            SelectedBlueprintId = items[0].Id;
    }

    /// <summary>
    /// Before a module's slots are shown: the fleet's lesson sees to it that they are free, and that the player has what they need.
    /// </summary>
    public void OnSetupModuleWidget(HeroInstance hero, ModuleBase module)
    {
        if (fleetTutorial_itemsSetup || module.GetType() != typeof(ActiveModule) || GetStage(TutorialType.Fleet) != 0
            || !IsStarted(TutorialType.Fleet))
            return;

        Inventory? inventory = PlayerData.WorkingCopy?.Inventory;
        List<SecureItemPack> missing = [];
        Dictionary<int, int> owned = [];
        for (int slot = 0; slot < ModuleBase.SLOT_COUNT; slot++)
        {
            int id = module.RankData?.GetEquipId(slot) ?? ItemStorage.INVALID_ID;
            if (module.IsItemEquiped(slot))
            {
                module.RemoveItem(slot);
                missing.Add(new SecureItemPack(id));
            }
            else if (inventory != null && id != ItemStorage.INVALID_ID)
            {
                owned[id] = owned.GetValueOrDefault(id, inventory.GetCount(id)) - 1;
                if (owned[id] < 0)
                    missing.Add(new SecureItemPack(id));
            }
        }

        // First, since the window that asks is told of the new items, and asks again.
        fleetTutorial_itemsSetup = true;
        inventory?.AddRange(missing, ignoreCap: true);
    }

    /// <summary>The quest that the lesson shows is paid in blueprints of the ship that the first chest has begun.</summary>
    public void OnSetupAchievementReward(ref List<SecureItemPack> reward)
    {
        if (!achievementTutorial_rewardClaimed && IsStarted(TutorialType.Quest))
            reward = [new SecureItemPack(SelectedBlueprintId, QUEST_BLUEPRINTS)];
    }

    /// <inheritdoc cref="OnSetupAchievementReward"/>
    public void OnClaimAchievementReward(ref List<SecureItemPack> reward)
    {
        if (achievementTutorial_rewardClaimed || !IsStarted(TutorialType.Quest))
            return;

        OnSetupAchievementReward(ref reward);
        achievementTutorial_rewardClaimed = true;
    }

    /// <summary>The lesson in experience needs something to give.</summary>
    public void OnShowAddExpWindow()
    {
        if (PlayerData.WorkingCopy?.Inventory is { } inventory && inventory.GetCount(LOGBOOK) == 0 && IsStarted(TutorialType.AddExp))
            inventory.AddRange([new SecureItemPack(LOGBOOK)], ignoreCap: true);
    }

    /// <summary>
    /// Before a mission's Fuel is asked for. The lessons that lead into battles hold the player's ship, so he could not wait for more.
    /// </summary>
    public void OnMissionAsked(MissionData mission, int fuel)
    {
        bool isWon = PlayerData.WorkingCopy?.IsMissionComplete(mission, MissionDifficulty.Normal) != false;
        if (!isWon && Array.Exists(s_battleLessons, IsStarted))
            Lend(CurrencyType.Stamina, fuel);
    }

    /// <summary>Before a new ship's silver is asked for.</summary>
    public void OnShipAsked(int silver)
    {
        if (IsStarted(FourthShip))
            Lend(CurrencyType.Silver, silver);
    }

    /// <summary>Before the silver for a module's next level is asked for.</summary>
    public void OnModuleLevelAsked(int silver)
    {
        if (IsStarted(TutorialType.Fleet))
            Lend(CurrencyType.Silver, silver);
    }

    /// <summary>In the moment of the purchase, so that nothing of it can be spent on anything else.</summary>
    private static void Lend(CurrencyType currency, int price)
    {
        if (PlayerData.WorkingCopy?.Inventory is { } inventory && inventory.GetResource(currency) is var held && held < price)
            inventory.AddResource(currency, price - held, ignoreCap: true);
    }

    private void PrepareStart(TutorialType type)
    {
        if (type == TutorialType.Fleet)
            fleetTutorial_itemsSetup = false;
        else if (type == TutorialType.Raid && PlayerData.WorkingCopy?.Inventory is { } inventory)
            inventory.AddResource(CurrencyType.RaidTicket,
                Math.Max(RAID_TICKETS - inventory.GetResource(CurrencyType.RaidTicket), 0), ignoreCap: true);
        else if (type == FourthShip && PlayerData.WorkingCopy is { } player)
            FindFourthShip(player);
    }

    /// <summary>
    /// Whoever has opened the first chest before its lesson has found something else in it. He gets the blueprints that he still lacks,
    /// since one lesson has him build their ship, and another pays in them.
    /// </summary>
    private void FindFourthShip(PlayerData player)
    {
        if (ItemBundleData.Get(TutorialStorage.Instance.FirstChestItemIds[0])?.RollDrop() is not [var blueprints, ..])
            return;

        if (SelectedBlueprintId == ItemStorage.INVALID_ID)
            SelectedBlueprintId = blueprints.Id;
        int missing = blueprints.Count - player.Inventory.GetCount(blueprints.Id);
        if (missing > 0 && blueprints.ItemData?.AssociatedShip is { } ship && !player.HeroCollection.Contains(ship.Id))
            player.Inventory.AddRange([new SecureItemPack(blueprints.Id, missing)], ignoreCap: true);
    }
}
