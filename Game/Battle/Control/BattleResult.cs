// Shell: the reward.
namespace Game.Battle;

/// <summary>How a battle ended.</summary>
public sealed class BattleResult(BattleType battleType, BattleEndType endType)
{
    public const int MaxStars = 3;

    public BattleResult(BattleInstance battleInstance, BattleEndType endType)
        : this(battleInstance.Type, endType)
    {
        BattleInstance = battleInstance;
        Duration = battleInstance.Round.Duration;
        if (battleInstance.StarsCondition is { } rules)
            Stars = rules.Check(this);
        else if (endType == BattleEndType.Victory)
            Stars = Math.Max(1, MaxStars - battleInstance.Agressor.Units.Count(unit => unit.IsDead || unit.Instance.IsPhantom));
        else
            Timeout = Duration >= battleInstance.MaxRoundDuration;
    }

    public BattleInstance? BattleInstance { get; }
    public BattleType BattleType => battleType;
    public BattleEndType EndType => endType;
    public int Stars { get; }
    public bool Timeout { get; }

    /// <summary>Seconds of the last wave.</summary>
    public float Duration { get; }
}
