// Shell: previews of ships that are not built yet, battle bars, and asking the clan for blueprints.
namespace Game.UI;

/// <summary>The card of one of the player's own ships.</summary>
public class ShipWidgetPlayer : ShipWidget
{
    [Serialize] private NotificationWidget? m_notif;

    /// <summary>Counting a ship's possible upgrades is slow, so cards without a badge switch it off.</summary>
    [Serialize] public bool ShowUpgradeNotification { get; set; } = true;

    public override void UpdateContent()
    {
        base.UpdateContent();
        m_notif?.SetValue(ShowUpgradeNotification && Ship is HeroInstance hero ? UIHelper.GetAvailableShipUpgradeCount(hero) : 0);
    }

    /// <summary>Queues the tooltip of the ship as one of the player's.</summary>
    public void QueueTooltip()
    {
        if (Ship is not { } ship)
            return;

        ModalWindowManager.Instance.AddModalTask<ShipTooltipWindow>(
            tooltip => (tooltip.Ship, tooltip.PlayersShip, tooltip.ShowExp) = (ship, true, ShowExp));
    }

    protected override void OnHold() => QueueTooltip();
}
