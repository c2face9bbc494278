// Shell: stars, rewards and statistics.
namespace Game.Battle;

/// <summary>The outcome of a battle.</summary>
public sealed class BattleResult
{
    public BattleEndType EndType { get; set; }
    public BattleType BattleType { get; set; }
    public BattleInstance? BattleInstance { get; set; }
    public float Duration { get; set; }
}
