// Shell: the window itself.
namespace Game.UI;

/// <summary>The set of quests of an event with a look of its own.</summary>
public sealed class EventQuestsSetWindow : PlainWindow
{
    public EventQuestsSetWindow() => m_zLayer = 10;
}
