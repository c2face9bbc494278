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
            for (int i = 0; i < pointCount; i++)
                box.Encapsulate(new Bounds(PointAt(i).position, Vector3.one * PointAt(i).width));
            return box;
        }
    }

    private protected abstract int pointCount { get; }

    private protected sealed override bool hasQuads => pointCount > 1;

    internal sealed override void Fill(QuadBuffer into, in Viewpoint viewpoint)
    {
        float shift = (float)(Time.now * scroll % 1);
        float travelled = 0f;
        Point before = PointAt(0), point = before;
        Vertex lastLow = default, lastHigh = default;
        for (int i = 0; i < pointCount; i++)
        {
            Point next = i + 1 < pointCount ? PointAt(i + 1) : point;
            Vector3 side = viewpoint.Across(point.position, next.position - before.position) * (point.width * grow.At(point.share) / 2);
            travelled += Vector3.Distance(before.position, point.position);
            float u = (tile > 0 ? travelled / tile : point.share) - shift;
            Vertex look = Look(point.share);
            Vertex low = look with { position = point.position - side, uv = new Vector2(u, 0) };
            Vertex high = look with { position = point.position + side, uv = new Vector2(u, 1) };
            if (i > 0)
                ((ReadOnlySpan<Vertex>)[lastLow, lastHigh, high, low]).CopyTo(into.Add(1));
            before = point;
            point = next;
            lastLow = low;
            lastHigh = high;
        }
    }

    private protected abstract Point PointAt(int index);

    /// <summary>A point in the world, its share of the way from 0 to 1, and the band's width there.</summary>
    private protected readonly record struct Point(Vector3 position, float share, float width);
}
