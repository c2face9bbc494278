namespace Game.UI;

/// <summary>The card of a ship that is worked on.</summary>
public sealed class FactoryShipWidget : ShipWidgetPlayer
{
    // Here a level on the border of two colours still has the lower one.
    protected override int FifthsOf(int level)
    {
        int max = Math.Max(GameParamsStorage.Destroyer.DestroyerShipsUpgradeData.MaxLevel, 1);
        return (level * 5 + max - 1) / max - 1;
    }
}
