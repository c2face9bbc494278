/*
 * Announces one event, chosen by the context that the opener sets before the window is shown.
 * Showing resolves the id to an event and picks the picture, filling writes the time left, and the
 * view is recorded once the window is up. A clock then refreshes the time and closes the window
 * when the event is past. The player leaves either to the event's page by way of the lobby or by
 * dismissal, and both ways honour the checkbox.
 */
namespace Game.UI;

/// <summary>Announces an event with its picture, and leads to it.</summary>
public class GenericEventNotificationWindow : Window
{
    [Serialize] private UIButton2? m_goToEventButton;
    [Serialize] private UICheckbox m_dontAskAgainCheckbox = null!;
    [Serialize] private UILabel m_eventTimeLeft = null!;
    [Serialize] private UITexture m_texture = null!;

    private int m_eventId = -1;
    private SecondClock m_clock;

    public Context? CurrentContext { get; set; }

    protected GameplayEvent? m_gameplayEvent { get; private set; }

    private static GameplayEventNotificationStorage Views => PlayerData.Current.EventNotificationStorage;

    public void MarkAsViewed()
    {
        // A context without settings leaves the storage untouched, here and in MarkAsDisabled.
        if (CurrentContext?.NotificationSettings is not null)
            Views.MarkAsViewed(m_eventId);
    }

    public void MarkAsDisabled()
    {
        if (CurrentContext?.NotificationSettings is not null)
            Views.MarkAsDisabled(m_eventId);
    }

    /// <summary>The server names the window. One that only developers know counts as unknown.</summary>
    public virtual void OpenDestinationWindow()
    {
        // The name must resolve to a window type whose own name does not end in CheatWindow.
        // Missing settings or a failed lookup also end here, with nothing pushed.
        if (CurrentContext?.NotificationSettings is not { DestinationWindow: var name }
            || UICore.FindWindowType(name) is not { } type || type.Name.EndsWith("CheatWindow", StringComparison.Ordinal))
            return;

        // The page may be open with another event, to which the player comes back.
        int eventId = m_eventId;
        // The callback captures the local copy of the id, so showing this window again for another
        // event cannot change what the page receives.
        WindowStack.Create().Push(new WindowTask(type, window =>
        {
            if (window is INotificationDestinationSource source)
                source.CurrentContext = source.CreateProcessNotificationContext(eventId);
        }));
    }

    protected static void Prepare(GenericEventNotificationWindow window)
    {
        // The sample event has to run before its ServerId can go into the context, which OnShow
        // later resolves back to the event.
        SampleEvents.BindTo(window);
        GameplayEvent e = SampleEvents.Run(EventActivity.Arena);
        window.CurrentContext = new Context { EventID = e.ServerId, NotificationSettings = EventNotificationSettings.DefaultConfig };
    }

    protected override void OnInit()
    {
        // A layout may lack this button, and the assignment is then skipped.
        m_goToEventButton?.OnAction = GoToEvent;
        BindInputEvent(InputEvent.ButtonBack, Dismiss);
        OnBackgroundClick(Dismiss);
    }

    protected override void OnShow()
    {
        // Without a context the id is -1. The id is set first because the event, and then its
        // picture, are looked up from it.
        m_eventId = CurrentContext?.EventID ?? -1;
        m_gameplayEvent = GameplayEvents.GetEvent(m_eventId);
        // The default picture serves three cases: no event, an event without a path, and a path
        // whose texture does not exist.
        if (m_gameplayEvent?.GetBackgroundPath() is { } path && UITexture.IsTextureExist(path))
            m_texture.textureName = path;
        else
            m_texture.textureName = GameplayEvent.GetDefaultBackgroundPath();

        // The last tick was about another event.
        m_dontAskAgainCheckbox.setChecked(false, tween: false);
    }

    protected override void OnFill() => UpdateTimer();

    protected override void OnAfterShow() => MarkAsViewed();

    protected override void OnWindowUpdate()
    {
        if (!m_clock.HasStruck())
            return;

        UpdateTimer();
        // With no event the state is null, which differs from Past, so this check does not close
        // the window.
        if (m_gameplayEvent?.GetState(GameplayEvents.CurrentUnixTime) == EventTimeState.Past)
            Hide();
    }

    [Sample]
    private static void Typical(GenericEventNotificationWindow window) => Prepare(window);

    private void UpdateTimer()
    {
        if (m_gameplayEvent is { } e)
            m_eventTimeLeft.ShowTimeLeft("GenericEventNotificationWindow_Active", e);
    }

    private void GoToEvent()
    {
        if (m_dontAskAgainCheckbox.isChecked)
            MarkAsDisabled();
        // OpenDestinationWindow is passed as a callback and reads CurrentContext and m_eventId
        // when it runs, so clearing them on hiding could lose the destination.
        GameStateTransitionTask.Start(GameState.Lobby, OpenDestinationWindow);
        EventManager.SendGenericEventNotificationWindowProcess(m_eventId, m_dontAskAgainCheckbox.isChecked);
        Hide();
        ModalWindowManager.Instance.RemoveAllTasks();
    }

    private void Dismiss()
    {
        if (m_dontAskAgainCheckbox.isChecked)
            MarkAsDisabled();
        Hide();
    }

    /// <summary>Which event it is about.</summary>
    public sealed class Context
    {
        public EventNotificationSettings? NotificationSettings { get; set; }
        public int EventID { get; set; }
    }
}
