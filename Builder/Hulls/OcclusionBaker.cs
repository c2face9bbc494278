using Vec = System.Numerics.Vector3;

namespace Builder;

/// <summary>
/// Darkens recesses: random rays over the hemisphere ask how much open sky a vertex sees, and its alpha keeps the answer.
/// </summary>
/// <param name="colliders">What casts shadows. A mirrored half belongs among them, or the middle of the ship is too bright.</param>
/// <param name="rayLength">How far a shadow reaches. What is hit at that distance still lets half the light through.</param>
public sealed class OcclusionBaker(IEnumerable<Mesh> colliders, float rayLength = 1)
{
    public const int RAYS = 128;

    private const float DARKEST = 0.4f, LEAST_COSINE = 0.1f, STEEP = 0.9f, LEAST_SEEN = 0.65f, OFFSET = 0.001f;
    private const int MOST_DRAWS = 100;

    // Each batch has a random source of its own, so the result does not depend on how the cores share them.
    private const int BATCH = 256;

    // Drawing rays takes longer than casting them, so each sample takes one of these and turns it at random.
    private static readonly RayPattern[] s_patterns = DrawPatterns(256, new Random(1));

    private readonly TriangleTree m_tree = new(colliders);

    /// <summary>Sets the alphas, from 102 to 255, and keeps the colours. The same mesh under the same name gets the same ones.</summary>
    public static void Calculate(Mesh mesh, Vector3 worldPos, IEnumerable<Mesh> colliders, float rayLength = 1)
    {
        // Normals that were bent for shading would send rays into their own surface.
        var copy = new Mesh();
        copy.CopyFrom(mesh);
        copy.RecalculateNormals();

        List<Sample> samples = GetSamples(copy, worldPos);
        float[] values = new OcclusionBaker(colliders, rayLength)
            .Measure(samples, mesh.name.Aggregate(0, (seed, letter) => seed * 31 + letter));
        var totals = new (float Sum, int Count)[mesh.vertices.Length];
        foreach ((Sample sample, float value) in samples.Zip(values))
        {
            foreach (int vertex in sample.Vertices)
                totals[vertex] = (totals[vertex].Sum + value, totals[vertex].Count + 1);
        }

        Color32[] colors = mesh.colors.Length == totals.Length ? mesh.colors : [.. totals.Select(_ => (Color32)Color.white)];
        mesh.colors = [.. colors.Zip(totals, (color, total) => new Color32(color.r, color.g, color.b, ToAlpha(total.Sum / total.Count)))];
    }

    /// <summary>Gives each vertex the colour that the texture has at its first coordinate.</summary>
    public static void TextureToVertexColor(Mesh mesh, Picture32 texture)
    {
        mesh.colors = Array.ConvertAll(mesh.uvs, uv =>
        {
            // Coordinates rise from the bottom, and a picture's rows begin at the top.
            float x = uv.x * texture.width - 0.5f, y = (1 - uv.y) * texture.height - 0.5f;
            int left = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
            Color Blend(int line) => Color.Lerp(At(left, line), At(left + 1, line), x - left);
            var color = Color.Lerp(Blend(row), Blend(row + 1), y - row);
            return new Color32((byte)(color.r * 255), (byte)(color.g * 255), (byte)(color.b * 255), (byte)(color.a * 255));
        });

        Color At(int x, int y) => texture[Math.Clamp(x, 0, texture.width - 1), Math.Clamp(y, 0, texture.height - 1)];
    }

    /// <summary>Evenly spread over the hemisphere, but for those that would graze the surface.</summary>
    public static Vec GetRandomDirection(Vec normal, Random random)
    {
        const int BITS = 21, MASK = (1 << BITS) - 1;
        for (int draw = 0; draw < MOST_DRAWS; draw++)
        {
            long bits = random.NextInt64();
            Vec point = new Vec(bits & MASK, bits >> BITS & MASK, bits >> 2 * BITS) * (2f / MASK) - Vec.One;
            float length = point.Length();
            if (length <= 1 && Vec.Dot(normal, point) >= LEAST_COSINE * length)
                return point / length;
        }
        return normal;
    }

    /// <summary>From 0, walled in, to 1 under the open sky.</summary>
    public float CalculateAccessibility(Vec point, Vec normal, Random random, RayFan fan)
    {
        if (normal == Vec.Zero)
            return 1;

        RayPattern pattern = s_patterns[random.Next(s_patterns.Length)];
        fan.Aim(point, Vec.Normalize(normal), pattern, random.NextSingle() * MathF.Tau);
        m_tree.Cast(fan, fan.All);

        float sum = 0f;
        for (int i = 0; i < RAYS; i++)
            sum += fan.GetDistance(i) is { } distance ? (1 - float.Exp(-MathF.Log(2) * distance / rayLength)) * pattern.Z[i] : 1;
        return sum / RAYS;
    }

    /// <summary>Whether an eye that looks at a point from ahead sees it past most of what stands before it.</summary>
    public bool IsInView(Vec point, Vec normal, RayFan fan)
    {
        RayPattern pattern = s_patterns[0];
        fan.Aim(point, normal, pattern, 0);
        m_tree.Cast(fan, fan.All);
        IEnumerable<int> steep = Enumerable.Range(0, RAYS).Where(ray => pattern.Z[ray] > STEEP);
        return steep.Average(ray => fan.GetDistance(ray) is null ? 1 : 0) > LEAST_SEEN;
    }

    /// <summary>Whether a point lies within a solid, or so deep that no ray from it finds the sky.</summary>
    public bool IsBuried(Vec point, Vec normal, Random random, RayFan fan)
    {
        fan.Aim(point + normal * OFFSET, normal, s_patterns[random.Next(s_patterns.Length)], 0);

        // The steepest bunch tells it already for most points that are seen.
        uint rest = fan.All >> 1;
        m_tree.Cast(fan, fan.All ^ rest);
        if (fan.Escapes(fan.All ^ rest))
            return false;
        m_tree.Cast(fan, rest);
        return !fan.Escapes(rest);
    }

    private static RayPattern[] DrawPatterns(int count, Random random) =>
        [.. Enumerable.Range(0, count * RAYS).Select(_ => GetRandomDirection(Vec.UnitZ, random)).Chunk(RAYS)
            .Select(rays => new RayPattern(rays))];

    /// <summary>
    /// One for all vertices that share a place, and one just inside each corner: so shadows follow curves as well as facets.
    /// </summary>
    private static List<Sample> GetSamples(Mesh mesh, Vector3 worldPos)
    {
        Vector3[] points = mesh.vertices;
        Vector3[] normals = mesh.normals;
        var smoothNormals = new Vector3[points.Length];
        List<Sample> samples = [];
        foreach (IGrouping<Vector3, int> group in Enumerable.Range(0, points.Length).GroupBy(i => points[i]))
        {
            Vector3 normal = group.Aggregate(Vector3.zero, (sum, i) => sum + normals[i]).normalized;
            foreach (int i in group)
                smoothNormals[i] = normal;
            samples.Add(new Sample(worldPos + group.Key + normal * OFFSET, normal, [.. group]));
        }

        foreach (int[] triangle in TriangleTree.GetTriangles(mesh))
        {
            Vector3 a = points[triangle[0]];
            Vector3 b = points[triangle[1]];
            Vector3 c = points[triangle[2]];
            bool hasArea = Vector3.Cross(b - a, c - a).lengthSquared > 0;
            samples.AddRange(triangle.Select(i => new Sample(
                worldPos + points[i] + ((a + b + c) / 3 - points[i] + smoothNormals[i]) * OFFSET, hasArea ? normals[i]
                    : Vector3.zero, [i])));
        }
        return samples;
    }

    private static byte ToAlpha(float openness) => (byte)(Math.Min(1, DARKEST + (1 - DARKEST) * openness) * 255);

    private float[] Measure(List<Sample> samples, int seed)
    {
        float[] values = new float[samples.Count];
        Parallel.For(0, (samples.Count + BATCH - 1) / BATCH, batch =>
        {
            var random = new Random(seed + batch);
            var fan = new RayFan(rayLength, RAYS);
            for (int i = batch * BATCH; i < Math.Min(samples.Count, (batch + 1) * BATCH); i++)
                values[i] =
                    CalculateAccessibility(TriangleTree.ToVec(samples[i].Point), TriangleTree.ToVec(samples[i].Normal), random, fan);
        });
        return values;
    }

    private readonly record struct Sample(Vector3 Point, Vector3 Normal, int[] Vertices);
}
