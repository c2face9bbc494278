namespace Game.Data;

/// <summary>The variants of the crusade: one that is always there, and one for events.</summary>
public sealed class CrusadeData
{
    [Member(1), Key("configs")] public List<CrusadeConfig> Configs { get; set; } = [];
    [Member(2), Key("active_id")] public int ActiveConfigId { get; set; } = 1;
    [Member(3), Key("max_id")] public int MaxId { get; set; }

    /// <summary>The variant of the running event; negative for none.</summary>
    [Member(4), Key("event_cfg_id")] public int ActiveEventConfigId { get; set; } = -1;

    [Member(5), Key("loc_rul")] public LocalizedString LocRules { get; set; } = new();
    [Member(6), Key("loc_evt_rul")] public LocalizedString LocEventRules { get; set; } = new();

    /// <summary>The raid tickets for each stage that is passed without a fight.</summary>
    [Member(7), Key("raid_stage_cost")] public int RaidStageCost { get; set; } = 5;

    public CrusadeConfig? GetConfig(int id) => Configs.Find(config => config.Id == id);

    public CrusadeConfig? GetActiveConfig() => ActiveConfigId < 0 ? null : GetConfig(ActiveConfigId);

    public CrusadeConfig? GetActiveEventConfig() => ActiveEventConfigId < 0 ? null : GetConfig(ActiveEventConfigId);

    public void NullCheck()
    {
        Configs ??= [];
        Configs.ForEach(config => config.NullCheck());
    }
}
