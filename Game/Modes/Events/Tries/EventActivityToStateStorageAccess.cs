namespace Game.Modes;

/// <summary>Which storage counts the tries of which activity. The start of the game fills it.</summary>
public static class EventActivityToStateStorageAccess
{
    // In the order of registration, which the answers keep.
    private static readonly List<(EventActivity Activity, IStateStorageTryAccess Storage)> s_eventToStorage = [];

    /// <summary>Takes the place of the activity's former storage.</summary>
    public static void RegisterStorage(EventActivity activity, IStateStorageTryAccess tryAccess)
    {
        s_eventToStorage.RemoveAll(entry => entry.Activity == activity);
        s_eventToStorage.Add((activity, tryAccess));
    }

    /// <summary>
    /// The storages of all activities that the event serves and names a configuration for. Each then holds a state of it.
    /// </summary>
    public static List<IStateStorageTryAccess> GetStorageForEvent(GameplayEvent e)
    {
        var storages = new List<IStateStorageTryAccess>();
        foreach (
            (EventActivity activity, IStateStorageTryAccess storage) in s_eventToStorage.Where(entry => e.IsForActivity(entry.Activity)))
        {
            int configId = e.GetConfigIdForActivity(activity);
            if (configId == -1)
            {
                KzLog.Error($"Can't find config id for {activity} in event {e.ServerId}");
                continue;
            }

            storage.GetState(e.ServerId, configId);
            storages.Add(storage);
        }

        return storages;
    }

    /// <summary>The state of one activity of an event, which may serve others too. Null for an activity without tries.</summary>
    public static IStateTryAccess? GetState(GameplayEvent e, EventActivity activity)
    {
        int configId = e.GetConfigIdForActivity(activity);
        return configId == -1 ? null : s_eventToStorage.Find(entry => entry.Activity == activity).Storage?.GetState(e.ServerId, configId);
    }
}
