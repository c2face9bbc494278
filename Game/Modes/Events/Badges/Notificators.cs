namespace Game.Modes;

/// <summary>The event is news.</summary>
public sealed class DefaultNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.Any;
    public override bool EnableNotification => GameplayEvents.Instance?.ChangedEvents.Contains(GameplayEvent.ServerId) == true;
}

/// <summary>The event's chest can be opened for free.</summary>
public sealed class EventContainerNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.Container3;
    public override bool EnableNotification => UIHelper.GetEventContainersNotifCount(GameplayEvent) > 0;
}

/// <summary>A reward of the event's quest set can be claimed.</summary>
public sealed class QuestSetNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.QuestSet;
    public override bool EnableNotification => UIHelper.GetEventUnclaimedQuestSetRewardCount(GameplayEvent) > 0;
}

/// <summary>A newcomer's present can be taken.</summary>
public sealed class DailyNewbiesRewardsNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.DailyNewbiesRewards;
    public override bool EnableNotification => PlayerData.WorkingCopy?.DailyNewbiesRewardState.NotificationAvailable == true;
}

/// <summary>The prize wheel can be spun.</summary>
public sealed class RouletteEventSpinAvailableNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.SpinOfFortune;
    public override bool EnableNotification => PlayerData.WorkingCopy?.RouletteStateStorage.NotificationAvailable(GameplayEvent) == true;

    public override bool ActivityIsSupported(EventActivity input) =>
        input is EventActivity.SpinOfFortune or (>= EventActivity.GenericRoulette1 and <= EventActivity.GenericRoulette4);
}

/// <summary>The reward for the event's past can be taken.</summary>
public sealed class EventHistoryViewNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.EventHistory;

    public override bool EnableNotification =>
        Storage?.GetOrCreateState(GameplayEvent.ServerId).HistoryHandler.IsHistoryRewardReceived == false;

    public EventHistoryStateStorage? Storage => EventHistoryStateStorage.Instance;
}

/// <summary>A space adventure can be begun.</summary>
public sealed class SpaceAdventureTriesAvailableNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.SpaceAdventure;
    public override bool EnableNotification => NotificationHasAvailableForStorageActivity(GameplayEvent);
}

/// <summary>A gift of the winter calendar can be opened.</summary>
public sealed class EventXMasChestNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.Xmas2022Chest;
    public override bool EnableNotification => XmasEventActionOpenChest.AnyWaits(GameplayEvent);
}

/// <summary>The event's boss can be fought.</summary>
public sealed class ImmortalBossAttemptsNotificator(GameplayEvent e) : ActivityNotification(e)
{
    public override EventActivity SupportedActivity => EventActivity.GenericImmortalBoss;
    public override bool EnableNotification => NotificationHasAvailableForStorageActivity(GameplayEvent);
}
