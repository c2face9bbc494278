namespace Game.Data;

/// <summary>A modifier in a tree. Its children open once it has reached its last level.</summary>
public sealed class AbilityModifierNode
{
    [Member(1)] private int m_abilityModifierId = -1;
    [Member(2)] private List<AbilityModifierNode> m_nodes = [];

    public int AbilityModifierId => m_abilityModifierId;
    public IReadOnlyList<AbilityModifierNode> Nodes => m_nodes;
    public AbilityModifierData? AbilityModifier => AbilityModifierData.Get(m_abilityModifierId);

    public bool Contains(int modifierId) => m_abilityModifierId == modifierId || m_nodes.Exists(node => node.Contains(modifierId));

    public AbilityModifierNode Clone() =>
        new() { m_abilityModifierId = m_abilityModifierId, m_nodes = m_nodes.ConvertAll(node => node.Clone()) };

    /// <summary>
    /// Appends what this branch offers next. Progress counts by node object: neither a clone nor the same record elsewhere
    /// does.
    /// </summary>
    public void AddAvailableNodes(ref List<AbilityModifier> available, AbilityModifiers modifiers)
    {
        if (AbilityModifier is not { } data)
            return;

        AbilityModifier? taken = modifiers.Modifiers.FindLast(modifier => modifier.Node == this);
        if (taken == null || taken.Level < data.MaxLevel - 1)
        {
            available.Add(new AbilityModifier(this, taken == null ? 0 : taken.Level + 1));
            return;
        }

        foreach (AbilityModifierNode child in m_nodes)
            child.AddAvailableNodes(ref available, modifiers);
    }
}
