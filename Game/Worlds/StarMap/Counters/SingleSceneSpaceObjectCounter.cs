/*
 * Answers the questions about the space adventure's objects from the sets that UpdateCount of the
 * base class fills. Names are looked up in the counters' data, and one without a record there is
 * left out of icons, counts and transforms. Kinds that share an icon are added up under it.
 */
namespace Game.Worlds;

/// <summary>Counts the objects of the space adventure, which is a single scene and keeps nothing of them in the record.</summary>
public sealed class SingleSceneSpaceObjectCounter(SpaceCountersData countersData) : SpaceObjectCounterBase(countersData)
{
    /// <summary>
    /// Handed out by GetTransforms itself, not as a copy, so whoever keeps it sees it change with
    /// the next call.
    /// </summary>
    private readonly List<Transform> m_transforms = [];

    private IEnumerable<(SpaceCountersData.Counter Record, HashSet<Transform> Objects)> Known
    {
        get
        {
            foreach ((string name, HashSet<Transform> objects) in _spaceCounters)
            {
                if (CountersData.TryGetCounterByName(name, out SpaceCountersData.Counter record))
                    yield return (record, objects);
            }
        }
    }

    /// <summary>An icon comes once for each kind that shares it.</summary>
    public override List<string> GetCountersIcons() =>
        [.. Known.OrderBy(entry => entry.Record.Priority).Select(entry => entry.Record.IconName)];

    /// <summary>
    /// Two kinds with one icon, of 2 and 3 objects, give two entries, and each shows the sum, 5.
    /// </summary>
    public override List<CounterData> GetCountersData() =>
        GetCountersIcons().ConvertAll(icon => new CounterData(icon, "", GetCount(icon), 0, CounterType.Unknown, ""));

    /// <summary>
    /// Names stay with empty sets, so the sets are checked and not the number of names.
    /// </summary>
    public override bool IsSpaceObjectsAvailable() => _spaceCounters.Values.Any(objects => objects.Count > 0);

    public override int GetCount(string iconName) =>
        Known.Where(entry => entry.Record.IconName == iconName).Sum(entry => entry.Objects.Count);

    public override List<Transform> GetTransforms(IReadOnlyList<string> iconNames)
    {
        m_transforms.Clear();
        foreach ((string name, HashSet<Transform> objects) in _spaceCounters)
        {
            if (CountersData.TryGetCounterByName(name, out SpaceCountersData.Counter record) && Lists(iconNames, record.IconName))
                m_transforms.AddRange(objects);
        }

        return m_transforms;
    }

    public override bool HasActiveCounter(EpisodeData episode, IReadOnlyList<string> counterNames) => false;

    public override SpaceCountersData.CampaignCounter GetDataBy(string counterName) => new();
}
