namespace Game.Worlds;

/// <summary>Marks a widget that lies over the map: a <see cref="NodePlate"/> keeps clear of it.</summary>
public sealed class PlateCover : Component
{
    /// <summary>Where less is left between a cover and the picture's edge, no text can be read there.</summary>
    private const float SLIT = 64;

    /// <summary>What stays free between a cover and the words beside it.</summary>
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
    /// The shortest way, straight up, down or aside, on which words come clear of all covers; null when none leaves them as near to the
    /// point that they are about.
    /// </summary>
    public static Vector2? FindWayOut(Rect words, Vector2 subject, float farthest)
    {
        if (!Covers(words))
            return Vector2.zero;

        Vector2? shortest = null;
        foreach (PlateCover cover in s_shown)
        {
            Rect area = cover.Area;
            Try(new Vector2(0, area.yMax + GAP - words.yMin));
            Try(new Vector2(0, area.yMin - GAP - words.yMax));
            Try(new Vector2(area.xMax + GAP - words.xMin, 0));
            Try(new Vector2(area.xMin - GAP - words.xMax, 0));
        }

        return shortest;

        void Try(Vector2 way)
        {
            if ((shortest is not { } best || way.length < best.length)
                && Vector2.Distance(words.center + way, subject) <= farthest && !Covers(new Rect(words.min + way, words.size)))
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
