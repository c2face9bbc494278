namespace Game.Data;

/// <summary>What one level of the battle pass pays. Its number is its place in the list.</summary>
public sealed class BattlepassLevel
{
    [Member(0), Key("_id")] public int Id { get; set; }
    [Member(1), Key("free_reward")] public SecureItemPack FreeReward { get; set; } = new();
    [Member(2), Key("premium_reward")] public SecureItemPack PremiumReward { get; set; } = new();

    public BattlepassLevel Clone() => new() { FreeReward = FreeReward.Clone(), PremiumReward = PremiumReward.Clone() };
}
