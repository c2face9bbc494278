namespace Game.UI;

/// <summary>Says that the server is being worked on, and closes when that is done. It shows over the loading screen.</summary>
[StaysOnBack]
public sealed class MaintenanceMessageWindow : Window
{
    [Serialize] private SceneObject m_messageGroup = null!;
    [Serialize] private UIButton2 m_minigameButton = null!;

    public MaintenanceMessageWindow() => m_zLayer = 80;

    private static bool IsInMinigame => GameCore.Instance?.GameState == GameState.MaintenanceMinigame;

    /// <summary>Passes the time.</summary>
    public IEnumerator MinigameRoutine()
    {
        yield return GameStateTransitionTask.Start(GameState.MaintenanceMinigame);

        // The change of state has closed this window, and with it the questions whether the server is back.
        MaintenanceHandler.Handle();
        m_messageGroup.SetActive(false);
    }

    protected override void OnInit() => m_minigameButton.OnAction = () => DelegateTask.Run(MinigameRoutine());

    protected override void OnShow()
    {
        m_messageGroup.SetActive(!IsInMinigame);

        // During the start there is nowhere to come back to.
        m_minigameButton.obj.SetActive(DataSync.IsInit);
    }

    protected override void OnFill() { }

    protected override void OnHide()
    {
        StopRoutines();
        if (!IsInMinigame || GameStateTransitionTask.Started > 0)
            return;

        // Also from a game that is over: nothing else leads out of it.
        SideScrollerGame.Instance?.Finish();
        GameStateTransitionTask.Start(GameState.Lobby);
    }
}
