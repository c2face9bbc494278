namespace Game.Data;

/// <summary>The pirate hunts that events can name.</summary>
public sealed class InvasionData
{
    [Member(0), Key("max_id")] public int MaxId { get; set; } = 1;
    [Member(1), Key("configs")] public List<InvasionConfig> Configs { get; set; } = [];

    /// <summary>The pictures that a reward may have.</summary>
    public static IReadOnlyList<string> RewardIcons { get; } =
    [
        "box_resources_blue", "box_resources_gray", "box_resources_green",
        "box_resources_red", "box_resources_violet", "box_resources_yellow",
    ];

    public InvasionConfig? GetConfig(int id) => Configs.Find(config => config.Id == id);
}
