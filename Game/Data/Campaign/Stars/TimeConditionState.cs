/*
 * Passes on a victory with a duration strictly below the limit: with 90, a win at 89 counts, at 90
 * not.
 */
namespace Game.Data;

/// <summary>Win in less than so many seconds.</summary>
public sealed class TimeConditionState : Condition
{
    [Member(0)] private int m_time;

    public TimeConditionState()
    {
    }

    public TimeConditionState(int time) => m_time = time;

    public int Time => m_time;

    public override bool Check(BattleResult battleResult) => IsVictory(battleResult) && battleResult.Duration < m_time;
}
