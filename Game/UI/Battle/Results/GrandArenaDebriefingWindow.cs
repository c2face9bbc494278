/*
 * Shows the score of a grand-arena series and, depending on whether the series still runs, leads
 * to its next battle or back out. Leave makes that choice: StartNextBattle restarts the battle
 * scene in place, and ReturnFromBattle ends the visit. The rank comes from
 * GrandArenaStateObserverTask, either at once in Fill or when a request finishes, and both paths
 * end in ShowRank. BattlePreloadRequested is static because the scene reads it too:
 * StartNextBattle sets it, and the next Fill or a failed start clears it.
 */
namespace Game.UI;

/// <summary>Stands between the battles of a grand-arena series and starts the next one; after the last it shows the new rank.</summary>
public sealed class GrandArenaDebriefingWindow : DebriefingWindow
{
    [Serialize] private UILabel m_scores = null!;
    [Serialize] private RankLine m_rank = null!;
    [Serialize] private UILabel m_Points = null!;
    [Serialize] private SceneObject m_PointsHolder = null!;

    private Routine? m_waitForRank;

    /// <summary>While set, the scene loads a battle of the series and then waits to be started.</summary>
    public static bool BattlePreloadRequested { get; set; }

    /// <summary>
    /// Between battles the single battle counts. Once the series is over, LastResult decides,
    /// whatever IsVictory says.
    /// </summary>
    protected override bool IsCelebrated => SeriesRuns ? IsVictory : Series?.LastResult == GrandArenaState.ResultType.Victory;

    protected override string Title => SeriesRuns ? base.Title : Series?.LastResult switch
    {
        GrandArenaState.ResultType.Draw => TextStorage.GetText("GrandArenaDebriefingWindow_Draw"),
        GrandArenaState.ResultType.Defeat => TextStorage.GetText("DebriefingDefeatWindow_title"),
        GrandArenaState.ResultType.Victory => TextStorage.GetText("Common_Win"),
        _ => "",
    };

    private static GrandArenaState? Series => GrandArenaState.Instance;
    /// <summary>
    /// A missing state counts as a series that does not run, so code behind this check may use
    /// Series without a null test.
    /// </summary>
    private static bool SeriesRuns => Series?.IsBattleActive == true;

    /// <summary>The battles that are still to come are lost with the game, and the fight with them.</summary>
    public static bool MayClose() => !SeriesRuns || TutorialBattleMenuWindow.MayClose("BattleMenuWindow_CloseFight");

    protected override void Fill()
    {
        // A successful StartNextBattle leaves the flag set, so it is cleared here when the page
        // comes up again.
        BattlePreloadRequested = false;
        m_scores.text = Figures.Text($"{Series?.VictoryCount ?? 0} - {Series?.DefeatCount ?? 0}");
        // With BattleNumber 1 and three decks the text is given 2 and 3.
        m_continueButton.SetLabelText(SeriesRuns
            ? PlexiText.StripSymbols(TextStorage.GetText("AbilityPanel_WaveArena", Series!.BattleNumber + 1, Series.NumberOfDecks))
            : TextStorage.GetText("Button_Continue"));
        ShowAttackers();
        // Must come before ShowRank, which does nothing while the rank line is still shown from an
        // earlier visit.
        m_rank.Clear();
        m_PointsHolder.SetActive(false);
        if (GrandArenaStateObserverTask.IsValidData && Series?.Result == GrandArenaState.ResultType.None)
            ShowRank();

        Listen(() => GrandArenaStateObserverTask.OnRequestStart += OnRequestStart,
            () => GrandArenaStateObserverTask.OnRequestStart -= OnRequestStart);
        // A request that began before the page listened has already raised its event, so it is
        // taken up by hand.
        if (GrandArenaStateObserverTask.IsRequestActive)
            OnRequestStart(GrandArenaStateObserverTask.LastRequest!);
    }

    protected override void Leave()
    {
        if (SeriesRuns)
            StartRoutine(StartNextBattle());
        else
            ReturnFromBattle();
    }

    [Sample]
    private static void BetweenBattles(GrandArenaDebriefingWindow window) =>
        window.BattleResult = SampleBattles.Result(BattleType.GrandArena);

    [Sample]
    private static void Finished(GrandArenaDebriefingWindow window)
    {
        BetweenBattles(window);
        SampleModes.FinishGrandArenaSeries();
    }

    private IEnumerator StartNextBattle()
    {
        // Set before the restart, so that the loading scene already finds it. If there is no
        // driver or the series refuses, it is taken back.
        BattlePreloadRequested = true;
        if (BattleCore.ArenaMain is not { } driver || !Series!.StartNextBattle())
        {
            BattlePreloadRequested = false;

            // As long as a series runs, no other can begin.
            Series?.OnRestart();
            ReturnFromBattle();
            yield break;
        }

        driver.Restart(false);
        UICore.Instance.ShowWindow<ColliderWindow>();
        // The collider window stands in front until the driver is ready. The finally hides it also
        // when the routine is disposed of during the wait.
        try
        {
            yield return Wait.While(() => driver.StartTransitionState != ArenaMain.StartState.ReadyToStart);
        }
        finally
        {
            UICore.Instance.HideWindow<ColliderWindow>();
        }

        driver.StartIfReady();
        UICore.Instance.HideWindow<ShipTooltipWindow>();
        Close();
    }

    private void OnRequestStart(RequestTask request)
    {
        // Drops the wait for an older request, so that only the latest one brings up the rank.
        StopRoutine(m_waitForRank);
        m_waitForRank = StartRoutine(WaitForRank(request));
    }

    private IEnumerator WaitForRank(RequestTask request)
    {
        yield return Wait.While(() => !request.HasFinished);
        ShowRank();
    }

    private void ShowRank()
    {
        // The first rank shown stays until the next Fill clears it. Without arena info nothing is
        // shown.
        if (m_rank.IsShown || GrandArenaStateObserverTask.ArenaInfo is not { } info)
            return;

        m_PointsHolder.SetActive(info.LastDelta != 0);
        m_Points.text = Figures.Signed(info.LastDelta);
        // Without a last rank both values are equal, and RankLine shows neither gain nor drop.
        // From rank 11 to rank 8 it shows place 9 and a gain of 3.
        m_rank.Show(Series?.LastRank ?? info.Rank, info.Rank);
    }
}
