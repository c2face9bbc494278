namespace Game.Data;

/// <summary>One step of the arena's run of victories.</summary>
public sealed class ArenaStreakReward
{
    [Member(1)] public int victoryCount = 1;
    [Member(2)] public List<SecureItemPack> items = [];
}
