namespace Game.Modes;

/// <summary>What is counted on the star maps, and where it can appear. The builder lists the objects of all maps.</summary>
public sealed class SpaceCountersData : Asset
{
    private const string DATA_PATH = "data/SpaceCountersData";

    private static SpaceCountersData? s_instance;

    [Serialize] private Counter[] _counters = [];
    [Serialize] private List<CampaignCounter> _campaignCounters = [];
    [Serialize] private SpawnRestrictionAmount[] _respawnRestriction = [];

    static SpaceCountersData() => App.reset += () => s_instance = null;

    public static SpaceCountersData Instance =>
        s_instance.Alive() ?? (s_instance = Assets.BuiltIn<SpaceCountersData>(DATA_PATH) ?? new SpaceCountersData());

    public IReadOnlyList<Counter> Counters => _counters;
    public IReadOnlyList<CampaignCounter> CampaignCounters => _campaignCounters;
    public IReadOnlyList<SpawnRestrictionAmount> RespawnRestriction => _respawnRestriction;

    public bool TryGetCounterByName(string name, out Counter counter)
    {
        // PERF: the radar asks in every frame, so this loop allocates nothing.
        foreach (Counter known in _counters)
        {
            if (known.CounterName == name)
            {
                counter = known;
                return true;
            }
        }

        counter = new Counter();
        return false;
    }

    /// <summary>An empty one when there is none of that name.</summary>
    public Counter GetCounterByName(string name) => TryGetCounterByName(name, out Counter counter) ? counter : new Counter();

    /// <summary>One kind of thing. Kinds with the same icon are counted together.</summary>
    [Serialize]
    public sealed class Counter
    {
        private string _counterName = "";
        private int _priority;
        private string _iconName = "";

        public string CounterName => _counterName;

        /// <summary>The lowest comes first.</summary>
        public int Priority => _priority;

        public string IconName => _iconName;
    }

    /// <summary>One object of one map.</summary>
    [Serialize]
    public sealed class CampaignCounter
    {
        private CounterType _type;
        private int _id;
        private string _episode = "";
        private string _counterName = "";

        public CounterType Type => _type;
        public int Id => _id;

        /// <summary>The scene of the map.</summary>
        public string Episode => _episode;

        public string CounterName => _counterName;
    }

    /// <summary>How many objects of a group are there at once, on all maps together.</summary>
    [Serialize]
    public sealed class SpawnRestrictionAmount
    {
        public string GroupName = "";
        public int MaxAmount;
    }
}
