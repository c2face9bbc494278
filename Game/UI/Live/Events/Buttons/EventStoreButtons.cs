/*
 * Opens shops from event pages. Two shared helpers report the press and push either the store
 * window or the general store window, with the chosen store state set in the push callback. The
 * concrete buttons supply the state, the look and the condition; the skin container button stands
 * apart, as it changes the game state instead of pushing a window.
 */
namespace Game.UI;

/// <summary>Opens a shop from an event's page.</summary>
public abstract class EventStoreButton : EventButtonBase
{
    /// <summary>
    /// The default action name serves the buttons that open the event store; a caller with another
    /// report passes its own.
    /// </summary>
    protected static void OpenStore(StoreState store, string action = "events_event_store")
    {
        EventManager.SendNewPlayerAction(action);
        Push<StoreWindow>(window => window.StoreState = store);
    }

    protected static void OpenGeneralStore(StoreState store, string action)
    {
        EventManager.SendNewPlayerAction(action);
        Push<GeneralStoreWindow>(window => window.StoreState = store);
    }
}

/// <summary>The event shop, while the event's goods can be spent there.</summary>
public sealed class EventActionOpenEventStore : EventStoreButton
{
    public override string LabelTextKey => "StoreWindow_Title_evt";
    public override string ButtonSpriteName => "black_market_button";

    /// <summary>
    /// The event must be one of the two drop types, and its data must also mark the drops as
    /// belonging to the event store. Data of another kind, or none, disables the button.
    /// </summary>
    public override bool ButtonEnabledCondition =>
        GameplayEvent is { Type: EventType.ItemsDrop or EventType.ContainerItemDrop } e
            && e.GetData(EventActivity.Any) is ItemDropEvent { IsEventStore: true };

    public override void ButtonTriggerEvent() => OpenStore(Me.EventStoreState);
}

/// <summary>
/// Opens the same store as the button above, but without asking what the event drops.
/// </summary>
public sealed class EventActionButtonOpenContainerStore : EventStoreButton
{
    public override bool ButtonEnabledCondition => true;

    public override void ButtonTriggerEvent() => OpenStore(Me.EventStoreState);
}

/// <summary>The shop for paint flakes.</summary>
public sealed class EventActionOpenSkinPartsStore : EventStoreButton
{
    public override string LabelTextKey => "StoreWindow_Title_sp";
    public override string ButtonSpriteName => "button_slide4";
    public override bool ButtonEnabledCondition => true;

    public override void ButtonTriggerEvent() => OpenGeneralStore(Me.SkinPartStoreState, "events_skin_store");
}

/// <summary>
/// Enabled for item drops marked for the skin part store. Container drops do not count here, unlike
/// for the event store.
/// </summary>
public sealed class EventActionOpenSkinContainerStore : EventButtonBase
{
    public override bool ButtonEnabledCondition =>
        GameplayEvent is { Type: EventType.ItemsDrop } e && e.GetData(EventActivity.Any) is ItemDropEvent { IsSkinPartStore: true };

    public override void ButtonTriggerEvent()
    {
        EventManager.SendNewPlayerAction("skin_container_selected");
        GameStateTransitionTask.Start(GameState.SkinContainers);
    }
}

public class HalloweenEventActionOpenStore : EventStoreButton
{
    public override string LabelTextKey => "ClanWindow_Exchange";
    public override string ButtonSpriteName => "halloween_shop_button";
    public override bool ButtonEnabledCondition => true;

    public override void ButtonTriggerEvent() => OpenGeneralStore(Me.MainStoreState, "events_main_store");
}

/// <summary>
/// Takes its label, sprite, condition and action unchanged from the Halloween button, so a change
/// there shows here too.
/// </summary>
public sealed class InfernoEventActionOpenStore : HalloweenEventActionOpenStore;

/// <summary>The travelling shop, for as long as it stays.</summary>
public sealed class XmasEventActionOpenShop : EventStoreButton
{
    public override bool ButtonEnabledCondition => GameplayEvent?.HasActivityType(EventActivity.LifetimeEventShop) == true && IsStoreOpen;

    /// <summary>
    /// The time is read once, so both limits are tested against the same moment. The start is
    /// included and the end is not: a store from 100 to 200 is open at 199 and closed at 200. A
    /// missing config or one without a time limit counts as closed.
    /// </summary>
    private static bool IsStoreOpen => Me.DynamicEventStoreState.Config is { TimeLimited: true } store
        && TimeManager.CurrentTimeGMT0 is var now && store.StartUnixTime <= now && now < store.EndUnixTime;

    /// <summary>
    /// The condition is tested again at the press, because the shop may have ended while the page
    /// was open; the main store then opens instead.
    /// </summary>
    public override void ButtonTriggerEvent() =>
        OpenGeneralStore(ButtonEnabledCondition ? Me.DynamicEventStoreState : Me.MainStoreState, "events_event_store");
}
