namespace Game.Data;

/// <summary>The bosses that events can name. They can't be destroyed; the damage counts.</summary>
public sealed class ImmortalEventBossData
{
    [Member(3), Key("configs")] public List<ImmortalEventBossConfig> Configs { get; set; } = [];

    /// <summary>The percent that the window shows for each level of the buff, from 0.</summary>
    public List<int> BuffAffectPercentLabels { get; } = [0, 25, 50, 100];
}
