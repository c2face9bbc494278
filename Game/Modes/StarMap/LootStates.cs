// Shell: collecting, cooldowns and the limit of what lies around.
namespace Game.Modes;

/// <summary>What the player record keeps of the pick-ups.</summary>
public sealed class LootStates
{
    [Member(1), Key("list")] public List<LootState> List { get; set; } = [];

    public LootState? GetState(int lootId) => null;
}

/// <summary>One pick-up of the star map.</summary>
public sealed class LootState
{
    [Member(1), Key("id")] public int LootId { get; set; } = -1;

    /// <summary>How often it can still be taken.</summary>
    [Member(2), Key("count")] public int Count { get; set; }

    public bool IsLocked => false;
    public LootData? LootData => LootData.Get(LootId);

    public void Collect(Action onClaimed)
    {
    }
}
