// Shell: the window itself.
namespace Game.UI;

/// <summary>The set of quests of any event.</summary>
public sealed class GenericEventQuestsSetWindow : PlainWindow
{
    public GenericEventQuestsSetWindow() => m_zLayer = 10;
}
