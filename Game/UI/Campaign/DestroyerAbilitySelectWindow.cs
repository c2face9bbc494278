// Shell: the window itself.
namespace Game.UI;

/// <summary>The choice of an ability for the destroyer.</summary>
public sealed class DestroyerAbilitySelectWindow : PlainWindow;
