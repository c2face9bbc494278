namespace Game.UI;

/// <summary>One half of the statistics: whether that side won, a tab for each of its fleets, and the ships of the chosen one.</summary>
public sealed class BattleStatisticsSide : Form
{
    private const float LOSER_ALPHA = 0.35f;

    [Serialize] private UILabel m_result = null!;
    [Serialize] private List<NumberedCheckbox> m_waveCheckboxes = [];
    [Serialize] private List<ShipStatisticsWidget> m_ships = [];

    private IReadOnlyList<Player> m_fleets = [];

    public void Show(IReadOnlyList<Player> fleets, bool won, Action<int> onSelectWave)
    {
        m_fleets = fleets;
        m_result.SetTextById(won ? "Common_Win" : "Common_Lose");
        m_result.alpha = won ? 1 : LOSER_ALPHA;
        UIHelper.InitWidgets(m_waveCheckboxes, fleets.Count > 1 ? fleets.Count : 0, (i, box) => box.Setup(i, onSelectWave), rename: true);
        ShowWave(0);
    }

    /// <summary>A side with fewer fleets shows its last.</summary>
    public void ShowWave(int index)
    {
        index = Math.Min(index, m_fleets.Count - 1);
        Player fleet = m_fleets.ElementAtOrDefault(index) ?? new Player("", BattleSides.NONE);
        var best = new DeckStatistics(fleet);
        NumberedCheckbox.Check(m_waveCheckboxes, index);
        UIHelper.InitWidgets(m_ships, fleet.Units.Count,
            (i, row) => row.UpdateContent(fleet.Units[i].Instance.DeadOriginalUnit ?? fleet.Units[i], best), rename: true);
    }
}
