/*
 * Answers what the campaign counters show, across all unlocked episodes. The configured counters
 * are filtered by IsLive, GetRecord supplies their icon and priority, and GetSource finds the part
 * of the player record that knows what has spawned. Several counters can share an icon, so counts
 * and timers are merged by icon name. GetTransforms alone deals with scene objects, which it takes
 * from the open map.
 */
namespace Game.Worlds;

/// <summary>Counts what there is on the maps of all open episodes, by the player record. Only the open map has objects to fly to.</summary>
public sealed class CampaignSharedSpaceObjectCounter(SpaceCountersData countersData) : SpaceObjectCounterBase(countersData)
{
    /// <summary>
    /// Reused by each call of GetTransforms, which returns this very list; a caller that keeps the
    /// result must copy it, or the next call changes it.
    /// </summary>
    private readonly List<Transform> m_transforms = [];
    private readonly HashSet<string> m_found = [];

    /// <summary>
    /// The sources are read from the player record once, when the counter is made, and aren't
    /// looked up again.
    /// </summary>
    public Dictionary<CounterType, ISpaceObjectCounterInfoSource> ObjectsDataSources { get; } = new()
    {
        [CounterType.Loot] = PlayerData.Current.Loot,
        [CounterType.Pirate] = PlayerData.Current.SpaceEntitySpawnState,
        [CounterType.Dreadnought] = PlayerData.Current.Dreadnoughts,
    };

    /// <summary>
    /// Evaluated lazily: each enumeration tests the counters again, so an episode unlocked in the
    /// meantime is included.
    /// </summary>
    public IEnumerable<SpaceCountersData.CampaignCounter> GetCampaignSharedCounters() => CountersData.CampaignCounters.Where(IsLive);

    /// <summary>
    /// Sorted before duplicates are dropped, and Distinct keeps the first of equals, so a shared
    /// icon stands at the place of its lowest priority value.
    /// </summary>
    public override List<string> GetCountersIcons() =>
        [.. GetCampaignSharedCounters().Select(GetRecord).OrderBy(record => record.Priority).Select(record => record.IconName).Distinct()];

    public override bool IsSpaceObjectsAvailable() => GetCampaignSharedCounters().Any();

    /// <summary>
    /// Counts counters, not scene objects: if three live ones share the icon and two have spawned,
    /// the answer is 2.
    /// </summary>
    public override int GetCount(string iconName) =>
        GetCampaignSharedCounters().Count(counter => GetRecord(counter).IconName == iconName && IsPresent(counter));

    public override bool HasActiveCounter(EpisodeData episode, IReadOnlyList<string> counterNames) => GetCampaignSharedCounters()
        .Any(counter => counter.Episode == episode.MapScene && counterNames.Contains(GetRecord(counter).CounterName) && IsPresent(counter));

    public override List<Transform> GetTransforms(IReadOnlyList<string> iconNames)
    {
        m_transforms.Clear();
        m_found.Clear();
        for (int i = 0; i < CountersData.CampaignCounters.Count; i++)
        {
            // Most kinds have nothing on the open map, and those of one name share their objects. Whether a map is open takes longest to
            // answer.
            SpaceCountersData.CampaignCounter counter = CountersData.CampaignCounters[i];
            if (GetObjects(counter.CounterName) is { Count: > 0 } objects && !m_found.Contains(counter.CounterName)
                && Lists(iconNames, GetRecord(counter).IconName) && IsLive(counter))
            {
                // Marked only when every test has passed, so a name whose first entry lies in a
                // locked episode can still be found through a later one.
                m_found.Add(counter.CounterName);
                m_transforms.AddRange(objects);
            }
        }

        return m_transforms;
    }

    /// <summary>
    /// An unknown or locked name gives an empty counter, not null.
    /// </summary>
    public override SpaceCountersData.CampaignCounter GetDataBy(string counterName) =>
        GetCampaignSharedCounters().FirstOrDefault(counter => counter.CounterName == counterName)
            ?? new SpaceCountersData.CampaignCounter();

    /// <summary>
    /// Where the player would fly to: on the map that he sees, if it has one, or else on the first that has. Empty away from the map.
    /// </summary>
    public SpaceCountersData.CampaignCounter GetFirstActiveCounter(string iconName)
    {
        // Keeps the configured order, which decides what counts as the first map below.
        List<SpaceCountersData.CampaignCounter> present = GameCore.Instance?.GameState == GameState.Campaign_EpisodeMap
            ? [.. GetCampaignSharedCounters().Where(counter => GetRecord(counter).IconName == iconName && IsPresent(counter))]
            : [];
        return present.Find(counter => counter.Episode == EpisodeMap.EpisodeToLoad?.MapScene) ?? present.FirstOrDefault()
            ?? new SpaceCountersData.CampaignCounter();
    }

    /// <summary>
    /// Builds one entry for each icon. The first counter with an icon creates it, with the count
    /// over all counters that share it; later ones only adjust the time and the priority, so
    /// nothing is counted twice.
    /// </summary>
    public override List<CounterData> GetCountersData()
    {
        List<(CounterData Data, int Priority)> shown = [];
        foreach (SpaceCountersData.CampaignCounter counter in GetCampaignSharedCounters())
        {
            SpaceCountersData.Counter record = GetRecord(counter);
            // Without a source the time is 0, which the merge below treats as no time known.
            int seconds = GetSource(counter)?.GetSecondsLeftTillNextSpawn(counter.Id) ?? 0;
            int index = shown.FindIndex(entry => entry.Data.SpriteName == record.IconName);
            if (index < 0)
            {
                string episode = GetFirstActiveCounter(record.IconName).Episode;
                int count = GetCount(record.IconName);
                shown.Add((new CounterData(record.IconName, record.CounterName, count, seconds, counter.Type, episode), record.Priority));
                continue;
            }

            CounterData known = shown[index].Data;
            // Keeps the shortest time that isn't zero. Times of 0, 40, 25, 0 and 60 in turn give
            // 0, 40, 25, 25 and 25.
            int soonest = known.SecondsTillNextSpawn == 0 || (seconds > 0 && seconds < known.SecondsTillNextSpawn)
                ? seconds
                : known.SecondsTillNextSpawn;
            // The priority of the last counter with this icon decides where the entry is sorted.
            shown[index] = (known with { SecondsTillNextSpawn = soonest }, record.Priority);
        }

        return [.. shown.OrderBy(entry => entry.Priority).Select(entry => entry.Data)];
    }

    private bool IsLive(SpaceCountersData.CampaignCounter counter)
    {
        // A campaign counter whose name has no record is left out here, before its episode is
        // looked up.
        if (!CountersData.TryGetCounterByName(counter.CounterName, out _))
            return false;

        IReadOnlyList<EpisodeData> episodes = EpisodeStorage.Instance.Items;
        for (int i = 0; i < episodes.Count; i++)
        {
            // The first episode with this scene decides, by whether it is unlocked on normal
            // difficulty; a scene that no episode has counts as locked.
            if (episodes[i].MapScene == counter.Episode)
                return PlayerData.Current.IsEpisodeUnlocked(episodes[i], MissionDifficulty.Normal);
        }

        return false;
    }

    private SpaceCountersData.Counter GetRecord(SpaceCountersData.CampaignCounter counter) =>
        CountersData.GetCounterByName(counter.CounterName);

    /// <summary>
    /// A type without a source counts as not spawned.
    /// </summary>
    private bool IsPresent(SpaceCountersData.CampaignCounter counter) => GetSource(counter)?.HasSpawned(counter.Id) == true;

    private ISpaceObjectCounterInfoSource? GetSource(SpaceCountersData.CampaignCounter counter)
    {
        if (ObjectsDataSources.TryGetValue(counter.Type, out ISpaceObjectCounterInfoSource? source))
            return source;

        // Logged and answered with null, so one unknown type doesn't stop the other counters from
        // being shown.
        KzLog.Error($"Can't find source for type {counter.Type}");
        return null;
    }
}
