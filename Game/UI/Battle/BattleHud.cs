// Shell: the window itself.
namespace Game.UI;

/// <summary>The controls over a battle.</summary>
public sealed class BattleHud : PlainWindow;
