namespace Engine;

/// <summary>
/// Beside a camera: the colliders on its layers are hit areas. Under a <see cref="UiRoot"/> it also makes the camera show the canvas.
/// The static members tell about the one pointer; <see cref="UiEvents"/> sends the messages.
/// </summary>
public class UiCamera : Component
{
    internal const float USUAL_DRAG_THRESHOLD = 10;

    private const float REACH = 10_000;

    private static readonly List<UiCamera> s_all = [];
    private static readonly List<RayHit> s_rayHits = [];
    private static readonly List<Collider> s_hits = [];

    /// <summary>The present press, or the pointer at rest.</summary>
    public static Touch? touch => UiEvents.touch;
    public static SceneObject? hovered => UiEvents.touch.current.Alive();

    /// <summary>Where in the world the pointer last met a hit area.</summary>
    public static Vector3 lastHit { get; private set; }
    public static bool pointerOverUi => hovered is not null || Overlay.hasPointer;

    /// <summary>Gets a copy of every message.</summary>
    public static SceneObject? genericHandler { get; set; }

    /// <summary>Asked at each press whether what it has met hears it. If not, the press can only scroll the list around.</summary>
    public static Func<SceneObject, bool>? takesPress { get; set; }

    /// <summary>What was pressed last; typed text and keys go there.</summary>
    public static SceneObject? selected
    {
        get => UiEvents.selected;
        set => UiEvents.Select(value);
    }

    public Camera camera => field ??= GetOrAdd<Camera>();

    /// <summary>Pixels that a press may move before it is a drag.</summary>
    [Serialize] public float dragThreshold { get; set; } = USUAL_DRAG_THRESHOLD;

    internal static List<UiCamera> all => s_all;

    /// <summary>All hit areas under the pointer, the frontmost first.</summary>
    public static void HitsUnderTouch(List<Collider> into) => HitsAt(Input.pointer, into);

    /// <summary>What a press at this pixel would reach, as things stand now.</summary>
    public static SceneObject? HitAt(Vector2 pixel)
    {
        UiFrame.Refresh();
        return Frontmost(pixel);
    }

    /// <summary>For whoever is being dragged and has just stepped aside: what lies behind is dragged instead, from the start.</summary>
    public static void PassDragOn() => UiEvents.PassOn();

    /// <summary>For whoever has just been clicked, and was only in the way: something that lies behind is clicked as well.</summary>
    public static void PassClickOn(SceneObject target) => UiEvents.PassClickOn(target);

    public static UiCamera? ForLayer(int layer)
    {
        foreach (UiCamera candidate in s_all)
        {
            if (candidate.camera.Sees(layer))
                return candidate;
        }
        return null;
    }

    /// <summary>The pixel at which a point of the world, on or near an object of the interface, is shown.</summary>
    public static Vector2 ToPixel(SceneObject target, Vector3 point) =>
        Showing(target) is { } shown ? shown.camera.WorldToScreen(point) : Canvas.toPixels.MultiplyPoint(point);

    /// <summary>Where a pixel lies in the own space of an object of the interface.</summary>
    public static Vector2 ToLocal(Transform target, Vector2 pixel) => target.PointToLocal(RayAt(Showing(target.obj), pixel).origin);

    protected override void OnEnable()
    {
        s_all.Add(this);
        FitCanvas();
    }

    protected override void OnDisable() => s_all.Remove(this);

    internal void FitCanvas()
    {
        if (InParents<UiRoot>() is { } root)
        {
            camera.orthographic = true;
            camera.orthographicSize = root.activeHeight / 2f;
            camera.near = -REACH;
            camera.far = REACH;
        }
    }

    /// <summary>Null for what an overlay canvas draws.</summary>
    internal static UiCamera? Showing(SceneObject target)
    {
        PanelBatch? batch = target.InParents<Panel>()?.batch;
        return batch?.overlay is not null ? null : ForLayer(batch is { layer: not 0 } ? batch.layer : target.layer);
    }

    internal static SceneObject? Frontmost(Vector2 pixel)
    {
        HitsAt(pixel, s_hits);
        return s_hits.Count > 0 ? s_hits[0].obj : null;
    }

    private static Ray RayAt(UiCamera? shown, Vector2 pixel) =>
        shown?.camera.ScreenRay(pixel) ?? new Ray(Canvas.toPixels.inverse.MultiplyPoint(pixel) + Vector3.back * REACH, Vector3.forward);

    private static void HitsAt(Vector2 pixel, List<Collider> into)
    {
        into.Clear();
        AddPanelHits(null, RayAt(null, pixel), into);
        s_all.Sort(static (a, b) => (b.camera.depth, b.id).CompareTo((a.camera.depth, a.id)));
        foreach (UiCamera shown in s_all)
        {
            if (!shown.camera.live)
                continue;
            Ray ray = RayAt(shown, pixel);
            AddPanelHits(shown.camera, ray, into);
            Physics.RaycastAll(ray, shown.camera.far - shown.camera.near, s_rayHits);
            foreach (RayHit hit in s_rayHits)
            {
                if (shown.camera.Sees(hit.collider.obj.layer) && hit.collider.InParents<Panel>() is null)
                    AddHit(hit.collider, hit.point, into);
            }
        }
    }

    private static void AddPanelHits(Camera? camera, Ray ray, List<Collider> into)
    {
        for (int i = UiFrame.hitAreas.Count - 1; i >= 0; i--)
        {
            HitArea area = UiFrame.hitAreas[i];
            bool seen = area.batch.overlay is null ? camera is not null && camera.Sees(area.batch.layer) : camera is null;
            if (seen && area.Hit(ray, out Vector3 point))
                AddHit(area.collider, point, into);
        }
    }

    private static void AddHit(Collider collider, Vector3 point, List<Collider> into)
    {
        if (into.Count == 0)
            lastHit = point;
        into.Add(collider);
    }
}
