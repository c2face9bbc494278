// Shell: the window itself.
namespace Game.UI;

/// <summary>Lets the player draw the banned ships of a crusade again.</summary>
public sealed class CrusadeRepickBanWindow : PlainWindow
{
    public List<int> ShipsToBanContext { get; set; } = [];
    public Action<List<int>>? OnBanPickedShips { get; set; }
}
