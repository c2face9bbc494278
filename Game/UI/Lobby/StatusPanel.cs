// Shell: all of its content; it stays hidden.
namespace Game.UI;

/// <summary>The currencies and the back button over every page.</summary>
public sealed class StatusPanel : Window
{
    public void PlayGoldFx(Form item, int value, float delay) { }

    public void PlaySilverFx(Form item, int value, float delay) { }
}
