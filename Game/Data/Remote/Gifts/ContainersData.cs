/*
 * Finds the chest configuration for each position of the shop. GetConfig turns the position into
 * an event activity, picks an id from a live event or the current setting, looks it up in that
 * activity's list and falls back to the old array, Containers. That last step needs an entry for
 * every position, which MakeComplete ensures at construction, after deserialization and in
 * NullCheck. RepeatCurrent goes the other way and copies the current choices, without live events,
 * into the array. A new position needs a case in each switch here, since GetActivity throws for
 * one it doesn't know.
 */
namespace Game.Data;

/// <summary>
/// The chests. Each position has a list of configurations, and the one in force is named by a live event, a rotation or the current id.
/// </summary>
public sealed class ContainersData : ICallbacks
{
    /// <summary>One old configuration for each position, which holds where no other does. A stored one may leave entries out.</summary>
    [Member(1), Key("chestPatterns")] public ContainerConfig[] Containers { get; set; } = MakeComplete(null);

    [Member(2), Key("event_containers")] public List<ContainerConfig> EventContainers { get; set; } = [];
    [Member(3), Key("silver_containers")] public List<ContainerConfig> SilverContainers { get; set; } = [];
    [Member(4), Key("gold_containers")] public List<ContainerConfig> GoldContainers { get; set; } = [];
    [Member(5), Key("skin_containers")] public List<ContainerConfig> SkinContainers { get; set; } = [];
    /// <summary>
    /// An id of -1 means that none is chosen, and GetConfig then goes straight to the old
    /// configuration. Event chests have no such setting, because only a live event names one.
    /// </summary>
    [Member(6), Key("current_silver_config_id")] public int CurrentSilverConfigId { get; set; } = -1;
    [Member(7), Key("current_gold_config_id")] public int CurrentGoldConfigId { get; set; } = -1;
    [Member(8), Key("current_skin_config_id")] public int CurrentSkinConfigId { get; set; } = -1;
    [Member(9), Key("silver_container_rotation_config")] public RotationConfig SilverContainerRotationConfig { get; set; } = new();
    [Member(10), Key("gold_container_rotation_config")] public RotationConfig GoldContainerRotationConfig { get; set; } = new();
    [Member(11), Key("skin_container_rotation_config")] public RotationConfig SkinContainerRotationConfig { get; set; } = new();

    /// <summary>
    /// Equals 4, the enum's closing member, and is also the length that MakeComplete gives the
    /// array. A new position must therefore be numbered before Count.
    /// </summary>
    public int Count => (int)ContainerPosition.Count;

    /// <summary>The configuration that a position shows: a live event's first. Rotations don't count here.</summary>
    public ContainerConfig GetConfig(ContainerPosition position)
    {
        EventActivity activity = GetActivity(position);
        // Only the first active event counts. Its id replaces the current one even if the list
        // lacks it: with current gold id 7 and an event naming a missing 12, the result is the old
        // gold configuration and not number 7.
        int configId = GameplayEvents.GetActiveEvents(activity).FirstOrDefault()?.ContainerConfigId ?? GetConfigIdFor(activity);
        return (configId == -1 ? null : GetConfigFor(configId, position)) ?? GetOldDefaultConfig(position);
    }

    /// <summary>
    /// Gives null for an unknown id, but throws for Invalid or Count, because GetActivity has no
    /// case for them.
    /// </summary>
    public ContainerConfig? GetConfigFor(int desiredConfigId, ContainerPosition position) =>
        GetCurrentConfig(desiredConfigId, GetActivity(position));

    /// <summary>
    /// With duplicate ids the first in the list wins.
    /// </summary>
    public ContainerConfig? GetCurrentConfig(int desiredConfigId, EventActivity activity) =>
        GetConfigsFor(activity)?.Find(config => config.Id == desiredConfigId);

    /// <summary>
    /// Hands out the stored list itself, so adding to it changes the configuration. Activities that
    /// have no chest give null.
    /// </summary>
    public List<ContainerConfig>? GetConfigsFor(EventActivity activity) => activity switch
    {
        EventActivity.Container1 => SilverContainers,
        EventActivity.Container2 => GoldContainers,
        EventActivity.Container3 => EventContainers,
        EventActivity.SkinContainer => SkinContainers,
        _ => null,
    };

    /// <summary>
    /// Event chests get -1 here, which GetConfig reads as no choice.
    /// </summary>
    public int GetConfigIdFor(EventActivity activity) => activity switch
    {
        EventActivity.Container1 => CurrentSilverConfigId,
        EventActivity.Container2 => CurrentGoldConfigId,
        EventActivity.SkinContainer => CurrentSkinConfigId,
        _ => -1,
    };

    /// <summary>
    /// Differs from GetConfigIdFor for event chests: 0 is a real id to look up. It is the id that
    /// Clone gives, so RepeatCurrent finds the copy that NullCheck puts into an empty event list.
    /// </summary>
    public int GetFallbackConfigIdFor(ContainerPosition position) => position switch
    {
        ContainerPosition.Left => CurrentSilverConfigId,
        ContainerPosition.Right => CurrentGoldConfigId,
        ContainerPosition.Skin => CurrentSkinConfigId,
        _ => 0,
    };

    /// <summary>
    /// Event chests don't rotate, so they get a disabled configuration and not null, which is left
    /// for values that are no position.
    /// </summary>
    public RotationConfig? GetRotateConfigFor(ContainerPosition position) => position switch
    {
        ContainerPosition.Left => SilverContainerRotationConfig,
        ContainerPosition.Right => GoldContainerRotationConfig,
        ContainerPosition.Skin => SkinContainerRotationConfig,
        ContainerPosition.Event => RotationConfig.DisabledConfig,
        _ => null,
    };

    /// <summary>
    /// The position serves as the index, so Invalid and Count are out of range. RepeatCurrent still
    /// reads the old array through this, since the new one is assigned only when complete.
    /// </summary>
    public ContainerConfig GetOldDefaultConfig(ContainerPosition position) => Containers[(int)position];

    /// <summary>Lets <see cref="Containers"/> say the same as the lists, so that no source has to.</summary>
    public void RepeatCurrent() => Containers =
    [
        .. Enumerable.Range(0, Count).Select(position => (ContainerPosition)position)
            .Select(position => GetConfigFor(GetFallbackConfigIdFor(position), position) ?? GetOldDefaultConfig(position)),
    ];

    /// <summary>Gives every position at least one configuration.</summary>
    public void NullCheck()
    {
        // Must come first, because OrOld copies from this array when a list is null or empty.
        Containers = MakeComplete(Containers);
        EventContainers = OrOld(EventContainers, ContainerPosition.Event);
        SilverContainers = OrOld(SilverContainers, ContainerPosition.Left);
        GoldContainers = OrOld(GoldContainers, ContainerPosition.Right);
        SkinContainers = OrOld(SkinContainers, ContainerPosition.Skin);
    }

    /// <summary>
    /// Completes only the array. Lists that arrive null or empty stay so until NullCheck.
    /// </summary>
    void ICallbacks.AfterDeserialize() => Containers = MakeComplete(Containers);

    /// <summary>What live events call the position.</summary>
    public static EventActivity GetActivity(ContainerPosition position) => position switch
    {
        ContainerPosition.Left => EventActivity.Container1,
        ContainerPosition.Right => EventActivity.Container2,
        ContainerPosition.Event => EventActivity.Container3,
        ContainerPosition.Skin => EventActivity.SkinContainer,
        _ => throw new ArgumentOutOfRangeException(nameof(position), position, "There is no chest here"),
    };

    /// <summary>
    /// Keeps given entries in place, fills gaps with new configurations and drops what lies beyond
    /// the last position. For example, an array of one chest and a null becomes that chest and
    /// three new ones.
    /// </summary>
    private static ContainerConfig[] MakeComplete(ContainerConfig?[]? given) =>
    [
        .. Enumerable.Range(0, (int)ContainerPosition.Count)
            .Select(position => given?.ElementAtOrDefault(position) ?? new ContainerConfig()),
    ];

    /// <summary>
    /// Adds a clone, so that editing the list's entry leaves the old configuration alone. The
    /// clone's id is 0.
    /// </summary>
    private List<ContainerConfig> OrOld(List<ContainerConfig>? configs, ContainerPosition position) =>
        configs is { Count: > 0 } ? configs : [GetOldDefaultConfig(position).Clone()];

    /// <summary>Several configurations that take turns.</summary>
    public sealed class RotationConfig
    {
        /// <summary>
        /// Builds a new object at each read, so changing one result doesn't affect the next.
        /// Rotation is off in it because false is the default.
        /// </summary>
        public static RotationConfig DisabledConfig => new();

        [Member(1), Key("enable_rotation")] public bool EnableRotation { get; set; }
        /// <summary>
        /// Starts at 0, so it can't serve as a divisor until a source has set it.
        /// </summary>
        [Member(2), Key("rotation_period_days")] public int RotationPeriodDays { get; set; }

        /// <summary>Configuration ids, divided by commas.</summary>
        [Member(3), Key("rotation_configs")] public string RotationConfigs { get; set; } = "";

        /// <summary>A higher number than before begins every player's rotation anew.</summary>
        [Member(4), Key("revision")] public int Revision { get; set; }
    }
}
