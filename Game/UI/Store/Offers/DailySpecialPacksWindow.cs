// Shell: the window itself.
namespace Game.UI;

/// <summary>The packs of the day.</summary>
public sealed class DailySpecialPacksWindow : PlainWindow
{
    public static void Open() => WindowStack.Create().Push<DailySpecialPacksWindow>();

    /// <summary>How many packs can be taken without paying.</summary>
    public static int GetAvailableFreeItemsCount() => 0;
}
