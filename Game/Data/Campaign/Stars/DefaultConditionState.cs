namespace Game.Data;

/// <summary>Win with few losses. A phantom counts as a loss even while it lives.</summary>
public sealed class DefaultConditionState : Condition
{
    [Member(0)] private int m_deadUnits;

    public DefaultConditionState()
    {
    }

    public DefaultConditionState(int deadUnits) => m_deadUnits = deadUnits;

    public int DeadUnits => m_deadUnits;

    public override bool Check(BattleResult battleResult) =>
        IsVictory(battleResult) && Ships(battleResult).Count(ship => ship.IsDead || ship.Instance.IsPhantom) <= m_deadUnits;
}
