// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of a modifier for one of the destroyer's abilities.</summary>
public sealed class DestroyerAbilityModifierSelectWindow : PlainWindow
{
    public Unit? Destroyer { get; set; }
}
