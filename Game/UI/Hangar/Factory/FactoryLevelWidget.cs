namespace Game.UI;

/// <summary>How far a ship has come on a track: as a bar, or as the stars that it has earned.</summary>
public sealed class FactoryLevelWidget : Form
{
    [Serialize] private UILabel m_level = null!;
    [Serialize] private UISlicedProgressBar? m_levelProgressBar;
    [Serialize] private ShipRankWidget? m_rankWidget;

    public void SetContent(HeroInstance ship, int level, int maxLevel)
    {
        m_level.text = Figures.Text($"{level} / {maxLevel}");
        m_levelProgressBar?.SetValue(FactoryFigures.BarOf(Figures.Share(level, maxLevel)));
        m_rankWidget?.SetRank(ship);
    }
}
