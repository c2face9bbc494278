namespace Engine;

/// <summary>A point of a <see cref="Curve"/>, with the slopes before and behind it. An infinite slope makes a step.</summary>
[Serialize]
public struct CurveKey(float time, float value, float inTangent = 0, float outTangent = 0)
{
    public float time = time, value = value, inTangent = inTangent, outTangent = outTangent;
}

/// <summary>A value over time: cubic Hermite pieces between keys, level beyond both ends.</summary>
[Serialize]
public sealed class Curve
{
    /// <summary>In the order of time. May be changed in place.</summary>
    public CurveKey[] keys;

    public Curve() => keys = [];

    public Curve(params CurveKey[] keys) => this.keys = keys;

    public static IReadOnlyList<string> names { get; } = ["linear", "in", "out", "in-out", "back"];

    public int length => keys.Length;

    /// <summary>The time of the last key.</summary>
    public float duration => keys.Length == 0 ? 0 : keys[^1].time;

    public static Curve Linear(float startTime, float start, float endTime, float end)
    {
        float slope = endTime == startTime ? 0 : (end - start) / (endTime - startTime);
        return new Curve(new CurveKey(startTime, start, slope, slope), new CurveKey(endTime, end, slope, slope));
    }

    public static Curve EaseInOut(float startTime, float start, float endTime, float end) =>
        new(new CurveKey(startTime, start), new CurveKey(endTime, end));

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    /// <summary>One of <see cref="names"/>, from (0, 0) to (1, 1).</summary>
    public static Curve? Named(string name) => name switch
    {
        "linear" => Ease(1, 1),
        "in" => Ease(0, 2),
        "out" => Ease(2, 0),
        "in-out" => Ease(0, 0),
        "back" => Ease(4.7f, 0),
        _ => null,
    };

    /// <summary>A smooth curve through the points (time, value) that never swings beyond them.</summary>
    public static Curve Through(params ReadOnlySpan<Vector2> points)
    {
        var keys = new CurveKey[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            float before = i > 0 ? Slope(points[i - 1], points[i]) : points.Length > 1 ? Slope(points[0], points[1]) : 0;
            float after = i + 1 < points.Length ? Slope(points[i], points[i + 1]) : before;
            float tangent = before * after > 0 ? 2 * before * after / (before + after) : 0;
            keys[i] = new CurveKey(points[i].x, points[i].y, tangent, tangent);
        }

        return new Curve(keys);

        static float Slope(Vector2 a, Vector2 b) => b.x > a.x ? (b.y - a.y) / (b.x - a.x) : 0;
    }

    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (!(time > keys[0].time))
            return keys[0].value;
        if (time >= keys[^1].time)
            return keys[^1].value;

        int next = 1;
        while (keys[next].time <= time)
            next++;
        CurveKey a = keys[next - 1], b = keys[next];
        if (float.IsInfinity(a.outTangent) || float.IsInfinity(b.inTangent))
            return a.value;

        float span = b.time - a.time, t = (time - a.time) / span, rest = 1 - t;
        return a.value + (b.value - a.value) * t * t * (3 - 2 * t) + span * t * rest * (a.outTangent * rest - b.inTangent * t);
    }

    private static Curve Ease(float startSlope, float endSlope) =>
        new(new CurveKey(0, 0, startSlope, startSlope), new CurveKey(1, 1, endSlope, endSlope));
}
