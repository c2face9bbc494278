// Shell: the window itself.
namespace Game.UI;

/// <summary>Leads to the place where a quest can be done.</summary>
public sealed class QuestTransitionWindow : PlainWindow;
