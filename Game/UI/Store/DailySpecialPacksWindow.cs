// Shell: the window itself.
namespace Game.UI;

/// <summary>The packs of the day.</summary>
public sealed class DailySpecialPacksWindow : PlainWindow;
