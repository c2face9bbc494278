// Shell: the presentation is still to come.

namespace Game.UI;

/// <summary>Presents a ship that the player has just got.</summary>
public sealed class ShipCollectedWindow : PlainWindow
{
    public static bool TestSceneMode { get; set; }

    public HeroInstance? HeroInstance { get; set; }

    public static void StartObservingShipCollection(bool autoRun) { }

    public static void StopObservingShipCollection() { }
}
