namespace Game.Modes;

/// <summary>The quest set of the day, for events that list several.</summary>
public static class DailyQuestSet
{
    /// <summary>Stands for no set yet.</summary>
    public const int NONE = -1;

    /// <summary>The set that follows <paramref name="current"/>; the one of that day, where the list has lost it.</summary>
    public static int GetNext(IReadOnlyList<int> sets, int current, int day)
    {
        int index = sets.ToList().IndexOf(current);
        if (index >= 0 || current == NONE)
            return sets[(index + 1) % sets.Count];
        return sets[(day % sets.Count + sets.Count) % sets.Count];
    }

    /// <summary>Moves on to the next set of the running event, and begins it anew.</summary>
    /// <returns>The set in force; <paramref name="current"/> where no event runs, or its list is missing.</returns>
    public static int Advance(EventActivity activity, int current, int firstDay)
    {
        if (GameplayEvents.GetActiveEvents(activity) is not [var e, ..])
            return current;

        if (e.DailyQuestSetsList.Count == 0)
        {
            KzLog.Error("Event has no parameter DailyQuestSetsList set from tool");
            return current;
        }

        int day = (TimeManager.CurrentDateTimeGMT0 - DateTime.UnixEpoch.AddSeconds(e.StartUnixTime).Date).Days;
        return GetNext(e.DailyQuestSetsList, current, Math.Max(day, firstDay));
    }

    public static QuestsSetState? GetQuestStateById(int id) => QuestStates.Instance?.QuestSets.Find(set => set.SetId == id);

    public static void Reset(int id)
    {
        if (GetQuestStateById(id) is { QuestsChainStates.Count: > 0 } set)
            set.Reset();
    }
}
