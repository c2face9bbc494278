namespace Game.Data;

/// <summary>Base of the small named things that live inside another design asset: factions, roles, tiers, rank colours.</summary>
public abstract class Entity
{
    public static readonly int s_invalidId = -1;

    [Serialize, Member(1)] protected int m_id;

    public int Id => m_id;
    public abstract string Name { get; }
}
