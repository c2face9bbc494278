// Shell: the window itself.
namespace Game.UI;

/// <summary>Asks for the place at which one of the destroyer's abilities aims.</summary>
public sealed class DestroyerTargetPositionSelectWindow : PlainWindow;
