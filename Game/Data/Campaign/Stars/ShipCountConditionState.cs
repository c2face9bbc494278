namespace Game.Data;

/// <summary>Win with at most so many ships.</summary>
public sealed class ShipCountConditionState : Condition
{
    [Member(0)] private int m_count;

    public int Count => m_count;

    public override bool Check(BattleResult battleResult) => IsVictory(battleResult) && Ships(battleResult).Count <= m_count;
}
