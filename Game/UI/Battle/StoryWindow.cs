// Shell: the window itself.
namespace Game.UI;

/// <summary>Plays a dialog of the story.</summary>
public sealed class StoryWindow : Window
{
    public bool SetDialog(int dialogId) => false;
}
