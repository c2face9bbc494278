/*
 * Works out when reminders are due and hands them to the device. The public methods check the
 * player's switch, look up the text for the trigger and turn game state into a delay or a date.
 * Private helpers fill in the texts, and the overloads of PushScheduledNotification unfold repeats
 * and timers into single dates. These paths meet in the overload that takes one date, which drops
 * past times and passes the rest to m_systemUtils. Nothing here cancels earlier reminders, so
 * calling a method twice schedules its reminders twice.
 */
using System.Globalization;

namespace Game.Services;

// When each reminder is due. The device's own clock decides, so the server's times enter only as differences.
public sealed partial class NotificationsCore
{
    private const int MOST_REPEATS = 9, SECONDS_PER_MINUTE = 60, SECONDS_PER_HOUR = 3600, DAILY_REWARD_HOUR = 10;
    private const string SPACE_LOOT_TIMER = "SpaceLootCapacity";

    private static DateTime Now => DateTime.Now;

    private static PlayerData Me => PlayerData.Current;

    public void PushChestNotifications()
    {
        PushChestNotification(NotificationTrigger.FreeChest, ContainerPosition.Left);
        PushChestNotification(NotificationTrigger.FreePremiumChest, ContainerPosition.Right);
        PushChestNotification(NotificationTrigger.FreeSkinContainer, ContainerPosition.Skin);
    }

    public void PushArenaNotifications()
    {
        if (!IsOn(NotificationTrigger.ArenaStart) || ArenaStateObserverTask.ArenaInfo is not { } arena)
            return;

        // SecondsUntil turns past times into 0, so an end of 0 means there is nothing left to
        // announce.
        int end = SecondsUntil(arena.EndTime), pick = SecondsUntil(arena.PickEndTime);
        if (end == 0)
            return;

        PushEntry(NotificationTrigger.ArenaStart, end);
        // The end of the pick borrows the text and tag of PickStart but goes out under the
        // identifier of ArenaStart, and only the switch of ArenaStart is asked. A pick that ends
        // with the arena or after it gets no reminder.
        if (pick > 0 && pick < end && NotificationPushData.GetItem(NotificationTrigger.PickStart) is { } entry)
            PushScheduledNotification(NotificationTrigger.ArenaStart, TitleOf(entry), TextOf(entry), Now.AddSeconds(pick),
                $"{NotificationTrigger.PickStart}");
    }

    public void PushSkillPointsNotification()
    {
        CyclicResourceRegen points = CyclicResourceRegen.ModuleUpgradePointRegen;
        if (IsOn(NotificationTrigger.AllSkillPointsAvaliable) &&
            NotificationPushData.GetItem(NotificationTrigger.AllSkillPointsAvaliable) is { } entry)
            PushOnCyclicResourceRegenComplete(NotificationTrigger.AllSkillPointsAvaliable, entry, points);
    }

    public void PushStaminaQuestNotification()
    {
        if (!IsOn(NotificationTrigger.StaminaQuestAvaliable))
            return;

        foreach (DailyQuest quest in Me.Quests.Quests.Where(quest => quest.IsStaminaQuest).Select(quest => quest.Data).OfType<DailyQuest>())
        {
            // Several limits give several reminders, which share one identifier and one tag.
            foreach (DailyTimeLimit limit in quest.TimeLimits)
                PushEntry(NotificationTrigger.StaminaQuestAvaliable, limit.SecondsTillValidLimit(TimeManager.CurrentTimeSeconds));
        }
    }

    public void PushDailyRewardNotification()
    {
        const NotificationTrigger TRIGGER = NotificationTrigger.DailyReward;
        if (!IsOn(TRIGGER) || NotificationPushData.GetItem(TRIGGER) is not { } entry)
            return;

        // Ten o'clock today, or tomorrow if that hour has passed or today's reward is already
        // claimed. At 09:00 with the reward claimed, the first reminder is due tomorrow at 10:00.
        DateTime first = TimeManager.CurrentDateTime.Date.AddHours(DAILY_REWARD_HOUR);
        bool isClaimed = !DailyRewardGridState.Instance.CanClaim() && TimeManager.DayStartSeconds < TimeManager.CurrentTimeSeconds;
        if (Now > first || isClaimed)
            first = first.AddDays(1);
        // Repeats daily until the entry expires. With Expires at 3, on a Monday at 09:00 and
        // nothing claimed, it is due on Monday, Tuesday and Wednesday at 10:00; Thursday at 10:00
        // lies behind the limit.
        PushScheduledNotification(
            TRIGGER, TitleOf(entry), TextOf(entry), first, $"{TRIGGER}", DailyTimeLimit.SECONDS_IN_DAY, Now.AddDays(entry.Expires));
    }

    public void PushTitanNotifications()
    {
        if (!IsOn(NotificationTrigger.TitanStart) || TitanStateObserverTask.TitanInfo is not { } titan)
            return;

        // An active titan that still lives needs no announcement; once it is dead, the next season
        // can be announced.
        bool isFighting = titan is { State: ServiceState.Active, TitanDescription.IsDead: false };
        int seconds = SecondsUntil(titan.NextSeasonStartTime);
        if (!isFighting && seconds > 0)
            PushEntry(NotificationTrigger.TitanStart, seconds);
    }

    public void PushGameplayEventNotifications()
    {
        if (!GameplayEvents.IsInit || !GameplayEvents.IsValid || !GameplayEvents.PushNotificationEnabled)
            return;

        // Only the event that starts soonest is announced. MinBy gives null when none is left,
        // which the check below relies on.
        GameplayEvent? next = GameplayEvents.GetEvents(EventTimeState.Future)
            .Where(e => IsAnnounced(e) && !e.HasActivityType(EventActivity.HideInEventWindow)).MinBy(e => e.StartUnixTime);
        if (next != null && IsOn(NotificationTrigger.GameplayEventStart))
            PushGameplayEventNotification(next, next.StartUnixTime - TimeManager.CurrentTimeGMT0, NotificationTrigger.GameplayEventStart);

        GameplayEvent? ending = GameplayEvents.GetEvents(EventTimeState.Now).Where(IsAnnounced).MinBy(e => e.EndUnixTime);
        // The notice is set in minutes. With 30 of them, an event that ends in 5000 seconds is
        // announced in 3200; one that ends in 1500 gives -300, and PushGameplayEventNotification
        // drops it.
        long notice = GameplayEvents.PushBeforeEventEndMin * SECONDS_PER_MINUTE;
        if (ending != null && IsOn(NotificationTrigger.GameplayEventEnd))
            PushGameplayEventNotification(ending, ending.EndUnixTime - TimeManager.CurrentTimeGMT0 - notice,
                NotificationTrigger.GameplayEventEnd);
    }

    public void PushFactoryNotifications()
    {
        const NotificationTrigger TRIGGER = NotificationTrigger.FactoryComplete;
        if (!IsOn(TRIGGER) || NotificationPushData.GetItem(TRIGGER) is not { } entry)
            return;

        foreach (HeroUpgrade.Type type in HeroUpgrade.Types)
        {
            for (int i = 0; i < HeroUpgrade.GetUpgradeSlots(type).Count; i++)
            {
                HeroUpgrade.SlotInfo slot = HeroUpgrade.GetSlotInfo(type, i);
                if (slot.State != HeroUpgrade.State.InProgress || Me.HeroCollection.TryGet(slot.HeroId) is not { } ship)
                    continue;

                // Levels count from 1 to the maximum, so there is one step fewer than levels; at
                // least 1 keeps the division below from failing. A level of 5 with a MaxLevel of
                // 11 gives 100 * 5 / 10 = 50 percent.
                int steps = Math.Max(HeroUpgrade.GetUpgradeData(type).MaxLevel - 1, 1);
                string percent = (100 * HeroUpgrade.GetUpgradeLevel(type, ship) / steps).ToString(CultureInfo.InvariantCulture);
                string Complete(string text) => text.Replace("{name}", ship.Name).Replace("{percent}", percent);
                PushScheduledNotification(
                    TRIGGER, Complete(TitleOf(entry)), Complete(TextOf(entry)), Now + HeroUpgrade.GetTimeToEnd(slot),
                    $"{TRIGGER}{(int)type + i}");
            }
        }
    }

    public void PushClanWarNotification()
    {
        if (!VersionedCacheBase<GeneralData>.Instance.CachedDataReady
            || ClanWarStateObserverTask.ClanWarInfo is not { IsSkipping: false, IsClanAtWar: true } war)
            return;

        // The time until the war changes its state, so the triggers below name the phase that
        // begins then, not the one that is running.
        int left = SecondsUntil(war.ChangeTime);
        if (war.State == EClanWarState.Preparing)
            PushIfOn(NotificationTrigger.ClanWarBattleStarted, left);
        if (war.State != EClanWarState.Battle)
            return;

        PushIfOn(NotificationTrigger.ClanWarPreparingStarted, left);
        // With 5000 seconds left the reminder comes in 1400. With an hour or less left its moment
        // has passed, and none is sent.
        if (left > SECONDS_PER_HOUR)
            PushIfOn(NotificationTrigger.ClanWarBattleOneHourLeft, left - SECONDS_PER_HOUR);
    }

    /// <summary>One reminder for each text; a number in braces at the start of its title says after how many days.</summary>
    public void PushPlayerActivityNotifications()
    {
        const NotificationTrigger TRIGGER = NotificationTrigger.PlayerNotActiveForDays;
        if (!IsOn(TRIGGER) || NotificationPushData.GetItems(TRIGGER) is not { } entries)
            return;

        for (int i = 0; i < entries.Count; i++)
        {
            (int days, string title) = ReadDays(TitleOf(entries[i]));
            // The index in the tag tells the texts apart, since they share one trigger and so one
            // identifier.
            PushScheduledNotification(TRIGGER, title, TextOf(entries[i]), Now.AddDays(days), $"{TRIGGER}{i}");
        }
    }

    public void PushGoldSubscriptionNotification()
    {
        const NotificationTrigger TRIGGER = NotificationTrigger.GoldSubscription;
        SubscriptionState? gold = Me.Subscriptions.List.Find(state => state.Items.Exists(pack => pack.Id == CurrencyStorage.Const.GoldId));
        // A missing subscription makes the comparison with null false. Otherwise one reminder is
        // due at the coming midnight of the device, as long as more than one day is left.
        if (IsOn(TRIGGER) && gold?.DaysLeft > 1 && NotificationPushData.GetItem(TRIGGER) is { } entry)
            PushScheduledNotification(TRIGGER, TitleOf(entry), TextOf(entry), Now.Date.AddDays(1), $"{TRIGGER}");
    }

    public void PushSpaceLootIsEmptyNotification()
    {
        // Due when the running timer ends; a missing or completed timer gives no reminder.
        if (IsOn(NotificationTrigger.SpaceLootIsFull) && TimersInfo.GetTimer(SPACE_LOOT_TIMER) is { Completed: false } timer)
            PushEntry(NotificationTrigger.SpaceLootIsFull, timer.TimeLeft);
    }

    private static bool IsOn(NotificationTrigger trigger) => LocalSettings.Instance.IsNotificationEnabled(trigger);

    private static bool IsAnnounced(GameplayEvent e) => e is { Enabled: true, IsValid: true, PushNotificationEnabled: true };

    private static int SecondsUntil(int serverTime) => Math.Max(serverTime - TimeManager.CurrentTimeGMT0, 0);

    private static string TitleOf(PushNotificationData entry) => entry.Title.GetStringForCurrentLanguage();

    private static string TextOf(PushNotificationData entry) => entry.GetMessage().GetStringForCurrentLanguage();

    private static (int Days, string Title) ReadDays(string title)
    {
        // "{3}Come back" gives 3 days and "Come back". Without a pair of braces it is 1 day and
        // the whole title; "{x}Hi" gives 0 days and "Hi". Text before the brace is lost.
        int start = title.IndexOf('{');
        int end = start < 0 ? -1 : title.IndexOf('}', start);
        if (end < 0)
            return (1, title);
        return (int.TryParse(title.AsSpan((start + 1)..end), CultureInfo.InvariantCulture, out int days) ? days : 0, title[(end + 1)..]);
    }

    private void PushIfOn(NotificationTrigger trigger, int seconds)
    {
        if (IsOn(trigger))
            PushEntry(trigger, seconds);
    }

    /// <summary>
    /// Doesn't ask whether the trigger is switched on, so callers must do that first. A trigger
    /// without an entry is passed over silently.
    /// </summary>
    private void PushEntry(NotificationTrigger trigger, int seconds)
    {
        if (NotificationPushData.GetItem(trigger) is { } entry)
            PushScheduledNotification(trigger, TitleOf(entry), TextOf(entry), Now.AddSeconds(seconds), $"{trigger}");
    }

    private void PushChestNotification(NotificationTrigger trigger, ContainerPosition position)
    {
        if (!IsOn(trigger) || NotificationPushData.GetItem(trigger) is not { } entry)
            return;

        // The chest's own timer sets the date, and its interval the repeats, up to the day the
        // entry expires. Without a timer there is only a warning in the log.
        string timerId = Containers.GetTimerId(position);
        if (TimersInfo.TimerExists(timerId))
            PushScheduledNotification(trigger, TitleOf(entry), TextOf(entry), timerId, $"{trigger}", Now.AddDays(entry.Expires));
        else
            KzLog.Warning($"PushChestNotification:push {entry}, push.Active {entry.Active}, timer {timerId} exists {false}");
    }

    private void PushOnCyclicResourceRegenComplete(
        NotificationTrigger trigger, PushNotificationData entry, CyclicResourceRegen regeneration)
    {
        // A full resource has nothing left to wait for.
        if (!regeneration.IsFull)
            PushScheduledNotification(trigger, TitleOf(entry), TextOf(entry), Now.AddSeconds(regeneration.SecondLeftTillFullRegen),
                $"{trigger}");
    }

    private void PushGameplayEventNotification(GameplayEvent? e, long seconds, NotificationTrigger trigger)
    {
        if (e is not { Enabled: true, IsValid: true } || seconds <= 0 || NotificationPushData.GetItem(trigger) is not { } entry)
            return;

        try
        {
            // The lookup of the name lies inside the try as well, because the damage may be in the
            // event's texts.
            string name = e.Name.GetStringForCurrentLanguage();
            PushScheduledNotification(trigger, TitleOf(entry).Replace("{name}", name), TextOf(entry).Replace("{name}", name),
                Now.AddSeconds(seconds), $"{trigger}");
        }
        catch (Exception error)
        {
            // Events are written by hand while the game runs. One that is damaged must not cost the player his other reminders.
            KzLog.Warning($"No reminder of the event {e.ServerId}: {error.Message}");
        }
    }

    private void PushScheduledNotification(NotificationTrigger trigger, string title, string message, DateTime fireTime, string tag)
    {
        // The last gate for reminders from this class: a past date is logged and dropped, and
        // without m_systemUtils nothing happens.
        if (fireTime < Now)
            KzLog.Warning($"Push with title {title} was scheduled into the past ({fireTime}) ");
        else
            m_systemUtils?.ScheduleLocalNotification((int)trigger, title, message, fireTime, tag);
    }

    /// <summary>Repeats until <paramref name="last"/>, but a few times at most: the device may hold only so many.</summary>
    private void PushScheduledNotification(
        NotificationTrigger trigger, string title, string message, DateTime first, string tag, int intervalSeconds, DateTime last)
    {
        // An interval of 0 would put all repeats on the same moment, so it counts as a single
        // reminder.
        int count = intervalSeconds < 1 ? 1 : MOST_REPEATS;
        // The limit itself is excluded. Every 4 hours from 12:00 until 12:00 the next day gives
        // six reminders, the last at 08:00. A first date at or behind the limit gives none.
        for (int i = 0; i < count && first.AddSeconds((double)i * intervalSeconds) is var time && time < last; i++)
            PushScheduledNotification(trigger, title, message, time, tag);
    }

    /// <summary>Repeats with a cyclic timer; any other is complete only once.</summary>
    private void PushScheduledNotification(
        NotificationTrigger trigger, string title, string message, string timerId, string tag, DateTime last)
    {
        // No timer means a cycle of 0, which the overload above takes as a single reminder.
        int cycle = TimersInfo.GetTimer(timerId) is null ? 0 : (int)TimersInfo.TimerInterval(timerId);
        PushScheduledNotification(trigger, title, message, TimersInfo.TimerActivationTime(timerId), tag, cycle, last);
    }
}
