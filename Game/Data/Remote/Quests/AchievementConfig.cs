/*
 * Holds the list of achievement ladders and a MaxId that starts at 100.
 */
namespace Game.Data;

public sealed class AchievementConfig
{
    [Member(1), Key("list")] public List<AchievementData> List { get; set; } = [];
    [Member(2), Key("maxId")] public int MaxId { get; set; } = 100;
}
