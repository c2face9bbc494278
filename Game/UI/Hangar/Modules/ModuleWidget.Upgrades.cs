/*
 * Carries out the panel's three actions: opening an empty slot's item, raising the module's level
 * and raising its rank. Each first checks that there is a ship and a module and that the passive
 * module isn't locked. A level must also pass CanPayLevel, which queues or opens an offer for
 * whatever is lacking and refuses. Both upgrades copy the ship before they change the module, and
 * hand that copy to their event only after success.
 */
namespace Game.UI;

// What the panel's buttons do. Whatever is lacking, the player is led to it.
public sealed partial class ModuleWidget
{
    /// <summary>
    /// False also when there is no ship, so callers test Ship separately.
    /// </summary>
    private bool IsLockedPassive => m_moduleType == ModuleType.Passive && Ship is { IsPassiveAvailable: false };

    /// <summary>Opens the item of an empty slot.</summary>
    public void TryEquipPart(int partIndex)
    {
        if (Ship is not { } ship || Module is not { } module || partIndex < 0 || partIndex >= m_parts.Count || IsLockedPassive
            || module.IsItemEquiped(partIndex))
            return;

        var context = new EquipWindow.CContext
            { Ship = ship, ModuleType = m_moduleType, PartIndex = partIndex, ShipWindowContext = Context };
        WindowStack.Instance?.Push<EquipWindow>(window => window.Context = context);
        PlayClick();
    }

    public void TryUpgradeModuleLvl()
    {
        if (Ship is not { } ship || Module is not { } module || IsLockedPassive || !CanPayLevel(ship, module))
            return;

        // Cloned before the payment, since listeners get the ship as it was and the module type
        // that rose.
        HeroInstance before = ship.Clone();
        if (!module.PayAndIncreaseLevel(PlayerData.Current.Inventory))
            return;

        SetPriceAndButton(module);
        OnLevelUpgrade?.Invoke(before, m_moduleType);
    }

    public void TryIncreaseRank()
    {
        if (Ship is not { } ship || Module is not { } module || IsLockedPassive || !module.CanIncreaseRank())
            return;

        // The copy must come before IncreaseRank; if that fails, nothing is saved and no event is
        // raised.
        HeroInstance before = ship.Clone();
        if (!module.IncreaseRank())
            return;

        // The items were paid for long ago, so no change of the inventory saves this.
        DataSync.SaveSoon();
        m_upgradeRankButton.obj.SetActive(false);
        OnRankUpgrade?.Invoke(before, m_moduleType);
    }

    private static void PlayClick() => SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);

    private static bool CanPayLevel(HeroInstance ship, ModuleBase module)
    {
        Inventory inventory = PlayerData.Current.Inventory;
        if (module.IsMaxLevel)
        {
            OfferHigherMaximum(ship);
            return false;
        }

        // The maximum level is ruled out first, so that no points are offered or given for a
        // module that can't rise. While the Fleet tutorial is started, a missing point is added to
        // the inventory instead of offered, and the check for the cost goes on.
        if (CyclicResourceRegen.ModuleUpgradePointRegen.Count < 1)
        {
            if (!TutorialLogic.Current.IsStarted(TutorialType.Fleet))
            {
                OfferPoints();
                return false;
            }

            inventory.Add(new ItemPack(CurrencyStorage.Const.ModuleUpgradePointsId, 1));
        }

        TutorialLogic.Current.OnModuleLevelAsked(module.GetIncreaseLevelCost());
        if (module.CanIncreaseLevel(inventory))
            return true;

        UIHelper.ShowSilverOffer(module.GetIncreaseLevelCost());
        PlayClick();
        return false;
    }

    /// <summary>A module never passes its ship, and a ship never its player.</summary>
    private static void OfferHigherMaximum(HeroInstance ship)
    {
        int playerLevel = PlayerData.Current.Level;
        // With the player at level 30, a ship at 30 gets the dialog for player level 31, while a
        // ship at 29 is led to the window that gives it experience.
        if (ship.Level >= playerLevel)
        {
            UIHelper.ShowLowPlayerLevelDialog(playerLevel + 1);
            return;
        }

        PlayClick();
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "ShipWindow_LowLevel";
            dialog.AcceptKey = "ShipWindow_LowLevel_Upgrade";
            dialog.CancelKey = "Button_Cancel";
            dialog.OnAcceptClick = () => WindowStack.Instance?.Push<AddExpWindow>(window => window.Ship = ship);
        });
    }

    private static void OfferPoints()
    {
        ModuleUpgradePointsState points = ModuleUpgradePointsState.Instance;
        // Brought up to date before the reset's value, count and price are read below.
        points.UpdateCurrentDate();
        // Queued ahead of the purchase task, so the subscription's task is added first.
        OfferSubscription();
        ModalWindowManager.Instance.AddModalTask(new LimitedPurchaseTask
        {
            ConfirmationLocKey = "ModuleWindow_module_pt_reset_conf",
            OutOfItemLocKey = "ModuleWindow_module_pt_out_of",
            ResetIsLockedLocKey = "ModuleWindow_module_pt_no_reset",
            ConfirmationLocParams = [points.GetResetValue()],
            Count = points.ResetCount,
            MaxCount = points.GetMaxResetCount(),
            Price = points.GetResetPrice(),
            PurchaseFunc = points.Reset,
        });
        PlayClick();
    }

    /// <summary>Once a day, the subscription that brings more points comes first.</summary>
    private static void OfferSubscription()
    {
        PlayerData player = PlayerData.Current;
        // Compares calendar days, not hours: an offer made at 23:50 may come again at 00:10.
        if (player.DateOfLastShowingFirmwareOffer.Date == TimeManager.CurrentDateTime.Date
            || !player.IAPStore.OfferSlots.Exists(slot => slot is { IsAvailable: true, SlotData.SubscriptionIsFirmware: true }))
            return;

        // Noted only when an offer is really queued, so a day without an available slot doesn't
        // use it up.
        player.DateOfLastShowingFirmwareOffer = TimeManager.CurrentDateTime;
        ModalWindowManager.Instance.AddModalTask(new IAPStoreOpenTask { Action = window => window.IsTriggeredForFirmwareBoost = true });
    }
}
