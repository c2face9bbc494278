namespace Game.Data;

/// <summary>The kinds of star conditions. Battle effects are <see cref="ConditionType"/>.</summary>
public enum ConditionTypes
{
    Default = 0,
    Time = 1,
    Win = 2,
    ShipsCount = 3,
    ShipName = 4,
    UseShipType = 5,
    DontUseShipType = 6,
    DontUseActiveAbility = 7,
}

/// <summary>What a finished battle must show for one star. The kinds have no type ids: they live in the tables only.</summary>
public abstract class Condition
{
    public abstract bool Check(BattleResult battleResult);

    protected static bool IsVictory(BattleResult result) => result.EndType == BattleEndType.Victory;

    /// <summary>Every ship that the attacker had, fallen ones and phantoms included.</summary>
    protected static IReadOnlyList<Unit> Ships(BattleResult result) => result.BattleInstance?.Agressor.Units ?? [];
}
