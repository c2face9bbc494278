/*
 * Holds the outcome of a battle, with stars and times worked out once in the constructor. A fought
 * battle is read from its BattleInstance, while a raid gets full stars and its reward without any
 * instance. The reward of a fought battle follows later through SetReward.
 */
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
        TotalDuration = battleInstance.Round.TotalDuration;
        // Check receives this half-built result, so instance and durations must be set before it,
        // and Stars is still 0. Without rules a victory loses a star for each dead or phantom
        // ship: one leaves 2, four still leave 1.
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
    public BattleReward? Reward { get; private set; }
    public int Stars { get; private init; }

    /// <summary>Lost, without star rules, because the last wave's time ran out.</summary>
    public bool Timeout { get; }

    /// <summary>Seconds of the last wave.</summary>
    public float Duration { get; }

    /// <summary>Seconds of all waves.</summary>
    public float TotalDuration { get; }

    public static BattleResult CreateForRaid(BattleReward reward) =>
        new(BattleType.Campaign_Mission, BattleEndType.Victory) { Reward = reward, Stars = MaxStars };

    /// <summary>
    /// A second call throws once a reward is set, as it is from the start for a raid; null leaves
    /// the place open.
    /// </summary>
    public void SetReward(BattleReward? reward) =>
        Reward = Reward == null ? reward : throw new ArgumentException("The result has a reward already", nameof(reward));
}
