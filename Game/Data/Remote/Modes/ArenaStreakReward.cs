namespace Game.Data;

/// <summary>One step of the arena's run of victories.</summary>
public sealed class ArenaStreakReward
{
    /// <summary>The victories that this step takes, after those before it.</summary>
    [Member(1)] public int victoryCount = 1;

    [Member(2)] public List<SecureItemPack> items = [];

    public ArenaStreakReward Clone() => new() { victoryCount = victoryCount, items = items.ConvertAll(pack => pack.Clone()) };
}
