// Shell: finding the shortcuts and following them.
namespace Game.UI;

public static partial class UIHelper
{
    /// <summary>One way to get something that the player lacks.</summary>
    public sealed class ShipSearchShortcut
    {
        /// <summary>Following it leaves the game state.</summary>
        public bool WindowStackSaveRequired { get; set; }
    }
}
