namespace Game.Modes;

/// <summary>The trackers of each storage. One counts one kind of gain or deed for one board of a running event.</summary>
public static class EventValueTracker
{
    private static readonly Dictionary<IEventValueStorage, Dictionary<string, TrackerBase>> s_registeredStorages = [];

    public enum ValueType { Daily = 0, Global = 1, QuestSet = 2 }

    /// <summary>What sums up the gains of trackers. Storages are told apart as objects, so never make one a record.</summary>
    public interface IEventValueStorage
    {
        ValueType ValueType { get; }
    }

    /// <summary>A storage that takes another's place empties the whole registry, since the player's record has been replaced.</summary>
    public static bool RegisterStorage(IEventValueStorage storage)
    {
        List<IEventValueStorage> former = [.. s_registeredStorages.Keys];
        if (former.Exists(other => other.ValueType == storage.ValueType))
        {
            former.ForEach(ClearTrackers);
            s_registeredStorages.Clear();
        }

        s_registeredStorages[storage] = [];
        return true;
    }

    /// <summary>The storage's tracker of that id, without listeners; null for an action that nothing can count.</summary>
    public static TrackerBase? GetOrCreateTracker(IEventValueStorage storage, int eventId, string id, ValueTrackerSettings input)
    {
        if (!s_registeredStorages.ContainsKey(storage))
        {
            bool isRegistered = RegisterStorage(storage);
            EventManager.SendGameError(
                "GetOrCreateTracker error",
                $"Can't get event value storage for {storage.ValueType}, trying to register storage instead, result:{isRegistered}");
        }

        Dictionary<string, TrackerBase> trackers = s_registeredStorages[storage];
        if (trackers.TryGetValue(id, out TrackerBase? known))
        {
            known.ResetChangeValueAction();
            return known;
        }

        TrackerBase? tracker = Create(eventId, input);
        if (tracker == null)
            KzLog.Error($"Can't handle tracker for {input.actionType}, it's not implemented");
        else
            trackers.Add(id, tracker);
        return tracker;
    }

    public static void RemoveTracker(IEventValueStorage storage, string id)
    {
        if (s_registeredStorages.GetValueOrDefault(storage)?.Remove(id, out TrackerBase? tracker) == true)
            tracker!.Clear();
    }

    public static void ClearTrackers(IEventValueStorage storage)
    {
        if (!s_registeredStorages.TryGetValue(storage, out Dictionary<string, TrackerBase>? trackers))
            return;

        foreach (TrackerBase tracker in trackers.Values)
        {
            tracker.ResetChangeValueAction();
            tracker.Clear();
        }

        trackers.Clear();
    }

    private static TrackerBase? Create(int eventId, ValueTrackerSettings input) => input.actionType switch
    {
        ValueTrackerSettings.ActionType.CurrencyGain => new CurrencyGainTracker(input),
        ValueTrackerSettings.ActionType.CurrencySpend => new CurrencySpendTracker(input),
        ValueTrackerSettings.ActionType.RouletteSpin => new RouletteSpinTracker(eventId, input),
        ValueTrackerSettings.ActionType.ImmortalBossDamage => new ImmortalBossDamageTracker(eventId, input),
        _ => null,
    };

    /// <summary>Listens from its creation until <see cref="Clear"/>.</summary>
    public abstract class TrackerBase(ValueTrackerSettings data)
    {
        public event Action<int>? OnValueChanged;

        protected ValueTrackerSettings Data => data;

        public abstract void Clear();

        public void TriggerRatingChange(int delta) => OnValueChanged?.Invoke(delta);

        public void ResetChangeValueAction() => OnValueChanged = null;
    }
}
