// Shell: the window itself.
namespace Game.UI;

/// <summary>Explains the modifiers of one of the destroyer's abilities.</summary>
public sealed class DestroyerAbilityModifiersTooltip : PlainWindow;
