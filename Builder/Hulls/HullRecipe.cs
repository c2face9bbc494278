namespace Builder;

/// <summary>Everything that makes one hull. Measures are in half ship lengths: the nose at z = 1, the tail at z = -1.</summary>
public sealed class HullRecipe
{
    /// <summary>Of the length: one unit on a ship of the usual size, and shadows that look alike on a station.</summary>
    private const float SHADOW_REACH = 0.3f;

    /// <summary>The length of the largest ship that a player flies.</summary>
    private const float LARGE_SHIP = 4.2f;

    /// <summary>A smaller number could be taken for a ship's level.</summary>
    private const int LEAST_NUMBER = 101;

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
        ["horn"] = node => new HornPart(node),
        ["rack"] = node => new RackPart(node),
        ["rocks"] = node => new RocksPart(node),
        ["shards"] = node => new ShardsPart(node),
        ["orb"] = node => new OrbPart(node),
        ["anchor"] = node => new AnchorPart(node),
    };

    private readonly List<HullPart> m_parts = [];
    private readonly List<HullLook> m_looks = [];
    private readonly float m_length, m_smooth;
    private readonly int m_seed;
    private readonly string m_name;
    private Mesh? m_lastBaked;

    /// <param name="findHull">The hull that a <c>graft</c> tag names.</param>
    public HullRecipe(Recipe source, Func<TemplateNode, HullRecipe?> findHull)
    {
        TemplateNode root = source.Root;
        int errors = source.Root.report.errorCount;
        root.Take("name");
        m_name = source.File.Name;
        m_looks.Add(HullLook.Plain.With(root));
        m_length = root.Take("length", 3.3f);
        m_smooth = root.Take("smooth", 32f);
        m_seed = root.Take("seed", 1);
        foreach (TemplateNode node in root.TakeChildren())
        {
            if (node.tag.name == "skin")
                m_looks.Add(ReadSkin(node, findHull));
            else if (ReadPart(node, findHull) is { } part)
                m_parts.Add(part);
        }
        root.RefuseRest();
        if (root.tag.children.Count == 0)
            root.Error("a hull needs parts");

        var grafts = m_parts.Concat(m_looks.SelectMany(look => look.Extras)).OfType<GraftPart>().Select(graft => graft.Key).ToList();
        Key = root.report.errorCount > errors || grafts.Contains("") ? "" : source.Key + string.Concat(grafts);
    }

    /// <summary>Its own first, then its skins.</summary>
    public IReadOnlyList<HullLook> Looks => m_looks;

    /// <summary>All that shapes it; empty when the recipe has faults and can't be built.</summary>
    public string Key { get; }

    public Mesh Build(HullLook look)
    {
        var yard = new Yard(m_length / 2, look.Livery, look.Plates, new Random(m_seed), Halved: false)
        {
            Mesh = new HullMesh { Grain = MathF.Max(1, m_length / LARGE_SHIP) },
        };
        foreach (HullPart part in m_parts.Concat(look.Extras))
            part.AddTo(yard, HullSide.Both);
        yard.Mesh.Smooth(m_smooth);
        float reach = m_length * SHADOW_REACH;
        var sky = new OcclusionBaker([yard.Mesh.ToMesh()], reach);
        yard.Mesh.DropBuried(sky, m_length);
        if (look.Plates.Emblem.Length > 0)
        {
            var sign = new Sign(yard.Mesh, look.Livery, sky, reach);
            sign.Put(look.Plates.Emblem);
            sign.Put(Sign.Number(LEAST_NUMBER + m_seed * 23 % (1000 - LEAST_NUMBER)));
        }
        yard.Mesh.Blacken();

        var mesh = yard.Mesh.ToMesh();
        mesh.name = m_name;

        // A skin that only repaints has the shadows of the look before it, and they are most of the work.
        if (m_lastBaked is { } last && last.vertices.SequenceEqual(mesh.vertices))
            mesh.colors = [.. mesh.colors.Zip(last.colors, (paint, baked) => new Color32(paint.r, paint.g, paint.b, baked.a))];
        else
            OcclusionBaker.Calculate(mesh, Vector3.zero, [mesh], reach);
        return m_lastBaked = mesh;
    }

    /// <summary>Builds it as a part of another hull, without the trim, which is made to be seen from near.</summary>
    public void Assemble(Yard yard, HullSide side) => m_parts.FindAll(part => !part.IsTrim).ForEach(part => part.AddTo(yard, side));

    private static HullPart? ReadPart(TemplateNode node, Func<TemplateNode, HullRecipe?> findHull)
    {
        string tag = node.tag.name;
        HullPart? part = tag == "graft" ? new GraftPart(node, findHull) : s_parts.GetValueOrDefault(tag)?.Invoke(node);
        if (part is null)
            node.Error($"a hull has no part \"{tag}\"{ContentReport.Suggest(tag, s_parts.Keys.Append("graft"))}");
        else
            node.RefuseRest();
        return part;
    }

    private HullLook ReadSkin(TemplateNode node, Func<TemplateNode, HullRecipe?> findHull)
    {
        HullPart[] extras = [.. node.TakeChildren().Select(child => ReadPart(child, findHull)).OfType<HullPart>()];
        HullLook look = m_looks[0].With(node) with { Suffix = $"_skin{m_looks.Count}", Extras = extras };
        node.RefuseRest();
        return look;
    }
}
