namespace Game.Data;

/// <summary>A family of actions, with the families that it acts upon.</summary>
public sealed class ActionGroup : Entity
{
    /// <summary>The group of actions that belong to none.</summary>
    public static readonly ActionGroup Empty = new() { m_id = s_invalidId };

    [Member(1)] private string m_name = "";
    [Member(2)] private List<int> m_actionGroups = [];

    public override string Name => m_name;
    public List<int> AffectedActionGroups => m_actionGroups;
}

/// <summary>The action groups, and the upkeep of lists of their ids.</summary>
public sealed class ActionGroupContainer : EntityContainer<ActionGroup>
{
    public bool HasGroup(List<int> groups, int group) => groups.Contains(group);

    public void AddGroup(List<int> groups, int group)
    {
        if (!HasGroup(groups, group))
            groups.Add(group);
    }

    public void RemoveGroup(List<int> groups, int group) => groups.RemoveAll(other => other == group);
}
