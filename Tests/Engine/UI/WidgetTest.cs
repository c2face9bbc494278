namespace Tests;

/// <summary>
/// Base of tests that show a bare template on a canvas of 1920 × 1080, where a unit is a pixel, and use the real input path.
/// </summary>
public abstract class WidgetTest : EngineTest
{
    protected SceneObject Root { get; private set; } = null!;
    protected UiCamera Eye { get; private set; } = null!;

    [SetUp]
    public void OpenCanvas()
    {
        Backend.UseNull(1920, 1080);
        Eye = UiRoot.Create();
    }

    protected void Show(string children) => Show(Templates.FromXml($"<box>{children}</box>"));

    protected void Show(SceneObject template)
    {
        Root = EngineObject.Clone(template, Eye.transform);
        Frames();
    }

    protected T The<T>(string name) where T : class => Root.All<Transform>(inactive: true).First(found => found.name == name).Get<T>()!;

    /// <summary>Left, top, width and height, from the top left of the canvas.</summary>
    protected string PlaceOf(string name)
    {
        Vector3[] corners = The<Widget>(name).worldCorners;
        Vector2 half = UiRoot.canvasSize / 2;
        return $"{corners[1].x + half.x:0.##} {half.y - corners[1].y:0.##} " +
            $"{corners[2].x - corners[1].x:0.##} {corners[1].y - corners[0].y:0.##}";
    }

    protected Vector2 PixelOf(string name) =>
        UiCamera.ToPixel(The<Widget>(name).obj, The<Widget>(name).transform.PointToWorld(The<Widget>(name).localRect.center));

    /// <summary>Runs one frame in which the player does this.</summary>
    protected static void Do(Action<InputState> action)
    {
        App.Post(() => action(Backend.input));
        Frames();
    }

    protected static void MoveTo(Vector2 pixel) => Do(input => input.pointer = pixel);

    protected static void Press(Vector2 pixel)
    {
        MoveTo(pixel);
        Do(input => input.Set(Key.Mouse0, true));
    }

    protected static void Release() => Do(input => input.Set(Key.Mouse0, false));

    protected void Click(string name)
    {
        Press(PixelOf(name));
        Release();
    }
}
