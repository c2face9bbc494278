namespace Game.UI;

/// <summary>A won battle of a clan war: what is left of the ships, and how the clans stand.</summary>
public sealed class ClanWarDebriefingWindow : DebriefingWindow
{
    [Serialize] private UILabel m_allyScores = null!;
    [Serialize] private UILabel m_enemyScores = null!;

    /// <summary>Lies over a full bar in the enemy's colour.</summary>
    [Serialize] private UISlicedProgressBar m_allyProgress = null!;

    /// <summary>The server's score, or the one before the battle and this battle's point while the server hasn't counted it.</summary>
    public static int Score(int fromServer, int beforeBattle, bool scored) =>
        fromServer > beforeBattle ? fromServer : beforeBattle + (scored ? 1 : 0);

    protected override void Fill()
    {
        UIHelper.InitWidgets(m_ships, Attackers.Count,
            (i, card) => card.SetContent_Crusade(Attackers[i], Attackers[i].NormalizedHealth, Attackers[i].NormalizedShield, 0),
            rename: true);
        ShowScores();
        Listen(() => ClanWarStateObserverTask.OnRequestComplete += OnWarUpdated,
            () => ClanWarStateObserverTask.OnRequestComplete -= OnWarUpdated);
    }

    [Sample]
    private static void Won(ClanWarDebriefingWindow window) => window.BattleResult = SampleBattles.Result(BattleType.ClanWar);

    /// <summary>The server has counted this battle, and what others have won meanwhile.</summary>
    private void OnWarUpdated(ClanWarInfoUpdateRequest request)
    {
        if (request.ClanWarInfo is { State: EClanWarState.Battle })
            ShowScores();
    }

    private void ShowScores()
    {
        ClanWarState? war = ClanWarState.Instance;
        int ally = Score(war?.AllyScore ?? 0, war?.AllyScoresBeforeBattle ?? 0, IsVictory);
        int enemy = Score(war?.EnemyScore ?? 0, war?.EnemyScoresBeforeBattle ?? 0, !IsVictory);
        m_allyScores.text = Figures.Grouped(ally);
        m_enemyScores.text = Figures.Grouped(enemy);
        m_allyProgress.SetValue(ally + enemy == 0 ? 0.5f : Figures.Share(ally, ally + enemy));
    }
}
