namespace Engine;

/// <summary>A band through points that turns its face to the camera. The texture's x runs along it.</summary>
public abstract class StripRenderer : EffectRenderer
{
    /// <summary>The length that one repeat of the texture covers; 0 stretches it over the whole band.</summary>
    [Serialize] public float tile { get; set; }

    /// <summary>Repeats per second by which the texture runs towards the last point.</summary>
    [Serialize] public float scroll { get; set; }

    public sealed override Bounds bounds
    {
        get
        {
            var box = new Bounds(pointCount > 0 ? PointAt(0).position : transform.position, Vector3.zero);
            for (var i = 0; i < pointCount; i++)
                box.Encapsulate(new Bounds(PointAt(i).position, Vector3.one * PointAt(i).width));
            return box;
        }
    }

    private protected abstract int pointCount { get; }

    private protected sealed override bool hasQuads => pointCount > 1;

    internal sealed override void Fill(QuadBuffer into, in Viewpoint viewpoint)
    {
        var shift = (float)(Time.now * scroll % 1);
        var travelled = 0f;
        Point before = PointAt(0), point = before;
        Vertex lastLow = default, lastHigh = default;
        for (var i = 0; i < pointCount; i++)
        {
            var next = i + 1 < pointCount ? PointAt(i + 1) : point;
            var side = viewpoint.Across(point.position, next.position - before.position) * (point.width * grow.At(point.share) / 2);
            travelled += Vector3.Distance(before.position, point.position);
            var u = (tile > 0 ? travelled / tile : point.share) - shift;
            var look = Look(point.share);
            var low = look with { position = point.position - side, uv = new Vector2(u, 0) };
            var high = look with { position = point.position + side, uv = new Vector2(u, 1) };
            if (i > 0)
                ((ReadOnlySpan<Vertex>)[lastLow, lastHigh, high, low]).CopyTo(into.Add(1));
            (before, point, lastLow, lastHigh) = (point, next, low, high);
        }
    }

    private protected abstract Point PointAt(int index);

    /// <summary>A point in the world, its share of the way from 0 to 1, and the band's width there.</summary>
    private protected readonly record struct Point(Vector3 position, float share, float width);
}
