namespace Game.Battle;

/// <summary>The cells that each action of one hit reaches, in the order of the actions. Pooled together with its lists.</summary>
public sealed class HitTargets
{
    private static readonly ObjectPool<HitTargets> s_pool = new(targets => targets.m_actions.Clear());

    private readonly List<AbilityAction> m_actions = [];
    private readonly List<List<Cell>> m_cells = [];

    public int Count => m_actions.Count;

    public bool HasCells
    {
        get
        {
            for (int i = 0; i < Count; i++)
            {
                if (m_cells[i].Count > 0)
                    return true;
            }

            return false;
        }
    }

    public (AbilityAction Action, List<Cell> Cells) this[int index] => (m_actions[index], m_cells[index]);

    public static HitTargets Rent() => s_pool.Get();

    /// <summary>Appends an action and gives its empty list to fill.</summary>
    public List<Cell> Add(AbilityAction action)
    {
        if (m_cells.Count == Count)
            m_cells.Add([]);

        m_actions.Add(action);
        return m_cells[Count - 1];
    }

    /// <summary>Hands it back to the pool; neither it nor its lists may be used afterwards.</summary>
    public void Return()
    {
        m_cells.ForEach(cells => cells.Clear());
        s_pool.Return(this);
    }
}
