/*
 * Small parts of an event's page that each write one text or wire one button. Construct hands each
 * of them the event through UpdateViewFrom, and the two timers then refresh themselves:
 * EventTimeLeft polls a clock every frame, XmasEventGiftTimer listens to the daily timer while
 * enabled. Both read the stored GameplayEvent on a refresh, so a page filled with another event
 * follows that one.
 */
namespace Game.UI;

public sealed class EventName : EventWindowElement
{
    [Serialize] private UILabel? m_eventName;

    protected override void UpdateViewFrom(GameplayEvent data) => UIHelper.SetTextIfNotNull(m_eventName, data.Name);
}

public sealed class EventDescription : EventWindowElement
{
    [Serialize] private UILabel? m_eventDescription;

    protected override void UpdateViewFrom(GameplayEvent data) => UIHelper.SetTextIfNotNull(m_eventDescription, data.Description);
}

/// <summary>The second text of an event: its story.</summary>
public sealed class EventDescriptionExtra : EventWindowElement
{
    [Serialize] private UILabel? m_eventDescriptionExtra;

    /// <summary>
    /// A missing translation clears the label, so the story of the event shown before cannot
    /// linger.
    /// </summary>
    protected override void UpdateViewFrom(GameplayEvent data) =>
        m_eventDescriptionExtra?.text = data.Description2.FindStringForCurrentLanguage() ?? "";
}

public sealed class EventTimeLeft : EventWindowElement
{
    [Serialize] private UILabel? m_eventTimeLeft;

    private SecondClock m_clock;

    protected override void UpdateViewFrom(GameplayEvent data) => Tick();

    protected override void OnFrame()
    {
        if (m_clock.HasStruck())
            Tick();
    }

    private void Tick()
    {
        // Frames can pass before Construct has stored an event.
        if (GameplayEvent is not { } e)
            return;

        // Hides the whole element, not just the label. UpdateViewFrom calls Tick directly, so a
        // later event that does end shows it again.
        obj.SetActive(!e.IsEndless);
        m_eventTimeLeft.ShowTimeLeft("GameplayEventsWindow_Time_Left", e);
    }
}

/// <summary>Explains the event. One whose description says everything has no rules, and no button.</summary>
public sealed class EventRulesButton : EventWindowElement
{
    [Serialize] private UIButton2? m_openRules;

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        // Rules in a third language alone do not count, because the player could not be shown them
        // in their own language or in English.
        obj.SetActive(data.Rules.ContainsKey(TextStorage.Language) || data.Rules.ContainsKey(Language.English));
        (m_openRules ??= Get<UIButton2>())!.OnAction = OpenRules;
    }

    private void OpenRules()
    {
        EventManager.SendNewPlayerAction("events_rules");
        WindowStack.Create().Push<RulesWindow>(rules =>
        {
            // Read when the window is filled, so a reused page opens the rules of its present
            // event.
            rules.Event = GameplayEvent;
            rules.CurrentMode = RulesWindow.Mode.GameplayEvent;
        });
    }
}

/// <summary>The description of the winter event, and when its next gift opens.</summary>
public sealed class XmasEventGiftTimer : EventWindowElement
{
    [Serialize] private UILabel _descriptionLabel = null!;
    [Serialize] private Color m_timerColor;

    /// <summary>
    /// Writes the description afresh on every tick, since the timer line is appended and would
    /// otherwise pile up. The line is left out when the timer reaches the event's end: with 500
    /// seconds to the end, a timer of 500 is dropped and one of 499 is shown.
    /// </summary>
    public void UpdateState(int seconds)
    {
        if (GameplayEvent is not { } e)
            return;

        _descriptionLabel.text = e.Description.GetStringForCurrentLanguage();

        // On the event's last day all gifts are open.
        if (TimeManager.CurrentTimeGMT0 + seconds >= e.EndUnixTime)
            return;

        string timer = UIHelper.GetColoredText(TimeFormatter.GetTimerString(seconds), m_timerColor);
        _descriptionLabel.text += $"\n{TextStorage.GetText("NewGameplayEventsWindow_NewYearChestTimer", timer)}";
    }

    protected override void UpdateViewFrom(GameplayEvent data) => UpdateState(DailyLogicTimer.SecondsLeftGMT0);

    protected override void OnEnableInternal() => DailyLogicTimer.TickGMT0 += UpdateState;

    protected override void OnDisableInternal() => DailyLogicTimer.TickGMT0 -= UpdateState;
}
