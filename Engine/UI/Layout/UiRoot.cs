namespace Engine;

/// <summary>
/// The top of an interface. It decides the canvas, which is never smaller than 1920 × 1080 units and has the window's shape.
/// </summary>
public class UiRoot : Component
{
    public const int UI_LAYER = 5;

    private const int LEAST_WIDTH = 1920, LEAST_HEIGHT = 1080;

    private static readonly List<UiRoot> s_all = [];
    private static Vector2 s_watched;

    static UiRoot() => Screen.resized += LayoutNode.CanvasChanged;

    public static IReadOnlyList<UiRoot> all => s_all;

    /// <summary>The size of the canvas in units; also without any root.</summary>
    public static Vector2 canvasSize => new(MathF.Ceiling(Screen.width * unitsPerPixel - 0.01f), canvasHeight);
    public static float unitsPerPixel => (float)canvasHeight / Math.Max(Screen.height, 1);

    /// <summary>The least height of the canvas.</summary>
    [Serialize]
    public int manualHeight
    {
        get;
        set
        {
            field = value;
            LayoutNode.CanvasChanged();
        }
    } = LEAST_HEIGHT;

    public int activeHeight => HeightFor(manualHeight);
    public float pixelSize => (float)activeHeight / Math.Max(Screen.height, 1);

    private static int canvasHeight => HeightFor(s_all.Count > 0 ? s_all[0].manualHeight : LEAST_HEIGHT);

    /// <summary>Makes a root with a camera for the interface's layer. Windows go under the camera that it answers.</summary>
    public static UiCamera Create()
    {
        var root = new SceneObject("UI") { layer = UI_LAYER };
        root.Add<UiRoot>();
        Camera camera = new SceneObject("Camera", root.transform).Add<Camera>();
        camera.layers = 1 << UI_LAYER;
        camera.depth = 100;
        camera.clear = Camera.all.Count > 1 ? ClearMode.Depth : ClearMode.Color;
        camera.background = new Color(0.03f, 0.05f, 0.1f);
        return camera.Add<UiCamera>();
    }

    protected override void OnEnable() => s_all.Add(this);

    protected override void OnDisable() => s_all.Remove(this);

    internal static void WatchCanvas()
    {
        if (s_watched != canvasSize)
            LayoutNode.CanvasChanged();
        s_watched = canvasSize;
        foreach (UiCamera camera in UiCamera.all)
            camera.FitCanvas();
    }

    private static int HeightFor(int least) =>
        Math.Max(least, (int)MathF.Ceiling((float)LEAST_WIDTH * Screen.height / Math.Max(Screen.width, 1)));
}
