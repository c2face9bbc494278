// Shell: all of its content; it stays hidden.
namespace Game.UI;

/// <summary>The currencies and the back button over every page.</summary>
public sealed class StatusPanel : Window
{
    /// <summary>Opens a page that takes the place of the one opened so before.</summary>
    public static void PushPopupWindowTask(WindowTask task) => WindowStack.Create().Push(task);

    public void PlayGoldFx(Form item, int value, float delay) { }

    public void PlaySilverFx(Form item, int value, float delay) { }
}
