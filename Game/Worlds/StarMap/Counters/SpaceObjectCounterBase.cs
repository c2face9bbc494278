namespace Game.Worlds;

/// <summary>Where counted objects are to be looked for.</summary>
public enum DisplayModes { Campaign = 0, SingleScene = 1 }

/// <summary>Answers how many things of a kind are there. Kinds with the same icon are counted together.</summary>
public abstract class SpaceObjectCounterBase(SpaceCountersData countersData)
{
    private static readonly HashSet<Transform> s_none = [];

    /// <summary>The objects of the open scene, by the name of their counter. A name stays, also without objects.</summary>
    protected readonly Dictionary<string, HashSet<Transform>> _spaceCounters = [];

    protected SpaceCountersData CountersData => countersData;

    public abstract List<CounterData> GetCountersData();

    /// <summary>Whether the episode has one of these left.</summary>
    public abstract bool HasActiveCounter(EpisodeData episode, IReadOnlyList<string> counterNames);

    public abstract List<string> GetCountersIcons();

    public abstract bool IsSpaceObjectsAvailable();

    public abstract int GetCount(string iconName);

    /// <summary>The list is filled anew by the next call: ships ask in every frame.</summary>
    public abstract List<Transform> GetTransforms(IReadOnlyList<string> iconNames);

    public abstract SpaceCountersData.CampaignCounter GetDataBy(string counterName);

    /// <param name="ignoreTransform">Only the name is noted.</param>
    public void UpdateCount(string counterName, Transform transform, bool ignoreTransform, bool isRemove)
    {
        if (!_spaceCounters.TryGetValue(counterName, out HashSet<Transform>? objects))
        {
            // What leaves one map is reported to the counters of all, where it never was.
            if (isRemove)
                return;
            _spaceCounters[counterName] = objects = [];
        }

        if (ignoreTransform)
            return;

        if (isRemove)
            objects.Remove(transform);
        else
            objects.Add(transform);
    }

    protected static bool Lists(IReadOnlyList<string> names, string name)
    {
        for (int i = 0; i < names.Count; i++)
        {
            if (names[i] == name)
                return true;
        }

        return false;
    }

    protected HashSet<Transform> GetObjects(string counterName) => _spaceCounters.GetValueOrDefault(counterName, s_none);
}
