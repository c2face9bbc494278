using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Game.Modes;

// What the player is asked to do now: new quests arrive, expired ones leave, and quests open and close by their hours.
public sealed partial class QuestStates
{
    private const int NEVER = -1;

    // When the next waiting quest opens, on the player's own clock.
    private int m_nextUpdateTime = NEVER;

    /// <summary>Brings all progress in line with the configuration, the running events, the time and the player's level.</summary>
    public void UpdateQuests()
    {
        m_nextUpdateTime = NEVER;
        var unclaimed = new UnclaimedRewards();
        bool changed = UpdateQuestDataCache(unclaimed);
        RenewQuests(unclaimed);
        if (GameplayEvents.HasEventsWithActivity(EventActivity.HalloweenBlackGhost))
            Quests.ForEach(quest => GameEventHelper.PrepareQuestToEventActivity(quest.Data, EventActivity.HalloweenBlackGhost));

        for (int i = 0; i < Quests.Count; i++)
            Attempt(Quests[i].Condition, () => RefreshQuest(i, unclaimed));
        foreach (int id in m_idToAchievementData.Keys.Except(Achievements.Select(achievement => achievement.Id)).ToList())
            Achievements.Add(new AchievementState { Id = id });
        foreach (ExtendedQuestData data in m_typeToExtendedQuest.Values)
            RefreshList(data, unclaimed);
        ResetDailyList(unclaimed);
        JoinSets();
        for (int i = 0; i < QuestSets.Count; i++)
            QuestSets[i].Update();
        unclaimed.Send();

        if (changed)
            OnEvent(new EmptyEvent());
    }

    private static bool IsExpired(QuestState record)
    {
        if (record.Data is DailyQuest or TimeLimitedQuest { IsDaily: true }
            && TimeManager.GetDayStartByTime(record.StartTime) != TimeManager.CurrentDayStart)
        {
            return true;
        }

        // The record began on the player's clock, and the quest's times are in GMT.
        DateTime startTime = record.StartTime.AddSeconds(-PlayerData.Current.TimeZone);
        return record.Data is TimeLimitedQuest quest && startTime < DateTime.UnixEpoch.AddSeconds(quest.MinTime);
    }

    private static QuestState Begin(BaseQuest quest, bool isNew)
    {
        ForgetBestDamage(quest.Condition);
        return new QuestState(quest) { IsNew = isNew };
    }

    /// <summary>Whether the event of a list has ended since the list began.</summary>
    private static bool HasRun(ExtendedQuestData data, ExtendedQuestState quest)
    {
        long begun = TimeConverter.ConvertDateTimeToUnixTime(quest.StartTime) - PlayerData.Current.TimeZone;
        return GameplayEvents.GetEvents(data.ActivityDependent, EventTimeState.Past).Exists(e => e.EndUnixTime > begun);
    }

    private void RenewQuests(UnclaimedRewards unclaimed)
    {
        HashSet<int> seen = [.. Quests.Where(quest => !quest.IsNew).Select(quest => quest.QuestId)];
        foreach (QuestState quest in Quests.Where(IsExpired))
            unclaimed.Add(quest.Data, quest.State);
        Quests.RemoveAll(IsExpired);
        HashSet<int> present = [.. Quests.Select(quest => quest.QuestId)];
        int level = PlayerData.Current.Level;
        foreach (BaseQuest quest in m_idToQuestData.Values)
        {
            if (quest.MinLevel <= level && !present.Contains(quest.Id))
                Quests.Add(Begin(quest, isNew: !seen.Contains(quest.Id)));
        }
    }

    private void RefreshQuest(int position, UnclaimedRewards unclaimed)
    {
        QuestState record = Quests[position];
        if (record.Data is not { } quest)
            return;

        if (record.State is State.Active or State.Completed && !quest.IsAvailable)
        {
            unclaimed.Add(quest, record.State);
            Quests[position] = record = Begin(quest, record.IsNew);
        }

        if (CountsRetrospectively(quest))
            record.CurrentCount = quest.Condition!.CheckConditionRetrospectively();
        if (record.State != State.Waiting)
            return;

        if (!quest.IsAvailable)
        {
            if (quest.GetSecondsTillActive() is >= 0 and var seconds)
                Schedule(TimeManager.CurrentTime + Math.Max(seconds, 1));
            return;
        }

        record.State = State.Active;
        if (record.OnEvent(new EmptyEvent()))
            Listeners.Tell(OnCompleted);
    }

    private void Schedule(int time) => m_nextUpdateTime = m_nextUpdateTime == NEVER ? time : Math.Min(m_nextUpdateTime, time);

    /// <summary>
    /// A list that belongs to an event begins anew until the event runs, but for the day on which its free reward was claimed.
    /// </summary>
    private void RefreshList(ExtendedQuestData data, UnclaimedRewards unclaimed)
    {
        ExtendedQuestStorageState? list = FindList(data.Type);
        if (list == null)
            ExtendedQuests.Add(list = new ExtendedQuestStorageState(data));
        else if (data.ActivityDependent != EventActivity.Any && !GameplayEvents.HasEventsWithActivity(data.ActivityDependent))
        {
            foreach (ExtendedQuestState quest in list.Quests.Where(quest => HasRun(data, quest)))
                unclaimed.Add(quest.Data, quest.State);
            list.Quests = [];
        }

        list.AddMissing(data);
        foreach (ExtendedQuestState quest in list.Quests)
            quest.Open();
    }

    private void ResetDailyList(UnclaimedRewards unclaimed)
    {
        DateTime today = TimeManager.CurrentDateTime.Date;
        foreach (ExtendedQuestState quest in FindList(QuestType.DailyQuests)?.Quests ?? [])
        {
            if (quest.StartTime.Date >= today)
                continue;

            unclaimed.Add(quest.Data, quest.State);
            if (quest is { State: State.Completed, Data.ActivityPoints: var points })
            {
                // When the game starts, the day and the week of that work have yet to be closed. Later it counts for the new ones, like a
                // late claim.
                PlayerData.Current.QuestsDailyActivityState.ActivityPoints += points;
                PlayerData.Current.QuestsWeeklyActivityState.ActivityPoints += points;
            }

            quest.Reset();
        }
    }

    /// <summary>Begins the sets of the battle pass, of events and of the campaign.</summary>
    private void JoinSets()
    {
        HashSet<int> wanted =
        [
            PlayerData.Current.Battlepass.QuestSetId,
            .. GameplayEvents.GetEvents(EventTimeState.Now).Select(e => e.QuestSetIndex),
            .. GameplayEvents.Events.SelectMany(e => e.DailyQuestSetsList),
        ];
        foreach (int id in m_idToQuestSetData.Keys.Where(wanted.Contains).Concat(m_idToCampaignQuestSetData.Keys))
        {
            if (FindSet(id) == null)
                QuestSets.Add(new QuestsSetState { SetId = id });
        }
    }
}
