/*
 * Holds the buttons that open something belonging to one event page: a ship skin, a quest set, the
 * story or the prize wheel. Where a window needs the event, the button wraps it in a context that
 * is handed over in the push callback, so the window knows its event from the start.
 */
namespace Game.UI;

/// <summary>Paints the flagship for the event, and back again.</summary>
public sealed class EventActionChangeSkin : EventButtonBase
{
    /// <summary>
    /// Enabled once the player owns at least one of the skin item.
    /// </summary>
    public override bool ButtonEnabledCondition => Me.Inventory.GetCount(HalloweenEventHelper.BlackGhostSkinId) > 0;

    public override void ButtonTriggerEvent() => HalloweenEventHelper.ChangeFlagshipSkin();
}

/// <summary>Opens the event's set of quests.</summary>
public sealed class GenericEventOpenTrialsWindow : EventButtonBase
{
    public override bool ButtonEnabledCondition => GameplayEvent?.HasActivityType(EventActivity.QuestSet) == true;

    public override void ButtonTriggerEvent()
    {
        // A missing event and an event without a quest set are logged as errors, and no window is
        // pushed in either case.
        if (GameplayEvent is not { } e)
            KzLog.Error("Event activity AncientEye not active and now equals null, check tool settings");
        else if (!e.HasCustomQuestSet)
            KzLog.Error("Event has no parameter QuestSetIndex or DailyQuestSetsList set from tool");
        else
            Push<GenericEventQuestsSetWindow>(window => window.SetupContext(new GenericEventQuestsSetWindow.Context(e)));
    }
}

/// <summary>Opens the story of the event.</summary>
public sealed class EventSecondDescriptionButton : EventButtonBase
{
    public override bool ButtonEnabledCondition => GameplayEvent?.HasActivityType(EventActivity.EventHistory) == true;

    public override void ButtonTriggerEvent()
    {
        // Both the event and its stored history are needed. The state is created on first use, and
        // the report is sent after this check, so a press without effect is not counted.
        if (GameplayEvent is not { } e || EventHistoryStateStorage.Instance?.GetOrCreateState(e.ServerId) is not { } state)
            return;

        EventManager.SendNewPlayerAction("events_second_description");
        Push<EventHistoryWindow>(window =>
        {
            window.CurrentContext = new EventHistoryWindow.Context(state.HistoryHandler, e);
            // Closing the story refreshes the notifications, since its reward may have been taken
            // meanwhile.
            window.OnClose = TriggerNotificationUpdate;
        });
    }
}

/// <summary>Opens the event's prize wheel on a page of its own.</summary>
public sealed class EventActionOpenRouletteWindow : EventButtonBase
{
    public override bool ButtonEnabledCondition => true;

    public override void ButtonTriggerEvent()
    {
        EventManager.SendNewPlayerAction("events_event_window");
        // The press is reported even without an event, but the wheel needs one for its event id
        // and roulette config.
        if (GameplayEvent is { } e)
        {
            Push<RouletteEventWindow>(window =>
                window.CurrentContext = new RouletteEventWindow.Context { EventId = e.ServerId, ConfigId = e.RouletteId });
        }
    }
}
