namespace Game.Data;

/// <summary>A stretch of a season, with quests of its own. It is as long as its sprints.</summary>
public sealed class BattlepassMarathon
{
    [Member(1), Key("sprints")] public List<BattlepassSprint> Sprints { get; set; } = [];
    [Member(2), Key("quests")] public List<BaseQuest> Quests { get; set; } = [];

    public BattlepassMarathon Clone() => new()
    {
        Sprints = Sprints.ConvertAll(sprint => sprint.Clone()),
        Quests = Quests.ConvertAll(quest => quest.Clone()),
    };
}
