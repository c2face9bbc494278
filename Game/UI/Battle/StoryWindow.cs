// Shell: the window itself.
namespace Game.UI;

/// <summary>Plays a dialog of the story.</summary>
public sealed class StoryWindow : PlainWindow
{
    public bool SetDialog(int dialogId) => false;
}
