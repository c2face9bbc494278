using Vec = System.Numerics.Vector3;

namespace Builder;

/// <summary>Darkens recesses: from every corner, rays over the hemisphere ask how much open sky it sees.</summary>
public static class HullShadows
{
    public const float DARKEST = 0.4f;

    private const int RAYS = 48, LEAF = 4;
    private const float GOLDEN_ANGLE = 2.399963f;

    // Evenly spread and denser towards the normal, so that a plain mean weighs them as diffuse light does.
    private static readonly Vec[] s_rays =
    [
        .. from i in Enumerable.Range(0, RAYS)
           let share = (i + 0.5f) / RAYS
           let off = MathF.Sqrt(share)
           select new Vec(off * MathF.Cos(i * GOLDEN_ANGLE), off * MathF.Sin(i * GOLDEN_ANGLE), MathF.Sqrt(1 - share)),
    ];

    /// <summary>For each corner of each triangle, from <see cref="DARKEST"/> to 1.</summary>
    public static float[] Bake(Vector3[] corners, float reach)
    {
        var points = Array.ConvertAll(corners, corner => new Vec(corner.x, corner.y, corner.z));
        Face[] faces = [.. points.Chunk(3).Select(three => new Face(three[0], three[1] - three[0], three[2] - three[0]))];
        var tree = new Box([.. faces]);
        var openness = new float[points.Length];

        // The triangles of one flat face share their corners' light: a third fewer rays, and the corners can be joined.
        var shared = Enumerable.Range(0, points.Length).GroupBy(i => (points[i], Vec.Round(faces[i / 3].Normal * 8)));
        Parallel.ForEach(shared, group =>
        {
            var sky = Sky(tree, faces[group.First() / 3], points[group.First()], reach);
            foreach (var i in group)
                openness[i] = DARKEST + (1 - DARKEST) * MathF.Pow(sky, 1.5f);
        });
        return openness;
    }

    private static float Sky(Box tree, Face face, Vec corner, float reach)
    {
        var normal = face.Normal;
        var side = Vec.Normalize(Vec.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vec.UnitY : Vec.UnitX));
        var other = Vec.Cross(normal, side);

        // A little inside the triangle and above it, or a corner in a crease would see only its neighbour.
        var origin = Vec.Lerp(corner, face.Middle, 0.06f) + normal * 0.004f;
        var open = 0f;
        foreach (var ray in s_rays)
        {
            var way = side * ray.X + other * ray.Y + normal * ray.Z;
            var distance = tree.Hit(origin, way, Vec.One / way, reach);
            open += distance >= reach ? 1 : MathF.Sqrt(distance / reach) * 0.6f;
        }
        return open / RAYS;
    }

    private readonly record struct Face(Vec Corner, Vec U, Vec V)
    {
        public Vec Middle => Corner + (U + V) / 3;
        public Vec Normal => Vec.Normalize(Vec.Cross(U, V));

        public float Hit(Vec origin, Vec way, float reach)
        {
            Vec across = Vec.Cross(way, V), offset = origin - Corner, lifted = Vec.Cross(offset, U);
            var scale = 1 / Vec.Dot(U, across);
            float u = Vec.Dot(offset, across) * scale, v = Vec.Dot(way, lifted) * scale, distance = Vec.Dot(V, lifted) * scale;
            return u >= 0 && v >= 0 && u + v <= 1 && distance > 0.001f && distance < reach ? distance : reach;
        }
    }

    /// <summary>A tree of boxes, each split at the median of its longest side.</summary>
    private sealed class Box
    {
        private readonly Vec m_min = new(float.MaxValue), m_max = new(float.MinValue);
        private readonly Face[] m_faces = [];
        private readonly Box? m_first, m_second;

        public Box(Face[] faces)
        {
            foreach (var face in faces)
            {
                m_min = Vec.Min(m_min, face.Corner + Vec.Min(Vec.Zero, Vec.Min(face.U, face.V)));
                m_max = Vec.Max(m_max, face.Corner + Vec.Max(Vec.Zero, Vec.Max(face.U, face.V)));
            }
            if (faces.Length <= LEAF)
            {
                m_faces = faces;
                return;
            }
            var size = m_max - m_min;
            var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
            Array.Sort(Array.ConvertAll(faces, face => face.Middle[axis]), faces);
            (m_first, m_second) = (new Box(faces[..(faces.Length / 2)]), new Box(faces[(faces.Length / 2)..]));
        }

        public float Hit(Vec origin, Vec way, Vec inverseWay, float reach)
        {
            Vec a = (m_min - origin) * inverseWay, b = (m_max - origin) * inverseWay, near = Vec.MinNative(a, b), far = Vec.MaxNative(a, b);
            if (Largest(near, 0) > -Largest(-far, -reach))
                return reach;

            foreach (var face in m_faces)
                reach = face.Hit(origin, way, reach);
            return m_first is null ? reach : m_second!.Hit(origin, way, inverseWay, m_first.Hit(origin, way, inverseWay, reach));
        }

        private static float Largest(Vec of, float atLeast) => float.MaxNative(float.MaxNative(of.X, of.Y), float.MaxNative(of.Z, atLeast));
    }
}
