namespace Builder;

/// <summary>
/// Another hull, or one half of it, in this one's colours and plates; only its base colour shows through. Pirates are sewn
/// from two halves, and a boss may carry whole ships.
/// </summary>
public sealed class GraftPart : HullPart
{
    private readonly HullRecipe? m_hull;
    private readonly HullSide m_half;
    private readonly float m_size, m_keeps;

    public GraftPart(TemplateNode node, Func<TemplateNode, HullRecipe?> findHull) : base(node)
    {
        m_hull = findHull(node);
        m_half = node.Take("half", HullSide.Both);
        m_size = node.Take("size", 1f);
        m_keeps = node.Take("keeps", 0.38f);
    }

    /// <summary>What the grafted hull says, for the cache.</summary>
    public string Key => m_hull?.Key ?? "";

    protected override void Build(Yard yard)
    {
        Livery livery = yard.Livery with { Base = Color.Lerp(yard.Livery.Base, m_hull!.Looks[0].Livery.Base, m_keeps) };
        m_hull.Assemble(yard with { Scale = yard.Scale * m_size, Livery = livery, Halved = m_half != HullSide.Both }, m_half);
    }
}
