// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains one of the destroyer's abilities.</summary>
public sealed class DestroyerAbilityTooltip : PlainWindow
{
    public Unit? Destroyer { get; set; }
    public AbilityBase? Ability { get; set; }
    public Transform? StickTo { get; set; }
}
