namespace Builder;

/// <summary>One corner of one triangle.</summary>
public record struct Corner(Vector3 Position, Vector3 Normal, Vector2 Uv, Paint Paint);

/// <summary>A hull in the making: loose triangles, three corners each, and the places where effects attach.</summary>
public sealed class HullMesh
{
    /// <summary>Nearer than this to the mirror plane counts as on it.</summary>
    public const float ON_PLANE = 1e-4f;

    /// <summary>World units that one repeat of the detail texture covers: the same on every ship, so that size can be read.</summary>
    private const float DETAIL_SIZE = 2.4f;

    public List<Corner> Corners { get; } = [];
    public List<MeshAnchor> Anchors { get; } = [];

    /// <summary>While set, the detail runs along this plate's edges; projected along the axes it would look like brickwork.</summary>
    public (Vector3 Origin, Vector3 Along, Vector3 Across)? Grain { get; set; }

    /// <param name="outward">Roughly where it faces; the corners are put in the order that says so.</param>
    public void Triangle(Vector3 outward, (Vector3 At, Paint Paint) a, (Vector3 At, Paint Paint) b, (Vector3 At, Paint Paint) c)
    {
        var normal = Vector3.Cross(b.At - a.At, c.At - a.At);
        if (normal.lengthSquared < 1e-12f)
            return;
        if (Vector3.Dot(normal, outward) < 0)
            (b, c, normal) = (c, b, -normal);
        normal /= normal.length;
        foreach ((Vector3 at, Paint paint) in (ReadOnlySpan<(Vector3, Paint)>)[a, b, c])
            Corners.Add(new Corner(at, normal, Project(at, normal) / DETAIL_SIZE, paint));
    }

    /// <summary>The edge from a to b has the first paint, the opposite one the second.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outward, Paint first, Paint? second = null)
    {
        Triangle(outward, (a, first), (b, first), (c, second ?? first));
        Triangle(outward, (a, first), (c, second ?? first), (d, second ?? first));
    }

    /// <summary>Closes a ring of points.</summary>
    public void Lid(Vector3[] ring, Vector3 outward, Paint paint)
    {
        Vector3 middle = ring.Aggregate((sum, point) => sum + point) / ring.Length;
        for (int i = 0; i < ring.Length; i++)
            Triangle(outward, (middle, paint), (ring[i], paint), (ring[(i + 1) % ring.Length], paint));
    }

    /// <summary>A block that stands on a surface, with y up from it; its top is smaller than its foot by the taper.</summary>
    public void Block(Vector3 foot, Quaternion turn, Vector3 size, float taper, Paint paint, Paint? top = null)
    {
        Vector3[] signs = [new(-1, 0, -1), new(1, 0, -1), new(1, 0, 1), new(-1, 0, 1)];
        Vector3 up = turn * Vector3.up;
        Vector3[] low = Array.ConvertAll(signs, sign => foot + turn * Vector3.Scale(sign, size / 2));
        Vector3[] high = Array.ConvertAll(low, point => foot + (point - foot) * taper + up * size.y);
        Paint edge = (top ?? paint).Worn(0.18f);
        Quad(high[0], high[1], high[2], high[3], up, edge);
        Quad(low[0], low[1], low[2], low[3], -up, paint.Shade(0.6f));
        for (int i = 0, j = 1; i < low.Length; i++, j = (i + 1) % low.Length)
            Quad(low[i], low[j], high[j], high[i], (low[i] + low[j]) / 2 - foot, paint.Shade(0.6f), edge);
    }

    /// <summary>
    /// A body turned round a line along z. A profile that runs forward shows its outside, one that runs backward its inside,
    /// so a nozzle is one profile: core, inner wall, lip, shell.
    /// </summary>
    public void Lathe(Vector3 centre, int sides, params ReadOnlySpan<(float Z, float Radius, Paint Paint)> profile)
    {
        for (int i = 0; i + 1 < profile.Length; i++)
        {
            (float Z, float Radius, Paint Paint) a = profile[i];
            (float Z, float Radius, Paint Paint) b = profile[i + 1];
            for (int side = 0; side < sides; side++)
            {
                Vector3 from = Spoke(side), to = Spoke(side + 1), back = centre + Vector3.forward * a.Z,
                    front = centre + Vector3.forward * b.Z;
                Vector3 outward = (from + to).normalized * (b.Z - a.Z) - Vector3.forward * (b.Radius - a.Radius);
                Quad(back + from * a.Radius, back + to * a.Radius, front + to * b.Radius, front + from * b.Radius, outward,
                    a.Paint, b.Paint);
            }
        }

        Vector3 Spoke(int side) => Quaternion.Euler(0, 0, 360 * (side + 0.5f) / sides) * Vector3.up;
    }

    /// <summary>Adds a copy of another, moved, turned or mirrored but not scaled.</summary>
    public void Add(HullMesh other, Matrix place)
    {
        ReadOnlySpan<int> order = place.determinant < 0 ? [0, 2, 1] : [0, 1, 2];
        for (int i = 0; i < other.Corners.Count; i++)
        {
            Corner corner = other.Corners[i - i % 3 + order[i % 3]];
            Corners.Add(corner with { Position = place.MultiplyPoint(corner.Position), Normal = place.MultiplyVector(corner.Normal) });
        }
        Anchors.AddRange(other.Anchors.Select(anchor => anchor with { position = place.MultiplyPoint(anchor.position) }));
    }

    /// <summary>Blends normals over soft edges, large faces counting most: so a flat bevel shines like a rounded, machined edge.</summary>
    public void Smooth(float maxDegrees)
    {
        float limit = MathF.Cos(maxDegrees * Mathf.DEG_TO_RAD);
        ILookup<(int, int, int), (Vector3 Normal, float Area)> facesAt = Enumerable.Range(0, Corners.Count)
            .ToLookup(i => Snap(Corners[i].Position), i => (Corners[i].Normal, Area: Area(i - i % 3)));
        for (int i = 0; i < Corners.Count; i++)
        {
            Vector3 own = Corners[i].Normal;
            Vector3 sum = own * 1e-6f;
            foreach ((Vector3 normal, float area) in facesAt[Snap(Corners[i].Position)])
                sum += Vector3.Dot(normal, own) > limit ? normal * area : Vector3.zero;
            Corners[i] = Corners[i] with { Normal = sum / sum.length };
        }

        static (int, int, int) Snap(Vector3 p) =>
            (Mathf.RoundToInt(p.x * 2000), Mathf.RoundToInt(p.y * 2000), Mathf.RoundToInt(p.z * 2000));
    }

    /// <summary>Joins equal corners. The second texture coordinate holds gloss and glow.</summary>
    public Mesh ToMesh()
    {
        var numbers = new OrderedDictionary<Vertex, int>();
        int[] indices = new int[Corners.Count];
        for (int i = 0; i < indices.Length; i++)
        {
            (Vector3 position, Vector3 normal, Vector2 uv, Paint paint) = Corners[i];
            var vertex = new Vertex(position, uv, paint.Color, new Vector2(paint.Gloss, paint.Glow)) { normal = normal };
            numbers.TryAdd(vertex, numbers.Count, out indices[i]);
        }
        var mesh = new Mesh
        {
            vertices = [.. numbers.Keys.Select(vertex => vertex.position)],
            normals = [.. numbers.Keys.Select(vertex => vertex.normal)],
            uvs = [.. numbers.Keys.Select(vertex => vertex.uv)],
            uvs2 = [.. numbers.Keys.Select(vertex => vertex.uv2)],
            colors = [.. numbers.Keys.Select(vertex => vertex.color)],
            anchors = [.. Anchors],
        };
        mesh.SetTriangles(indices, 0);
        return mesh;
    }

    private float Area(int first) =>
        Vector3.Cross(Corners[first + 1].Position - Corners[first].Position, Corners[first + 2].Position - Corners[first].Position).length;

    private Vector2 Project(Vector3 point, Vector3 normal)
    {
        if (Grain is var (origin, along, across))
            return new Vector2(Vector3.Dot(point - origin, along), Vector3.Dot(point - origin, across));

        var facing = Vector3.Abs(normal);
        return facing.x > facing.y && facing.x > facing.z ? new Vector2(point.z, point.y)
            : facing.y > facing.z ? new Vector2(point.z, point.x + 0.37f)
            : new Vector2(point.x + 0.61f, point.y);
    }
}
