/*
 * Grows leaning slabs from points strewn over the plane y = 0. Build picks each slab's place, size
 * and tilt, Slab sweeps one random cross-section through the rings of s_outline, and Crag.Cover
 * gets the closed skin with a rough middle and half-height.
 */
namespace Builder;

/// <summary>Split ice or crystal: slabs that stand on the plane y = 0, the tallest in the middle, each broken off aslant.</summary>
public sealed class ShardsPart(TemplateNode node) : HullPart(node)
{
    private const int SIDES = 6;

    // Height and width of the rings, from the foot to the tip.
    private static readonly Vector2[] s_outline =
        [new(-0.3f, 0), new(-0.22f, 0.6f), new(0.1f, 1), new(0.72f, 0.8f), new(0.94f, 0.3f), new(1, 0)];

    private readonly int m_lumps = node.Take("lumps", 12);
    private readonly Vector3 m_spread = node.Take("spread", Vector3.one);
    private readonly Vector2 m_radii = node.Take("radii", new Vector2(0.03f, 0.12f));
    private readonly float m_stretch = node.Take("stretch", 5f), m_lean = node.Take("lean", 14f);
    private readonly Tone m_tone = node.Take("tone", Tone.Base);

    protected override void Build(Yard yard)
    {
        for (int i = 0; i < m_lumps; i++)
        {
            var place = new Vector3(yard.Between(-1, 1), 0, yard.Between(-1, 1));
            float outside = Mathf.Clamp01(place.length);
            // At the rim the upper limit of the draw falls to 0.4, so with the default radii no
            // slab there exceeds 0.066, against 0.12 in the middle.
            float radius = Mathf.Lerp(m_radii.x, m_radii.y, yard.Between(0, 1) * (1 - 0.6f * outside)) * yard.Scale;
            // Turning about x by place.z and about z by -place.x tips a slab away from the middle.
            // With a lean of 14, one at x = 1 tips 22.4 degrees towards +x, before the random
            // part.
            Vector3 outwards = new Vector3(place.z, 0, -place.x) * (m_lean * 1.6f);
            var turn = Quaternion.Euler(outwards.x + yard.Between(-m_lean, m_lean), 0, outwards.z + yard.Between(-m_lean, m_lean));
            Vector3 foot = Vector3.Scale(place, m_spread) * yard.Scale;
            var skin = new Skin(Slab(yard, foot, turn, radius), true);
            Vector3 middle = foot + turn * Vector3.up * (radius * m_stretch / 2);
            Crag.Cover(yard, skin, middle, radius * m_stretch / 2, yard.Livery[m_tone].Shade(yard.Between(0.8f, 1.1f)));
        }
    }

    private Vector3[][] Slab(Yard yard, Vector3 foot, Quaternion turn, float radius)
    {
        float height = radius * m_stretch * yard.Between(0.7f, 1.2f);
        var slope = new Vector2(yard.Between(-0.9f, 0.9f), yard.Between(-0.9f, 0.9f));
        float flat = yard.Between(0.45f, 1);
        // Drawn once and shared by all rings, so that the slab's edges run straight from ring to
        // ring instead of being jagged.
        Vector2[] spokes =
        [
            .. from side in Enumerable.Range(0, SIDES)
               let angle = (side + yard.Between(-0.3f, 0.3f)) * MathF.Tau / SIDES
               select new Vector2(MathF.Cos(angle), MathF.Sin(angle) * flat) * yard.Between(0.8f, 1.1f),
        ];
        // The first ring lies 0.3 of the height below the foot, which keeps the base sunk when the
        // slab leans. The end rings have no width and close the skin.
        return Array.ConvertAll(s_outline, ring => Array.ConvertAll(spokes, spoke =>
        {
            Vector2 across = spoke * (ring.y * radius);
            // Only rings above half height are slanted, each staying flat because the rise grows
            // with the distance from the axis. A spoke (1, 0) with a slope of (0.5, 0) rises 0.4
            // radii on the ring of width 0.8.
            float rise = ring.x > 0.5f ? Vector2.Dot(spoke, slope) * ring.y * radius : 0;
            return foot + turn * new Vector3(across.x, ring.x * height + rise, across.y);
        }));
    }
}
