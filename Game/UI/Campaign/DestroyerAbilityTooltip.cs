// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains one of the destroyer's abilities.</summary>
public sealed class DestroyerAbilityTooltip : PlainWindow;
