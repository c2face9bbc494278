namespace Builder;

/// <summary>One corner of one triangle.</summary>
/// <param name="Choice">Of a <see cref="Sign"/>: one of the places where it may stand.</param>
/// <param name="IsTrim">Whether shots pass through it.</param>
public record struct Corner(Vector3 Position, Vector3 Normal, Vector2 Uv, Paint Paint, SignChoice? Choice = null, bool IsTrim = false);

/// <summary>A hull in the making: loose triangles, three corners each, and the places where effects attach.</summary>
public sealed partial class HullMesh
{
    /// <summary>Nearer than this to the mirror plane counts as on it.</summary>
    public const float ON_PLANE = 1e-4f;

    /// <summary>The least alpha of a sign that is seen whole.</summary>
    private const byte OPEN = 225;

    /// <summary>How many times larger than a ship it is: what is small on a station needs no bevels.</summary>
    public float Grain { get; init; } = 1;

    public List<Corner> Corners { get; } = [];
    public List<MeshAnchor> Anchors { get; } = [];

    /// <param name="outward">Roughly where it faces; the corners are put in the order that says so.</param>
    public void Triangle(Vector3 outward, (Vector3 At, Paint Paint, Vector2? Uv) a, (Vector3 At, Paint Paint, Vector2? Uv) b,
        (Vector3 At, Paint Paint, Vector2? Uv) c)
    {
        var normal = Vector3.Cross(b.At - a.At, c.At - a.At);
        if (normal.lengthSquared < 1e-12f)
            return;
        if (Vector3.Dot(normal, outward) < 0)
            (b, c, normal) = (c, b, -normal);
        normal /= normal.length;
        foreach ((Vector3 at, Paint paint, Vector2? uv) in (ReadOnlySpan<(Vector3, Paint, Vector2?)>)[a, b, c])
            Corners.Add(new Corner(at, normal, uv ?? HullPanels.OnBare(Project(at, normal)), paint));
    }

    /// <summary>Gives a cell's corners, which are those from a number on, the normals of the round surface that it is a part of.</summary>
    /// <param name="points">Where they lie, in the order of a <see cref="Quad"/>.</param>
    public void Bend(int first, Skin skin, int row, int column, Vector3[] points) => Bend(first, point =>
    {
        int corner = Array.IndexOf(points, point);
        return skin.Bent(row + (corner is 1 or 2 ? 1 : 0), column + (corner is 2 or 3 ? 1 : 0), skin.Normal(row, column));
    });

    /// <summary>Gives the corners from a number on the normals of the round surface that they stand for.</summary>
    public void Bend(int first, Func<Vector3, Vector3> normalAt)
    {
        for (int i = first; i < Corners.Count; i++)
            Corners[i] = Corners[i] with { Normal = normalAt(Corners[i].Position) };
    }

    /// <summary>Takes all that is here for looks alone: shots pass through it, and none start from it.</summary>
    public void MakeTrim()
    {
        Anchors.Clear();
        for (int i = 0; i < Corners.Count; i++)
            Corners[i] = Corners[i] with { IsTrim = true };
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

    /// <summary>Soot lies round the mouths of engines and guns, and further ahead of an engine than beside it.</summary>
    public void Blacken()
    {
        for (int i = 0; i < Corners.Count; i++)
        {
            Vector3 position = Corners[i].Position;
            Paint paint = Corners[i].Paint;
            float soot = paint.Glow > 0 ? 0 : Anchors.Select(SootAt).DefaultIfEmpty().Max();
            Corners[i] = Corners[i] with { Paint = paint.Shade(1 - 0.65f * soot) };

            float SootAt(MeshAnchor anchor)
            {
                Vector3 way = position - anchor.position;
                return Mathf.Clamp01(1.5f - (way with { z = way.z / 2 }).length / (anchor.radius * 1.6f));
            }
        }
    }

    /// <summary>Joins equal corners. The second texture coordinate holds gloss and glow.</summary>
    public Mesh ToMesh()
    {
        var numbers = new OrderedDictionary<Vertex, int>();
        int[] indices = new int[Corners.Count];
        for (int i = 0; i < indices.Length; i++)
        {
            (Vector3 position, Vector3 normal, Vector2 uv, Paint paint, _, _) = Corners[i];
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
            anchors = [.. Anchors, .. SolidBox()],
        };
        mesh.SetTriangles(indices, 0);
        return mesh;
    }

    /// <summary>Leaves out the triangles that lie within other parts, where nobody sees them: often a fifth of a ship.</summary>
    /// <param name="length">The ship's.</param>
    public void DropBuried(float length)
    {
        var baker = new OcclusionBaker([ToMesh()]);
        bool[] buried = new bool[Corners.Count / 3];
        Parallel.For(0, buried.Length, () => new RayFan(length * 2, OcclusionBaker.RAYS), (i, _, fan) =>
        {
            Vector3 a = Corners[i * 3].Position, b = Corners[i * 3 + 1].Position, c = Corners[i * 3 + 2].Position;
            System.Numerics.Vector3 normal = TriangleTree.ToVec(Vector3.Cross(b - a, c - a).normalized);
            float longest = MathF.Max(Vector3.Distance(a, b), MathF.Max(Vector3.Distance(b, c), Vector3.Distance(c, a)));
            int cuts = Math.Clamp((int)(longest / length * 50), 2, 7);
            var random = new Random(i);
            buried[i] = Enumerable.Range(0, cuts * cuts).Select(cell => ((cell / cuts + 1 / 3f) / cuts, (cell % cuts + 1 / 3f) / cuts))
                .Where(((float B, float C) share) => share.B + share.C < 1).All(((float B, float C) share) =>
                    baker.IsBuried(TriangleTree.ToVec(a + (b - a) * share.B + (c - a) * share.C), normal, random, fan));
            return fan;
        }, _ => { });
        Corner[] seen = [.. Corners.Where((_, i) => !buried[i / 3])];
        Corners.Clear();
        Corners.AddRange(seen);
    }

    /// <summary>Leaves each sign in the first place where nothing stands before it, judged by the shadows of the finished mesh.</summary>
    public void ClearSigns(Mesh baked)
    {
        int[] indices = baked.GetTriangles(0);
        var shown = Enumerable.Range(0, indices.Length).Where(i => Corners[i].Choice is not null)
            .GroupBy(i => Corners[i].Choice!, i => baked.colors[indices[i]].a)
            .Where(choice => choice.Min() >= OPEN).Select(choice => choice.Key)
            .GroupBy(choice => choice.Sign).Select(choices => choices.MinBy(choice => choice.Rank)).ToHashSet();
        baked.SetTriangles([.. indices.Where((_, i) => Corners[i].Choice is not { } choice || shown.Contains(choice))], 0);
    }

    /// <summary>The least and the greatest corner of all but the trim; none where that is the whole hull.</summary>
    private IEnumerable<MeshAnchor> SolidBox()
    {
        Vector3[] solid = [.. Corners.Where(corner => !corner.IsTrim).Select(corner => corner.Position)];
        return solid.Length == 0 || solid.Length == Corners.Count
            ? []
            : [new MeshAnchor("solid", solid.Aggregate(Vector3.Min), 0), new MeshAnchor("solid", solid.Aggregate(Vector3.Max), 0)];
    }

    private float Area(int first) =>
        Vector3.Cross(Corners[first + 1].Position - Corners[first].Position, Corners[first + 2].Position - Corners[first].Position).length;

    private static Vector2 Project(Vector3 point, Vector3 normal)
    {
        var facing = Vector3.Abs(normal);
        return facing.x > facing.y && facing.x > facing.z ? new Vector2(point.z, point.y)
            : facing.y > facing.z ? new Vector2(point.z, point.x + 0.37f)
            : new Vector2(point.x + 0.61f, point.y);
    }
}
