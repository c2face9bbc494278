namespace Game.Worlds;

/// <summary>
/// Counts what has appeared on the star maps, or in the space adventure while that is open. It lives as long as the session.
/// </summary>
public sealed class SpaceObjectsCountersManager
{
    private readonly Dictionary<DisplayModes, SpaceObjectCounterBase> _objectCounters = [];

    static SpaceObjectsCountersManager() => App.reset += () => OnCounterUpdated = null;

    /// <summary>An object has come or gone.</summary>
    public static event Action? OnCounterUpdated;

    public static SpaceCountersData CountersData => SpaceCountersData.Instance;

    /// <summary>The session's; null without one.</summary>
    public static SpaceObjectsCountersManager? Current => GameCore.Instance?.Session?.SpaceObjectsCountersManager;

    public DisplayModes CurrentMode =>
        GameCore.Instance?.GameState == GameState.SpaceAdventure01 ? DisplayModes.SingleScene : DisplayModes.Campaign;

    /// <summary>Null before <see cref="Initialize"/>.</summary>
    public SpaceObjectCounterBase? CounterComponent => _objectCounters.GetValueOrDefault(CurrentMode);

    public void Initialize()
    {
        _objectCounters[DisplayModes.Campaign] = new CampaignSharedSpaceObjectCounter(CountersData);
        _objectCounters[DisplayModes.SingleScene] = new SingleSceneSpaceObjectCounter(CountersData);
    }

    public List<CounterData> GetCountersData() => CounterComponent?.GetCountersData() ?? [];

    public bool HasActiveCounter(EpisodeData episode, IReadOnlyList<string> counterNames) =>
        CounterComponent?.HasActiveCounter(episode, counterNames) == true;

    public List<string> GetCountersIcons() => CounterComponent?.GetCountersIcons() ?? [];

    public bool IsSpaceObjectsAvailable() => CounterComponent?.IsSpaceObjectsAvailable() == true;

    public int GetCount(string iconName) => CounterComponent?.GetCount(iconName) ?? 0;

    /// <inheritdoc cref="SpaceObjectCounterBase.GetTransforms"/>
    public List<Transform> GetTransforms(IReadOnlyList<string> iconNames) => CounterComponent?.GetTransforms(iconNames) ?? [];

    public void UpdateCount(string counterName, Transform transform, bool ignoreTransform, bool isRemove)
    {
        // The game may have gone on to another state since the object was added.
        if (isRemove)
        {
            foreach (SpaceObjectCounterBase counter in _objectCounters.Values)
                counter.UpdateCount(counterName, transform, ignoreTransform, isRemove);
        }
        else
        {
            CounterComponent?.UpdateCount(counterName, transform, ignoreTransform, isRemove);
        }

        OnCounterUpdated?.Invoke();
    }
}
