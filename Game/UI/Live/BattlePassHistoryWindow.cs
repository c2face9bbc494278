// Shell: the window itself.
namespace Game.UI;

/// <summary>The rewards of past seasons of the pass.</summary>
public sealed class BattlePassHistoryWindow : PlainWindow;
