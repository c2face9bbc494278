// Shell: the window itself.
namespace Game.UI;

/// <summary>What a mine has produced.</summary>
public sealed class MineResourceWindow : PlainWindow;
