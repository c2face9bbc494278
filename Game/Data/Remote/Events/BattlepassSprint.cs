namespace Game.Data;

/// <summary>The shortest stretch of a season, and the quests that are open only then.</summary>
public sealed class BattlepassSprint
{
    [Member(1), Key("quests")] public List<BaseQuest> Quests { get; set; } = [];

    public BattlepassSprint Clone() => new() { Quests = Quests.ConvertAll(quest => quest.Clone()) };
}
