// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains a destroyer.</summary>
public sealed class DestroyerTooltipWindow : PlainWindow
{
    public Unit? DestroyerShip { get; set; }
}
