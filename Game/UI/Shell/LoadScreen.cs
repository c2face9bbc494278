// Shell: the loading screen is still to come.

namespace Game.UI;

/// <summary>Covers the screen while the game loads.</summary>
public sealed class LoadScreen : Component
{
    public static LoadScreen? Instance => null;

    public void Hide() { }
}
