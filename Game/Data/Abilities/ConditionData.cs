namespace Game.Data;

/// <summary>Tuning of a battle condition that is too large for an action's parameters.</summary>
public class ConditionData
{
    [Member(1)] private int m_id = -1;

    public ConditionData()
    {
    }

    public ConditionData(int id) => m_id = id;

    public int Id => m_id;
}
