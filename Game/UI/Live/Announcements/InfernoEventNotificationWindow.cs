/*
 * Announces the inferno event and keeps in the player's saved state when it was shown and whether
 * the player has been notified. Postponing sets the notified flag if the box is ticked, while
 * going to the event sets it regardless and opens the events page from the lobby.
 */
namespace Game.UI;

/// <summary>Announces the inferno event.</summary>
public sealed class InfernoEventNotificationWindow : Window
{
    [Serialize] private UIButton2 m_goToEventButton = null!, m_laterButton = null!;
    [Serialize] private UICheckbox m_dontAskAgainCheckbox = null!;

    private static InfernoEventState State => PlayerData.Current.InfernoEvent;

    protected override void OnInit()
    {
        m_goToEventButton.OnAction = GoToEvent;
        m_laterButton.OnAction = () =>
        {
            // Or-assignment keeps a flag that is already true, even if the box is now empty.
            State.PlayerNotified |= m_dontAskAgainCheckbox.isChecked;
            Hide();
        };
        BindInputEvent(InputEvent.ButtonBack, m_laterButton);
    }

    // The last tick was about an event that is over.
    protected override void OnShow() => m_dontAskAgainCheckbox.setChecked(false, tween: false);

    // The template has every text.
    protected override void OnFill() { }

    protected override void OnAfterShow() => State.NotificationShowedTs = TimeManager.CurrentTime;

    private void GoToEvent()
    {
        State.PlayerNotified = true;
        // The id is looked up at the press, before the transition starts, and is -1 if no inferno
        // event is active.
        var context = new NewGameplayEventsWindow.Context
        {
            EventId = GameplayEvents.GetActiveEvents(EventActivity.Inferno).FirstOrDefault()?.ServerId ?? -1,
        };
        GameStateTransitionTask.Start(GameState.Lobby, () => WindowStack.Create().Push<NewGameplayEventsWindow>(
            window =>
            {
                window.CurrentContext = context;
                window.EventActivityType = EventActivity.Any;
            }));
        Hide();
        ModalWindowManager.Instance.RemoveAllTasks();
    }
}
