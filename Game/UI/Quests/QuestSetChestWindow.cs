// Shell: the window itself.
namespace Game.UI;

/// <summary>What a chest of a quest set holds.</summary>
public sealed class QuestSetChestWindow : PlainWindow;
