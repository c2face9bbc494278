/*
 * Runs the destroyer's home screen and leads from it into a battle. OnShow fills the labels, and
 * OnWindowUpdate refreshes the countdown about once a second and watches for a due restart. The
 * battle button hides the controls, lets the scene fly if there is one, and then StartRun either
 * enters the battle state or brings the controls back. The visibility of m_parentGroup thus also
 * tells whether the player is on the way to battle.
 */
namespace Game.UI;

/// <summary>The destroyer's home, over its scene: the best result, the day's sorties, and the way into the waves.</summary>
public sealed class DestroyerWindow : Window
{
    [Serialize] private SceneObject m_parentGroup = null!;
    [Serialize] private UIButton2 m_battleButton = null!, m_storeButton = null!, m_rulesButton = null!, m_ratingButton = null!,
        m_upgradeButton = null!;
    [Serialize] private UILabel m_currentGlobalWave = null!, m_timeLeft = null!, m_power = null!, m_triesLabel = null!;

    /// <summary>
    /// Starts at a full second, so the first update refreshes the countdown without a wait.
    /// </summary>
    private float m_updateTimerTime = 1;
    /// <summary>
    /// Allows one restart request per showing, since ShouldRestart may stay true over several
    /// frames.
    /// </summary>
    private bool m_checkRestart;

    private static PlayerData Me => PlayerData.Current;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            // With the controls hidden a start is under way, and going back to the lobby then
            // would cut across it.
            if (m_parentGroup.active)
                GameStateTransitionTask.Start(GameState.Lobby);
        });
        OnBackgroundClick(() =>
        {
            // The flight can be skipped only once the intro flag is set, which StartRun does, so
            // the first flight plays in full.
            if (Me.HaveSeenDestroyerIntro && DestroyerSceneController.Instance is { IsFlying: true } scene)
                scene.SkipFlight();
        });
        m_battleButton.OnAction = OnBattle;
        m_storeButton.OnAction = () => IAPStoreWindowOpenTask<DestroyerStoreWindow>.RunTask(popup: false);
        m_rulesButton.OnAction = () => WindowStack.Instance?.Push<RulesWindow>(window =>
        {
            window.CurrentMode = RulesWindow.Mode.Rules;
            window.HintId = HintStorage.Const.DestroyerRules?.Id ?? -1;
        });
        m_ratingButton.OnAction = () => LeaderboardsWindow.Open(LeaderboardType.DestroyerWaves);
        m_upgradeButton.OnAction = () => WindowStack.Instance?.Push<DestroyerShipUpgradeWindow>();
    }

    protected override void OnShow()
    {
        m_checkRestart = true;
        UpdateContent();
    }

    protected override void OnAfterShow() => UICore.Instance.GetWindow<StatusPanel>().UpdateContent();

    protected override void OnWindowUpdate()
    {
        if (m_checkRestart && Me.Destroyer.ShouldRestart)
        {
            // Entering the state again brings the new day's sorties.
            m_checkRestart = false;
            LobbyWindow.SwitchToMode(LobbySlotType.Destroyer);
        }

        m_updateTimerTime += Time.unscaledDelta;
        if (m_updateTimerTime < 1)
            return;

        UpdateTimer();
        // Keeps the part of a second left over, so the rhythm does not drift: 1.3 becomes 0.3.
        // Whole seconds missed in a long frame are dropped, as one refresh covers them.
        m_updateTimerTime %= 1;
    }

    [Sample] private static void Typical(DestroyerWindow window) => Show(sorties: 2);
    [Sample] private static void NoSorties(DestroyerWindow window) => Show(sorties: 0);

    private static void Show(int sorties)
    {
        SampleModes.OpenScene(DestroyerSceneController.s_destroyerSceneName);
        Me.Destroyer.CheckAndRestart();
        Me.Inventory.SetResource(CurrencyType.DestroyerTry, sorties, ignoreCap: true);
    }

    private void UpdateContent()
    {
        int tries = Me.Inventory.GetResource(CurrencyType.DestroyerTry);
        ShowControls(true);
        // With no sorties left the battle cannot be started, but the other buttons keep working.
        m_battleButton.isEnabled = tries > 0;
        m_currentGlobalWave.SetTextById("DestroyerWindow_MaxWavesCompleted", Me.Destroyer.MaxWavesCompleted);
        m_power.text = Figures.Grouped((int)(Me.DestroyerCollection.Default?.Power ?? 0));
        m_triesLabel.SetTextById("ArenaWindow_Lives", tries, DestroyerStorage.Const.DailyTriesCount);
        UpdateTimer();
        ApplyTables();
    }

    private void UpdateTimer()
    {
        // Until the time is known to be correct, the label keeps the text it had.
        if (TimeManager.IsCorrect)
        {
            m_timeLeft.SetTextById("CrusadeWindow_TimeLeft",
                UIHelper.TimeSpanToString(TimeManager.NextDayStartGMT0 - TimeManager.CurrentDateTimeGMT0, withDays: false));
        }
    }

    private void ShowControls(bool isShown)
    {
        m_parentGroup.SetActive(isShown);
        if (isShown)
            UICore.Instance.ShowWindow<StatusPanel>();
        else
            UICore.Instance.HideWindow<StatusPanel>();
    }

    private void OnBattle()
    {
        // Hidden before the flight, which also keeps the battle button from being pressed twice.
        ShowControls(false);
        if (DestroyerSceneController.Instance is { } scene)
            scene.FlyToBattle(StartRun);
        else
            StartRun();
    }

    private void StartRun()
    {
        Me.HaveSeenDestroyerIntro = true;
        // A refused start goes through UpdateContent, which shows the controls and the status
        // panel again and rereads the sorties.
        if (Me.Destroyer.Start())
            GameStateTransitionTask.Start(GameState.Battle);
        else
            UpdateContent();
    }
}
