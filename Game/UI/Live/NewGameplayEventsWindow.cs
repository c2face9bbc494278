// Shell: the window itself.
namespace Game.UI;

/// <summary>The running events, one on each tab.</summary>
public sealed class NewGameplayEventsWindow : PlainWindow
{
    public NewGameplayEventsWindow() => m_zLayer = 10;
}
