namespace Builder;

/// <summary>One corner of a face that is added to a <see cref="HullMesh"/>.</summary>
/// <param name="Uv">Its place on the detail; without one the face is bare.</param>
/// <param name="Normal">That of the round surface which the face stands for; without one it is flat.</param>
public readonly record struct Spot(Vector3 At, Paint Paint, Vector2? Uv = null, Vector3? Normal = null);

// The shapes that parts are made of.
public sealed partial class HullMesh
{
    /// <summary>The plates round a turned body.</summary>
    private const int QUARTERS = 4;

    /// <summary>With fewer sides a turned body is meant to have edges.</summary>
    private const int LEAST_ROUND = 8;

    private const float LEAST_CAP = 0.2f, LEAST_PLATE = 0.15f, LEAST_DISC = 0.3f;

    /// <summary>Smaller blocks keep their edges; the others lose this share of their shortest side, up to a width.</summary>
    private const float LEAST_BEVELLED = 0.085f, BEVEL = 0.16f, WIDEST_BEVEL = 0.07f;

    /// <summary>The edge from a to b has the first paint, the opposite one the second.</summary>
    /// <param name="uvs">Four, as in <see cref="Spot"/>; likewise the normals.</param>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outward, Paint first, Paint? second = null, Vector2[]? uvs = null,
        Vector3[]? normals = null)
    {
        if (first.Glow > 0 || second?.Glow > 0)
            uvs = null; // lamps are bare

        Spot from = At(a, 0, first), across = At(c, 2, second ?? first);
        Triangle(outward, from, At(b, 1, first), across);
        Triangle(outward, from, across, At(d, 3, second ?? first));

        Spot At(Vector3 point, int corner, Paint paint) => new(point, paint, uvs?[corner], normals?[corner]);
    }

    /// <summary>Closes the end of a body that lies along z with a sunk bulkhead, which has a panel of its own.</summary>
    /// <param name="isHalf">The ring ends on the mirror plane, where its image goes on.</param>
    public void Cap(Vector3[] ring, bool isHalf, Vector3 outward, Paint paint)
    {
        Vector3 middle = ring.Aggregate((sum, point) => sum + point) / ring.Length;
        middle = isHalf ? middle with { x = 0 } : middle;
        float size = ring.Max(point => Vector3.Distance(point, middle));
        if (size < LEAST_CAP)
        {
            Lid(ring, outward, paint);
            return;
        }
        Vector3 floor = middle - outward * (size * 0.08f);
        Vector3[] rim = Array.ConvertAll(ring, point => Vector3.Lerp(point, middle, 0.2f) + floor - middle);
        DetailPanel panel = HullPanels.Fit(size * 2, size * 1.4f, PanelKind.Open, PanelKind.Open, Corners.Count, Grain);
        for (int i = 0, j = 1; i < ring.Length - (isHalf ? 1 : 0); i++, j = (i + 1) % ring.Length)
        {
            Quad(ring[i], ring[j], rim[j], rim[i], outward, paint.Worn(0.2f), paint.Shade(0.6f));
            Triangle(outward, On(rim[i]), On(rim[j]), On(floor));
        }

        Spot On(Vector3 point) =>
            new(point, paint, panel.At(0.5f + (point.x - middle.x) / size / 2, 0.5f + (point.y - middle.y) / size / 2));
    }

    /// <summary>Closes a ring of points.</summary>
    public void Lid(Vector3[] ring, Vector3 outward, Paint paint)
    {
        Vector3 middle = ring.Aggregate((sum, point) => sum + point) / ring.Length;
        for (int i = 0; i < ring.Length; i++)
            Triangle(outward, new Spot(middle, paint), new Spot(ring[i], paint), new Spot(ring[(i + 1) % ring.Length], paint));
    }

    /// <summary>
    /// A block that stands on a surface, with y up from it; its top is smaller than its foot by the taper. A large one has bevelled edges.
    /// </summary>
    public void Block(Vector3 foot, Quaternion turn, Vector3 size, float taper, Paint paint, Paint? top = null)
    {
        float least = MathF.Min(MathF.Min(size.x, size.z), size.y * 1.5f) / Grain;
        float bevel = least < LEAST_BEVELLED ? 0 : MathF.Min(least * BEVEL, WIDEST_BEVEL) * Grain * MathF.Min(1, taper);
        Vector3 up = turn * Vector3.up;
        Vector3[] low = Ring(0, 1, 0), high = Ring(size.y - bevel, taper, 0), lid = bevel > 0 ? Ring(size.y, taper, bevel) : high;
        Paint edge = (top ?? paint).Worn(0.18f), shade = paint.Glow > 0 ? paint : paint.Shade(0.6f);
        for (int i = 0, j = 1; i < low.Length; i++, j = (i + 1) % low.Length)
        {
            Vector3 outward = (low[i] + low[j]) / 2 - foot;
            if (bevel > 0 && i % 2 == 1)
                Quad(low[i], low[j], high[j], high[i], outward, shade.Worn(0.1f), edge.Worn(0.12f));
            else
                Panel(low[i], low[j], high[j], high[i], outward, shade, edge);
            if (bevel > 0)
                Quad(high[i], high[j], lid[j], lid[i], outward + up * size.y, edge.Worn(0.12f));
        }
        int half = low.Length / 2;
        Panel(lid[0], lid[1], lid[half], lid[half + 1], up, edge);
        Quad(low[0], low[1], low[half], low[half + 1], -up, shade);
        for (int i = 1; i < low.Length && bevel > 0; i += 4)
        {
            Quad(lid[i], lid[i + 1], lid[i + 2], lid[(i + 3) % lid.Length], up, edge);
            Quad(low[i], low[i + 1], low[i + 2], low[(i + 3) % low.Length], -up, shade);
        }

        Vector3[] Ring(float height, float share, float inset)
        {
            float x = size.x / 2 * share - inset, z = size.z / 2 * share - inset;
            Vector3[] points = bevel > 0
                ? [new(-x, 0, bevel - z), new(-x, 0, z - bevel), new(bevel - x, 0, z), new(x - bevel, 0, z),
                    new(x, 0, z - bevel), new(x, 0, bevel - z), new(x - bevel, 0, -z), new(bevel - x, 0, -z)]
                : [new(-x, 0, -z), new(x, 0, -z), new(x, 0, z), new(-x, 0, z)];
            return Array.ConvertAll(points, point => foot + turn * (point with { y = height }));
        }
    }

    /// <summary>
    /// A body turned round a line along z. A profile that runs forward shows its outside, one that runs backward its inside,
    /// so a nozzle is one profile: core, inner wall, lip, shell. With eight sides or more it is meant to be round, and gets as many
    /// as its size needs.
    /// </summary>
    public void Lathe(Vector3 centre, int sides, params ReadOnlySpan<(float Z, float Radius, Paint Paint)> profile)
    {
        float widest = 0;
        foreach ((_, float radius, _) in profile)
            widest = MathF.Max(widest, radius);
        bool isRound = sides >= LEAST_ROUND;
        if (isRound)
            sides = QUARTERS * Math.Max((sides + QUARTERS - 1) / QUARTERS, 2 + (int)MathF.Min(widest * 7, 4));
        for (int i = 0; i + 1 < profile.Length; i++)
        {
            (float Z, float Radius, Paint Paint) a = profile[i];
            (float Z, float Radius, Paint Paint) b = profile[i + 1];
            float length = new Vector2(b.Z - a.Z, b.Radius - a.Radius).length, outer = MathF.Max(a.Radius, b.Radius);
            float width = MathF.Tau / QUARTERS * outer;
            bool isPlated = isRound && MathF.Min(length, width) > LEAST_PLATE && MathF.Min(a.Radius, b.Radius) > 0.3f * widest;
            bool isDisc = isRound && !isPlated && outer > LEAST_DISC && MathF.Abs(b.Z - a.Z) < 0.3f * length;
            DetailPanel panel = isDisc ? HullPanels.Fit(outer * 2, outer * 1.4f, PanelKind.Worked, PanelKind.Worked, i, Grain)
                : HullPanels.Fit(MathF.Max(length, width), MathF.Min(length, width), PanelKind.Quiet, PanelKind.Worked, i, Grain);
            Vector3 back = centre + Vector3.forward * a.Z, front = centre + Vector3.forward * b.Z;
            for (int side = 0; side < sides; side++)
            {
                Vector3 from = Spoke(side), to = Spoke(side + 1);
                float start = side * QUARTERS / (float)sides % 1, end = start + QUARTERS / (float)sides;
                Vector2[]? uvs = isPlated ? [OnPlate(0, start), OnPlate(0, end), OnPlate(1, end), OnPlate(1, start)]
                    : isDisc ? [OnDisc(from * a.Radius), OnDisc(to * a.Radius), OnDisc(to * b.Radius), OnDisc(from * b.Radius)] : null;
                Quad(back + from * a.Radius, back + to * a.Radius, front + to * b.Radius, front + from * b.Radius, Lean(from + to),
                    a.Paint, b.Paint, uvs, isRound ? [Lean(from), Lean(to), Lean(to), Lean(from)] : null);
            }

            // The detail runs along the longer side.
            Vector2 OnPlate(float along, float around) => length > width ? panel.At(along, around) : panel.At(around, along);

            // One panel, cut out round.
            Vector2 OnDisc(Vector3 place) => panel.At(0.5f + place.x / outer / 2, 0.5f + place.y / outer / 2);

            Vector3 Lean(Vector3 spoke) => (spoke.normalized * (b.Z - a.Z) - Vector3.forward * (b.Radius - a.Radius)).normalized;
        }

        Vector3 Spoke(int side) => Quaternion.Euler(0, 0, 360 * (side + 0.5f) / sides) * Vector3.up;
    }

    /// <summary>A face that is a panel of its own, with the detail along its longer side.</summary>
    private void Panel(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outward, Paint first, Paint? second = null)
    {
        float along = Vector3.Distance(a, b), across = Vector3.Distance(b, c), length = MathF.Max(along, across);
        PanelKind most = length < 0.2f ? PanelKind.Quiet : PanelKind.Worked;
        DetailPanel panel = HullPanels.Fit(length, MathF.Min(along, across), PanelKind.Quiet, most, Corners.Count, Grain);
        Quad(a, b, c, d, outward, first, second, along > across
            ? [panel.At(0, 0), panel.At(1, 0), panel.At(1, 1), panel.At(0, 1)]
            : [panel.At(0, 0), panel.At(0, 1), panel.At(1, 1), panel.At(1, 0)]);
    }
}
