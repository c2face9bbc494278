// Shell: the window itself.
namespace Game.UI;

/// <summary>Lists quests and their rewards.</summary>
public sealed class QuestsWindow : PlainWindow
{
    public QuestsWindow() => m_zLayer = 10;

    /// <summary>Shows the quests as they stand now.</summary>
    public void UpdateContent()
    {
    }

    public enum EMode { Regular = 0, NewPlayer = 1, BattlepassDailies = 2, BattlepassWeeklies = 3 }

    public EMode Mode { get; set; }
}
