namespace Game.Economy;

/// <content>What opens a window.</content>
public static partial class PurchaseResultHandler
{
    /// <summary>Shows each ship that these goods have brought.</summary>
    private static void PresentShips(Action handOver) => ShipCollectedWindow.ObserveShipCollection(handOver);
}
