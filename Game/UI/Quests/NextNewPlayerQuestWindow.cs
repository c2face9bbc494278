// Shell: the window itself.
namespace Game.UI;

/// <summary>Presents the next quest of a new player.</summary>
public sealed class NextNewPlayerQuestWindow : PlainWindow;
