/*
 * Pauses a space adventure's flight until the player continues or quits. OnShow looks the flight
 * up by the Id in CurrentContext, which has to be set before, and Continue and the quit button
 * then work on that state. Continue tells the rest of the game through the static OnContinue,
 * where RacingGamePanel listens to bring its stick back.
 */
namespace Game.UI;

/// <summary>The pause menu of a space adventure. Who quits keeps what he has collected, but scores nothing.</summary>
public sealed class AdventureMenuWindow : TutorialBattleMenuWindow
{
    [Serialize] private UIButton2 m_quitButton = null!;
    [Serialize] private UIButton2 m_restartButton = null!;

    private SpaceAdventureState? m_currentState;

    /// <summary>
    /// OnContinue is static and would hold its handlers past a reset of the app, so it is emptied
    /// here.
    /// </summary>
    static AdventureMenuWindow() => App.reset += () => OnContinue = null;

    /// <summary>The flight goes on.</summary>
    public static Action? OnContinue { get; set; }

    public Context? CurrentContext { get; set; }

    protected override void Continue()
    {
        if (m_currentState is { GameState: SpaceAdventureGameState.Paused })
            m_currentState.Unpause();
        OnContinue?.Invoke();
        base.Continue();
    }

    protected override void OnInit()
    {
        base.OnInit();
        m_quitButton.OnAction = () => GiveUp("BattleMenuWindow_GiveUpFlight", () =>
        {
            m_currentState?.EndAdventure(SpaceAdventureEndTrigger.ManualExit);
            Hide();
            GameStateTransitionTask.Start(GameState.Lobby);
            ModalWindowManager.Instance.RemoveAllTasks();
            // Without a state there are no items to pay, but the way to the lobby is taken all the
            // same.
            if (m_currentState is { } flight)
                PaidRewards.Show(flight.CollectedItemsAmount.Values.ToNonStackableWindowRewards(),
                    shownIn: static state => state == GameState.Lobby);
        });
    }

    protected override void OnShow()
    {
        base.OnShow();
        // An empty Id, as in the sample's context, gives null, and the menu then opens without a
        // flight.
        m_currentState = CurrentContext is { Id.Length: > 0 } context
            ? SpaceAdventureStateStorage.Instance?.GetOrCreateState(context.Id) : null;
        m_restartButton.isEnabled = false;
    }

    [Sample]
    private static void Paused(AdventureMenuWindow menu) => menu.CurrentContext = new Context();

    /// <summary>Which adventure is paused.</summary>
    public sealed class Context
    {
        /// <summary>The state's.</summary>
        public string Id { get; set; } = "";
    }
}
