namespace Engine;

public static partial class Dev
{
    /// <summary>Raised every frame, before the picture is drawn. What is printed on the overlay holds for that frame.</summary>
    public static event Action? overlay;

    /// <summary>Prints below the last line, at the left edge.</summary>
    public static void Text(string line) => Overlay.Line(line);

    /// <summary>Prints into a rectangle, in pixels from the top left.</summary>
    public static void Text(Rect pixels, string text, int fontSize = Overlay.FONT_SIZE, Pivot alignment = Pivot.TopLeft,
        Color? color = null) =>
        Overlay.Text(pixels, text, fontSize, alignment, color ?? Color.white);

    public static void Box(Rect pixels, Color color) => Overlay.Box(pixels, color);

    /// <summary>A line that answers true in the frame in which it is pressed.</summary>
    public static bool Button(string caption) => Overlay.Button(caption);

    internal static void FillOverlay() => Log.Raise(overlay);

    /// <summary>Shows a template alone, on a canvas of its own where there is none, and again whenever it is reloaded.</summary>
    private static bool ShowBare(string name)
    {
        if (Assets.Find<SceneObject>(name) is not { } template)
            return false;
        Transform parent = (UiCamera.ForLayer(UiRoot.UI_LAYER) ?? UiRoot.Create()).transform;
        SceneObject shown = EngineObject.Clone(template, parent);
        shown.SetActive(true);
        Assets.reloaded += ShowAgain;
        return true;

        void ShowAgain(string path)
        {
            if (shown && ReferenceEquals(Assets.Find<SceneObject>(name), template))
                return;
            Assets.reloaded -= ShowAgain;
            if (shown && ShowBare(name))
                EngineObject.Destroy(shown);
        }
    }
}
