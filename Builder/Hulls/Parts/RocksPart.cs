/*
 * Scatters closed, stretched lumps round the part's origin. For each lump Build draws a centre, a
 * turn and a radius, has Ring shape the rings from pole to pole in unit size, moves them into
 * place and hands the skin to Crag.Cover.
 */
namespace Builder;

/// <summary>Lumps strewn about its place, most of them small and near the middle: rubble, or with a stretch shards of ice.</summary>
public sealed class RocksPart(TemplateNode node) : HullPart(node)
{
    private const int ROWS = 5, COLUMNS = 7;

    private readonly int m_lumps = node.Take("lumps", 20);
    private readonly Vector3 m_spread = node.Take("spread", Vector3.one);
    private readonly Vector2 m_radii = node.Take("radii", new Vector2(0.01f, 0.06f));
    private readonly float m_stretch = node.Take("stretch", 1.3f);
    private readonly Tone m_tone = node.Take("tone", Tone.Base);

    protected override void Build(Yard yard)
    {
        for (int i = 0; i < m_lumps; i++)
        {
            Vector3 centre = Vector3.Scale(new Vector3(Bell(), Bell(), Bell()), m_spread) * yard.Scale;
            var turn = Quaternion.Euler(yard.Between(0, 360), yard.Between(0, 360), 0);
            // The fourth power keeps most lumps small: a draw of 0.5 becomes 0.0625, so the
            // default radii give about 0.013, not 0.035.
            float radius = Mathf.Lerp(m_radii.x, m_radii.y, MathF.Pow(yard.Between(0, 1), 4)) * yard.Scale;
            var skin = new Skin(
                [.. Enumerable.Range(0, ROWS + 1).Select(row => Array.ConvertAll(Ring(yard, row), p => centre + turn * p * radius))], true);
            Crag.Cover(yard, skin, centre, radius, yard.Livery[m_tone].Shade(yard.Between(0.75f, 1.1f)));
        }

        // The difference of two even draws lies between -1 and 1 and is likeliest near 0, which
        // crowds the lumps towards the middle.
        float Bell() => yard.Between(0, 1) - yard.Between(0, 1);
    }

    /// <summary>
    /// Rows 0 and ROWS have practically no width, so their points meet in a pole and close the
    /// lump.
    /// </summary>
    private Vector3[] Ring(Yard yard, int row)
    {
        (float width, float height) = MathF.SinCos(MathF.PI * row / ROWS);
        return
        [
            .. from column in Enumerable.Range(0, COLUMNS)
               let spoke = Quaternion.Euler(0, 0, 360 * (column + yard.Between(-0.3f, 0.3f)) / COLUMNS) * Vector3.up
               select (spoke * yard.Between(0.72f, 1.15f) + Vector3.forward * yard.Between(-0.2f, 0.2f)) * width
               + Vector3.forward * (height * m_stretch),
        ];
    }
}
