namespace Game.Worlds;

/// <summary>Marks a widget that lies over the map: a <see cref="NodePlate"/> folds away before it would show through.</summary>
public sealed class PlateCover : Component
{
    private static readonly List<PlateCover> s_shown = [];

    private Widget m_widget = null!;

    public static bool Covers(Rect place)
    {
        foreach (PlateCover cover in s_shown)
        {
            Vector3[] corners = cover.m_widget.worldCorners;
            if (Rect.MinMax(corners[0].x, corners[0].y, corners[2].x, corners[2].y).Overlaps(place))
                return true;
        }

        return false;
    }

    protected override void OnEnable()
    {
        m_widget = Get<Widget>()!;
        s_shown.Add(this);
    }

    protected override void OnDisable() => s_shown.Remove(this);
}
