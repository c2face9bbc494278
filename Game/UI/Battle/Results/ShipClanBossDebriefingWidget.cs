namespace Game.UI;

/// <summary>A ship's result card over the damage that it did to the clan's boss.</summary>
public sealed class ShipClanBossDebriefingWidget : Form
{
    [Serialize] private DebriefingShipWidget m_shipWidget = null!;
    [Serialize] private UILabel m_damage = null!;

    public DebriefingShipWidget ShipWidget => m_shipWidget;

    public void SetContent(Unit unit)
    {
        HeroInstance? ship = DebriefingWindow.OwnShipOf(unit);
        m_shipWidget.obj.SetActive(ship is not null);
        if (ship is not null)
            m_shipWidget.SetContent(ship);
        m_damage.SetTextById("ClanBossDebriefingWindow_UnitDamage", Figures.Grouped(unit.Stats.TotalDamage));
    }
}
