namespace Game.UI;

/// <summary>The player's place on a leaderboard, and how far the battle has moved it.</summary>
public sealed class RankLine : Form
{
    [Serialize] private UILabel m_position = null!;
    [Serialize] private SceneObject m_gain = null!;
    [Serialize] private UILabel m_positionGain = null!;
    [Serialize] private UILabel m_positionDrop = null!;

    public bool IsShown => obj.activeSelf;

    public void Clear() => obj.SetActive(false);

    /// <summary>Ranks count from 0.</summary>
    public void Show(int rankBefore, int rank)
    {
        int gain = rankBefore - rank;
        obj.SetActive(true);
        m_position.text = Figures.Grouped(rank + 1);
        m_positionGain.text = m_positionDrop.text = Figures.Grouped(gain);
        m_gain.SetActive(gain > 0);
        m_positionDrop.obj.SetActive(gain < 0);
    }
}
