namespace Engine;

/// <summary>What tints a group of widgets; the game's forms are such owners.</summary>
public interface IWidgetOwner
{
    Color color { get; set; }
    Color finalColor { get; }
    float finalSaturation { get; }
}

/// <summary>A rectangle of the interface: a widget or a panel.</summary>
public abstract class UiRect : Component
{
    private static readonly Vector3[] s_corners = new Vector3[4];

    public IWidgetOwner? form { get; set; }
    [Serialize] public virtual float alpha { get; set; } = 1;

    /// <summary>The rectangle in the object's own space, after pending layout.</summary>
    public abstract Rect localRect { get; }

    /// <summary>Bottom left, top left, top right, bottom right. All rectangles share the array.</summary>
    public Vector3[] worldCorners
    {
        get
        {
            Rect rect = localRect;
            s_corners[0] = transform.PointToWorld(rect.min);
            s_corners[1] = transform.PointToWorld(new Vector2(rect.xMin, rect.yMax));
            s_corners[2] = transform.PointToWorld(rect.max);
            s_corners[3] = transform.PointToWorld(new Vector2(rect.xMax, rect.yMin));
            return s_corners;
        }
    }
}
