namespace Builder;

/// <summary>Everything that makes one hull. Measures are in half ship lengths: the nose at z = 1, the tail at z = -1.</summary>
public sealed class HullRecipe
{
    private const float SHADOW_REACH = 0.22f;

    private static readonly Dictionary<string, Func<TemplateNode, HullPart>> s_parts = new()
    {
        ["body"] = node => new BodyPart(node),
        ["wing"] = node => new WingPart(node),
        ["hoop"] = node => new HoopPart(node),
        ["nozzle"] = node => new NozzlePart(node),
        ["gun"] = node => new GunPart(node),
        ["turret"] = node => new TurretPart(node),
        ["canopy"] = node => new CanopyPart(node),
        ["tower"] = node => new TowerPart(node),
        ["block"] = node => new BlockPart(node),
        ["strut"] = node => new StrutPart(node),
        ["lathe"] = node => new LathePart(node),
        ["orb"] = node => new OrbPart(node),
        ["anchor"] = node => new AnchorPart(node),
    };

    private readonly List<HullPart> m_parts = [];
    private readonly PlateStyle m_plates;
    private readonly float m_length, m_smooth;
    private readonly int m_seed;

    /// <param name="findHull">The hull that a <c>graft</c> tag names.</param>
    public HullRecipe(Recipe source, Func<TemplateNode, HullRecipe?> findHull)
    {
        var (root, errors) = (source.Root, source.Root.report.errorCount);
        root.Take("name");
        (Livery, m_plates) = (Livery.Read(root), PlateStyle.Read(root));
        (m_length, m_smooth, m_seed) = (root.Take("length", 3.3f), root.Take("smooth", 32f), root.Take("seed", 1));
        foreach (var node in root.TakeChildren())
        {
            var tag = node.tag.name;
            if ((tag == "graft" ? new GraftPart(node, findHull) : s_parts.GetValueOrDefault(tag)?.Invoke(node)) is not { } part)
            {
                node.Error($"a hull has no part \"{tag}\"{ContentReport.Suggest(tag, s_parts.Keys.Append("graft"))}");
                continue;
            }
            m_parts.Add(part);
            node.RefuseRest();
        }
        root.RefuseRest();
        if (root.tag.children.Count == 0)
            root.Error("a hull needs parts");

        var grafts = m_parts.OfType<GraftPart>().Select(graft => graft.Key).ToList();
        Key = root.report.errorCount > errors || grafts.Contains("") ? "" : source.Key + string.Concat(grafts);
    }

    public Livery Livery { get; }

    /// <summary>All that shapes it; empty when the recipe has faults and can't be built.</summary>
    public string Key { get; }

    public Mesh Build()
    {
        var yard = new Yard(m_length / 2, Livery, m_plates, new Random(m_seed), Halved: false);
        Assemble(yard, HullSide.Both);
        yard.Mesh.Smooth(m_smooth);
        return yard.Mesh.ToMesh(HullShadows.Bake([.. yard.Mesh.Corners.Select(corner => corner.Position)], m_length * SHADOW_REACH));
    }

    public void Assemble(Yard yard, HullSide side) => m_parts.ForEach(part => part.AddTo(yard, side));
}
