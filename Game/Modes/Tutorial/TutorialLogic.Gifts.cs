namespace Game.Modes;

// What lessons give or exchange, so that no player lacks what a lesson asks for. Windows call these while they fill.
public sealed partial class TutorialLogic
{
    private const int LOGBOOK = 38313, RAID_TICKETS = 2, QUEST_BLUEPRINTS = 5;

    private bool m_fleetItemsSetup, m_achievementRewardClaimed; // not saved: a lesson that starts again checks again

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
        if (m_fleetItemsSetup || module.GetType() != typeof(ActiveModule) || GetStage(TutorialType.Fleet) != 0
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
        m_fleetItemsSetup = true;
        inventory?.AddRange(missing, ignoreCap: true);
    }

    /// <summary>The quest that the lesson shows is paid in blueprints of the ship that the first chest has begun.</summary>
    public void OnSetupAchievementReward(ref List<SecureItemPack> reward)
    {
        if (!m_achievementRewardClaimed && IsStarted(TutorialType.Quest))
            reward = [new SecureItemPack(SelectedBlueprintId, QUEST_BLUEPRINTS)];
    }

    /// <inheritdoc cref="OnSetupAchievementReward"/>
    public void OnClaimAchievementReward(ref List<SecureItemPack> reward)
    {
        if (m_achievementRewardClaimed || !IsStarted(TutorialType.Quest))
            return;

        OnSetupAchievementReward(ref reward);
        m_achievementRewardClaimed = true;
    }

    /// <summary>The lesson in experience needs something to give.</summary>
    public void OnShowAddExpWindow()
    {
        if (PlayerData.WorkingCopy?.Inventory is { } inventory && inventory.GetCount(LOGBOOK) == 0 && IsStarted(TutorialType.AddExp))
            inventory.AddRange([new SecureItemPack(LOGBOOK)], ignoreCap: true);
    }

    private void PrepareStart(TutorialType type)
    {
        if (type == TutorialType.Fleet)
            m_fleetItemsSetup = false;
        else if (type == TutorialType.Raid && PlayerData.WorkingCopy?.Inventory is { } inventory)
            inventory.AddResource(CurrencyType.RaidTicket,
                Math.Max(RAID_TICKETS - inventory.GetResource(CurrencyType.RaidTicket), 0), ignoreCap: true);
    }
}
