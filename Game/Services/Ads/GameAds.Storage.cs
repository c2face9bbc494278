namespace Game.Services;

public sealed partial class GameAds
{
    /// <summary>The networks that can show advertisements.</summary>
    public enum AdProviderTypes { FakeAds = 0 }

    /// <summary>What the server says about advertisements.</summary>
    public sealed class Storage
    {
        /// <summary>One entry for each type, once validated.</summary>
        [Member(1), Key("data")] public List<Data> Items { get; set; } = [];

        [Member(2), Key("priority_by_type")] public List<ProviderData> PriorityStorage { get; set; } = [];

        /// <summary>Completes the entries, so that nobody who reads them has to check.</summary>
        public void Validate()
        {
            Items = [.. AllTypes.Select(type => Items.Find(item => item?.Type == type) ?? new Data { Type = type })];
            PriorityStorage.AddRange(ProviderTypes.Where(type => !PriorityStorage.Exists(entry => entry.Type == type))
                .Select(type => new ProviderData { Type = type }).ToList());
        }
    }

    /// <summary>How often a kind of advertisement may be watched, and what it pays.</summary>
    public sealed class Data
    {
        [Member(1), Key("type")] public Type Type { get; set; }

        /// <summary>The tries of one refill; 0 switches the type off.</summary>
        [Member(2), Key("maxTryCount")] public int MaxTryCount { get; set; }

        [Member(3), Key("reward")] public List<SecureItemPack> Reward { get; set; } = [];

        /// <summary>Minutes until the tries are refilled, counted from the first that was used.</summary>
        [Member(4), Key("cooldown")] public int Cooldown { get; set; }

        [Member(5), Key("priority_by_type")]
        public List<ProviderData> PriorityStorage { get; set; } =
            [.. ProviderTypes.Select(type => new ProviderData { Type = type, Enabled = false })];

        [Member(6), Key("override_enabled")] public bool OverrideEnabled { get; set; }
    }

    /// <summary>Whether a network is asked, and how early.</summary>
    public sealed class ProviderData
    {
        [Member(1), Key("type")] public AdProviderTypes Type { get; set; }

        /// <summary>The highest is asked first.</summary>
        [Member(2), Key("priority")] public int Priority { get; set; }

        [Member(3), Key("enabled_state")] public bool Enabled { get; set; } = true;

        public static string Comment(AdProviderTypes type) => "Missing comment";
    }
}
