namespace Builder;

/// <summary>One corner of one triangle.</summary>
/// <param name="IsTrim">Whether shots pass through it.</param>
public record struct Corner(Vector3 Position, Vector3 Normal, Vector2 Uv, Paint Paint, bool IsTrim = false);

/// <summary>A hull in the making: loose triangles, three corners each, and the places where effects attach.</summary>
public sealed partial class HullMesh
{
    /// <summary>Nearer than this to the mirror plane counts as on it.</summary>
    public const float ON_PLANE = 1e-4f;

    /// <summary>How far windows stand out from their plate.</summary>
    public const float WINDOW_LIFT = 0.003f;

    private const int BOARDS = 4;

    /// <summary>How many times larger than a ship it is: what is small on a station needs no bevels.</summary>
    public float Grain { get; init; } = 1;

    /// <summary>Whether it shows panels at all.</summary>
    public bool IsWorked { get; init; } = true;

    public List<Corner> Corners { get; } = [];
    public List<MeshAnchor> Anchors { get; } = [];

    /// <summary>Plates that are kept clear for a <see cref="Sign"/>.</summary>
    public List<PlateTop> Boards { get; } = [];

    /// <param name="outward">Roughly where it faces; the corners are put in the order that says so.</param>
    public void Triangle(Vector3 outward, Spot a, Spot b, Spot c)
    {
        var normal = Vector3.Cross(b.At - a.At, c.At - a.At);
        if (normal.lengthSquared < 1e-12f)
            return;
        if (Vector3.Dot(normal, outward) < 0)
            (b, c, normal) = (c, b, -normal);
        normal /= normal.length;
        foreach (Spot spot in (ReadOnlySpan<Spot>)[a, b, c])
        {
            Vector2 flat = Project(spot.At, normal), uv = IsWorked && spot.Uv is { } chosen ? chosen : HullPanels.OnBare(flat);
            Corners.Add(new Corner(spot.At, spot.Normal ?? normal, uv, spot.Paint.StripedAt(flat)));
        }
    }

    /// <summary>Takes the best of some plates away, in case a sign wants to stand there: not on the belly, and rather on a flank.</summary>
    public void KeepClear(List<PlateTop> plates)
    {
        PlateTop[] best = [.. plates.Where(plate => plate is { Kind: not PanelKind.Open, Paint.Glow: 0, Normal.y: > -0.4f })
            .OrderByDescending(plate => MathF.Min(plate.Length, plate.Width) * (0.5f + MathF.Abs(plate.Normal.x))).Take(BOARDS)];
        Boards.AddRange(best);
        plates.RemoveAll(best.Contains);
    }

    /// <summary>Puts out the windows on a plate.</summary>
    public void Shutter(PlateTop plate)
    {
        for (int i = Corners.Count - 3; i >= 0; i -= 3)
        {
            Vector3 way = Corners[i].Position - plate.Centre;
            bool isOnIt = MathF.Abs(Vector3.Dot(way, plate.Normal)) < WINDOW_LIFT * 2 && way.length < (plate.Length + plate.Width) / 2;
            if (isOnIt && Corners[i].Paint.Glow > 0)
                Corners.RemoveRange(i, 3);
        }
    }

    /// <summary>Takes what was added from a corner on for looks alone: shots pass through it.</summary>
    public void MakeTrim(int first)
    {
        for (int i = first; i < Corners.Count; i++)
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
        Boards.AddRange(other.Boards.Select(board => board.In(place)));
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
            (Vector3 position, Vector3 normal, Vector2 uv, Paint paint, _) = Corners[i];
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
    /// <param name="sky">Knows this mesh.</param>
    /// <param name="length">The ship's.</param>
    public void DropBuried(OcclusionBaker sky, float length)
    {
        bool[] buried = new bool[Corners.Count / 3];
        Parallel.For(0, buried.Length, () => new RayFan(length * 2, OcclusionBaker.RAYS), (i, _, fan) =>
        {
            Vector3 a = Corners[i * 3].Position, toB = Corners[i * 3 + 1].Position - a, toC = Corners[i * 3 + 2].Position - a;
            System.Numerics.Vector3 normal = TriangleTree.ToVec(Vector3.Cross(toB, toC).normalized);
            float longest = MathF.Max((toB - toC).length, MathF.Max(toB.length, toC.length));
            int cuts = Math.Clamp((int)(longest / length * 50), 2, 7);
            var random = new Random(i);

            // An engine's core stays, though it may lie behind a bulkhead: icons take the colour of their flames from it.
            buried[i] = Corners.Slice(i * 3, 3).TrueForAll(corner => corner.Paint.Glow < 1);
            for (int b = 0; b < cuts; b++)
            {
                for (int c = 0; c < cuts - b && buried[i]; c++)
                    buried[i] = sky.IsBuried(TriangleTree.ToVec(a + (toB * (b + 1 / 3f) + toC * (c + 1 / 3f)) / cuts), normal, random, fan);
            }
            return fan;
        }, _ => { });
        Corner[] seen = [.. Corners.Where((_, i) => !buried[i / 3])];
        Corners.Clear();
        Corners.AddRange(seen);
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
