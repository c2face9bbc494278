/*
 * Fills an arena result with rewards, the arena deck and the points, and adds the rank once it is
 * known. Fill shows the rank at once if the observer's battle number differs from the last one in
 * ArenaState. It also listens for requests, and each new one replaces the routine that waits for
 * its end. Both paths meet in ShowRank, which does nothing while the rank line is already shown.
 */
namespace Game.UI;

/// <summary>A won arena battle. The new rank comes from the server, and is shown as soon as a poll brings it.</summary>
public sealed class ArenaDebriefingWindow : DebriefingWindow
{
    [Serialize] private UILabel m_basicPoints = null!;
    [Serialize] private UILabel m_bonusPointsLabel = null!;
    [Serialize] private SceneObject m_bounusPointsObj = null!;
    [Serialize] private RankLine m_rank = null!;

    private Routine? m_waitForRank;

    /// <summary>What the last battle was worth: the league's own points, and what the streak added.</summary>
    public static (int Basic, int Bonus) Points
    {
        get
        {
            int promised = ArenaState.Instance?.LastPoints ?? 0;
            // Below zero means no basic figure, so the whole promise counts as basic. With 30
            // promised, a basic of 20 gives (20, 10), and none gives (30, 0).
            int basic = ArenaState.Instance?.GetBasicPoints() ?? -1;
            return basic < 0 ? (promised, 0) : (basic, promised - basic);
        }
    }

    public override UILocation AttachedLocation => UILocation.DebriefVictory;
    protected override string StatisticsAction => "arena_debriefing_statistics";

    protected override void Fill()
    {
        (int basic, int bonus) = Points;
        ShowRewards(RewardItems);
        ShowDeck(HeroDeckType.Arena);
        m_basicPoints.text = Figures.Text($"+{basic}");
        m_bonusPointsLabel.text = Figures.Text($"+{bonus}");
        m_bounusPointsObj.SetActive(bonus > 0);
        m_rank.Clear();
        if (ArenaStateObserverTask.IsValidData && ArenaStateObserverTask.ArenaInfo?.BattleNumber != ArenaState.Instance?.LastBattleNumber)
            ShowRank();

        Listen(() => ArenaStateObserverTask.OnRequestStart += OnRequestStart,
            () => ArenaStateObserverTask.OnRequestStart -= OnRequestStart);
        // A request begun before the listener was added would not reach it, so it is picked up
        // here.
        if (ArenaStateObserverTask.IsRequestActive)
            OnRequestStart(ArenaStateObserverTask.LastRequest!);
    }

    [Sample]
    private static void Won(ArenaDebriefingWindow window)
    {
        SampleModes.FillDeck(HeroDeckType.Arena);
        window.BattleResult = SampleBattles.Result(BattleType.Arena);
    }

    private void OnRequestStart(RequestTask request)
    {
        StopRoutine(m_waitForRank);
        m_waitForRank = StartRoutine(WaitForRank(request));
    }

    private IEnumerator WaitForRank(RequestTask request)
    {
        yield return Wait.While(() => !request.HasFinished);
        if (request.IsSuccess && ArenaStateObserverTask.ArenaInfo is { } info)
            EventManager.SendArenaInfo(info);
        // Runs after a failed request too, with whatever info the observer holds.
        ShowRank();
    }

    private void ShowRank()
    {
        // Without a LastRank both ends are the current rank.
        if (!m_rank.IsShown && !ArenaStateObserverTask.IsNoSeason && ArenaStateObserverTask.ArenaInfo is { } info)
            m_rank.Show(ArenaState.Instance?.LastRank ?? info.Rank, info.Rank);
    }
}
