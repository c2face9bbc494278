/*
 * Draws the ship's escort level and carries out its upgrade. UpdateDestroyerUpgrade sets button,
 * bar and cost from the ship and the inventory. UpgradeEscort pays, asks for a save, refreshes the
 * window and starts DestroyerUpgradeRoutine, which moves the bar from the old share to the new one
 * and ends with UpdateDestroyerUpgrade. The level itself has already changed when the animation
 * begins.
 */
namespace Game.UI;

// The escort that the ship gets from the player's destroyer.
public sealed partial class ShipWindow
{
    private static readonly Event s_eventEscort = Event.Custom15;

    [Serialize] private UIButton2 m_destroyerUpgradeButton = null!;
    [Serialize] private UISlicedProgressBar m_destroyerUpgradeProgressBar = null!;
    [Serialize] private UILabel m_destroyerUpgradePercent = null!;
    [Serialize] private UILabel m_destroyerUpgradeCost = null!;
    [Serialize] private Sprite m_destroyerCurrencyIcon = null!;
    [Serialize] private UIButton2 m_destroyerCurrencyButton = null!;
    [Serialize] private SceneObject m_destroyerUpgradeEffect = null!;

    private static DestroyerShipsUpgradeData EscortTable => GameParamsStorage.Destroyer.DestroyerShipsUpgradeData;

    private void UpdateDestroyerUpgrade(HeroInstance ship)
    {
        if (PlayerData.WorkingCopy is not { Inventory: var inventory })
            return;

        int level = ship.DestroyerUpgradeLevel, currencyId = DestroyerStorage.Const.ShipsExpCurrencyId;
        // At the highest level the button, cost and currency icon disappear, while the bar and the
        // percentage stay.
        bool canGrow = level < EscortTable.MaxLevel;
        m_destroyerUpgradeButton.isEnabled = ship.CanUpgradeByDestroyer(inventory);
        m_destroyerUpgradeButton.obj.SetActive(canGrow);
        ShowEscort(Figures.Share(level, EscortTable.MaxLevel));
        m_destroyerUpgradeCost.obj.SetActive(canGrow);
        // Reads as held amount over price, for example 120/50 when 120 are held and the next level
        // costs 50.
        m_destroyerUpgradeCost.text = Figures.Text($"{inventory.GetCount(currencyId)}/{EscortTable.GetCost(level)}");
        m_destroyerCurrencyIcon.ShowIcon(ItemData.Get(currencyId)?.Icon);
        m_destroyerCurrencyIcon.obj.SetActive(canGrow);
        // Every redraw ends the effect, so the routine has to switch it on after the window was
        // refreshed.
        m_destroyerUpgradeEffect.SetActive(false);
    }

    private void ShowEscort(float share)
    {
        m_destroyerUpgradeProgressBar.SetValue(share);
        m_destroyerUpgradePercent.text = Figures.Text($"{share * 100:0}%");
    }

    private void UpgradeEscort()
    {
        if (m_blockers > 0 || Context is not { Ship: var ship })
            return;

        EventManager.SendNewPlayerAction("ship_window_destroyer_upgrade");
        // The old share and the upgrade text must be taken before paying, because
        // PayAndUpgradeByDestroyer changes the level on this same ship.
        float before = Figures.Share(ship.DestroyerUpgradeLevel, EscortTable.MaxLevel);
        var upgrade = new ShipUpgradeText(ship);
        // A refused payment starts no animation and no save; the window is only redrawn to match
        // the current state.
        if (!ship.PayAndUpgradeByDestroyer(Bag))
        {
            UpdateContent();
            return;
        }

        // The level follows the payment, which alone would have been saved without it.
        DataSync.SaveSoon();
        EventManager.SendShipDestroyerLevelUpgrade(ship.Id, ship.DestroyerUpgradeLevel);
        UpdateContent();
        PlayAnimation(s_eventEscort);
        upgrade.SetCurrent(ship);
        upgrade.Push(m_upgrades);
        StartRoutine(WhileBlocked(DestroyerUpgradeRoutine(ship, before)));
    }

    private IEnumerator DestroyerUpgradeRoutine(HeroInstance ship, float before)
    {
        float after = Figures.Share(ship.DestroyerUpgradeLevel, EscortTable.MaxLevel);
        m_destroyerUpgradeEffect.SetActive(true);
        m_destroyerUpgradeButton.isEnabled = false;
        // Runs for about one second. With 20 levels, going from 4 to 5 moves the share from 0.2 to
        // 0.25, shown as 20% to 25%.
        for (float time = 0; time < 1; time += Time.delta)
        {
            ShowEscort(Mathf.Lerp(before, after, time));
            yield return null;
        }

        // The loop stops before time reaches 1, so its last frame can fall short of the goal. This
        // call draws the exact value, ends the effect and sets the button anew.
        UpdateDestroyerUpgrade(ship);
    }
}
