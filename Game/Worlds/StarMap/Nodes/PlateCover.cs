namespace Game.Worlds;

/// <summary>Marks a widget that lies over the map: a <see cref="NodePlate"/> keeps clear of it.</summary>
public sealed class PlateCover : Component
{
    /// <summary>Where less is left between a cover and the picture's edge, no text can be read there.</summary>
    private const float SLIT = 64;

    /// <summary>What stays free between words and a cover, or the picture's edge, beside them.</summary>
    private const float GAP = 8;

    private static readonly List<PlateCover> s_shown = [];

    private Widget m_widget = null!;

    private Rect Area
    {
        get
        {
            Vector3[] corners = m_widget.worldCorners;
            Vector2 edge = UiRoot.canvasSize / 2, slit = edge - Vector2.one * SLIT;
            Vector2 min = corners[0], max = corners[2];
            return Rect.MinMax(
                min.x < -slit.x ? -2 * edge.x : min.x, min.y < -slit.y ? -2 * edge.y : min.y,
                max.x > slit.x ? 2 * edge.x : max.x, max.y > slit.y ? 2 * edge.y : max.y);
        }
    }

    /// <summary>
    /// The way on which words come into the picture, and then straight up, down or aside clear of all covers; null when none leaves them as
    /// near to the point that they are about, or when that lies outside the picture.
    /// </summary>
    public static Vector2? FindWayOut(Rect words, Vector2 subject, float farthest)
    {
        Vector2 edge = UiRoot.canvasSize / 2 - new Vector2(GAP, 0);
        if (MathF.Abs(subject.x) > edge.x || MathF.Abs(subject.y) > edge.y)
            return null;

        Vector2 inside = Vector2.Max(-edge - words.min, Vector2.zero) + Vector2.Min(edge - words.max, Vector2.zero);
        words = new Rect(words.min + inside, words.size);
        if (!Covers(words))
            return inside;

        Vector2? shortest = null;
        foreach (PlateCover cover in s_shown)
        {
            Rect area = cover.Area;
            Try(new Vector2(0, area.yMax + GAP - words.yMin));
            Try(new Vector2(0, area.yMin - GAP - words.yMax));
            Try(new Vector2(area.xMax + GAP - words.xMin, 0));
            Try(new Vector2(area.xMin - GAP - words.xMax, 0));
        }

        return inside + shortest;

        void Try(Vector2 way)
        {
            var there = new Rect(words.min + way, words.size);
            if ((shortest is not { } best || way.length < best.length)
                && Vector2.Distance(there.center, subject) <= farthest && !Covers(there)
                && there.xMin >= -edge.x && there.xMax <= edge.x && there.yMin >= -edge.y && there.yMax <= edge.y)
            {
                shortest = way;
            }
        }
    }

    protected override void OnEnable()
    {
        m_widget = Get<Widget>()!;
        s_shown.Add(this);
    }

    protected override void OnDisable() => s_shown.Remove(this);

    private static bool Covers(Rect place)
    {
        foreach (PlateCover cover in s_shown)
        {
            if (cover.Area.Overlaps(place))
                return true;
        }

        return false;
    }
}
