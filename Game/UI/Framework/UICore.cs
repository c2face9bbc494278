// Shell: the window registry is still to come.

namespace Game.UI;

/// <summary>The root of the interface.</summary>
public sealed class UICore
{
    public static UICore Instance { get; } = new();

    /// <summary>The test scene for a collected ship is open.</summary>
    public static bool ShipCollectedFxTest { get; set; }

    public void HideAllWindows() { }
}
