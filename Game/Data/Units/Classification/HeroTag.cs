namespace Game.Data;

/// <summary>A free label on heroes, by which challenges choose who may enter.</summary>
public sealed class HeroTag : Entity
{
    public static readonly int s_trashMobRoleId = 6;

    [Member(1)] private string m_name = "";

    public override string Name => m_name;
}

/// <summary>The hero tags, and the upkeep of a hero's list of them.</summary>
public sealed class HeroTagContainer : EntityContainer<HeroTag>
{
    public bool HasTag(List<int> tags, int tag) => tags.Contains(tag);

    public void AddTag(List<int> tags, int tag)
    {
        if (!HasTag(tags, tag))
            tags.Add(tag);
    }

    public void RemoveTag(List<int> tags, int tag) => tags.RemoveAll(other => other == tag);
}
