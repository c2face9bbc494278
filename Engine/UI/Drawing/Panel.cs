namespace Engine;

public enum Clipping { None = 0, Soft = 3 }

/// <summary>
/// Draws the widgets below it from one buffer, and may clip them. Panels are drawn by <see cref="formDepth"/>, <see cref="depth"/>
/// and age; but one that differs in neither from the panel around it is drawn where it stands among that panel's widgets.
/// </summary>
public class Panel : UiRect, IRaysOnly
{
    /// <summary>A clip region reaches this far past a rectangle's side that it is not meant to cut: room for shadows and badges.</summary>
    internal const float SIDE_ROOM = 32;

    private const float SPRING_STRENGTH = 13;

    public Panel() => batch = new PanelBatch(this);

    [Serialize] public int depth { get; set; }

    /// <summary>The depth of the window. A panel that has neither this nor a form takes that of the panel around it.</summary>
    public int formDepth { get; set; }
    [Serialize] public Clipping clipping { get; set; }

    /// <summary>Centre and size of the clip region. Without a size it is the rectangle of the object's widget.</summary>
    [Serialize] public Vector4 baseClip { get; set; }

    /// <summary>Moves the clip region, and the widget that it follows, away from the object.</summary>
    public Vector2 clipOffset
    {
        get => Get<Widget>()?.scrolled ?? field;
        set
        {
            field = value;
            Get<Widget>()?.scrolled = value;
        }
    }

    /// <summary>Over how many units the content fades out towards the sides, and towards top and bottom.</summary>
    [Serialize] public Vector2 softness { get; set; }

    /// <summary>How far the upper left and the lower right corner are cut off, as those of plates are.</summary>
    [Serialize] public float cut { get; set; }

    public override Rect localRect
    {
        get
        {
            var size = new Vector2(baseClip.z, baseClip.w);
            if (size != Vector2.zero)
                return new Rect(new Vector2(baseClip.x, baseClip.y) + clipOffset - size / 2, size);
            return Get<Widget>()?.localRect ?? new Rect(-UiRoot.canvasSize / 2, UiRoot.canvasSize);
        }
    }

    public IReadOnlyList<DrawCall> drawCalls => batch.drawCalls;

    internal PanelBatch batch { get; }

    /// <summary>Brings the order of all panels, and their geometry, up to date at once.</summary>
    public static void SortAll() => UiFrame.Refresh();

    /// <summary>Brings geometry and draw calls up to date at once instead of before the next picture.</summary>
    public void Refresh() => UiFrame.Refresh();

    /// <summary>Moves the widgets under <paramref name="target"/> into the clip region. False when they are there already.</summary>
    public bool Constrain(Transform target, bool instant)
    {
        Bounds bounds = Widget.BoundsOf(target, transform, inactive: false);
        Rect region = localRect;
        Vector2 shift = default;
        for (int axis = 0; axis < 2; axis++)
        {
            float fromLow = region.min[axis] - bounds.min[axis], fromHigh = region.max[axis] - bounds.max[axis];
            shift[axis] = Mathf.Clamp(0, MathF.Min(fromLow, fromHigh), MathF.Max(fromLow, fromHigh));
        }
        if (shift == Vector2.zero)
            return false;

        Vector3 inWorld = transform.VectorToWorld(shift);
        Vector3 goal = target.localPosition + (target.parent?.VectorToLocal(inWorld) ?? inWorld);
        if (instant)
            target.localPosition = goal;
        else
            Spring.Begin(target.obj, goal, SPRING_STRENGTH);
        return true;
    }

    protected override void OnEnable() => UiFrame.panels.Add(this);

    protected override void OnDisable() => UiFrame.panels.Remove(this);

    protected override void OnDestroy() => batch.Dispose();
}
