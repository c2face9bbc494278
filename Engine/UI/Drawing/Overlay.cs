namespace Engine;

/// <summary>
/// Draws the development overlay: boxes and text that hold for one frame, over everything else. Pixels count from the top left.
/// </summary>
internal static class Overlay
{
    public const int FONT_SIZE = 14;

    private const int LINE_SPACING = 6, MARGIN = 8, PADDING = 5, NEVER = -2;

    private static readonly Color s_ground = new(0.02f, 0.03f, 0.06f, 0.75f), s_button = new(0.15f, 0.23f, 0.4f),
        s_hovered = new(0.2f, 0.42f, 0.62f);
    private static readonly TextSetup s_setup = new() { font = Font.Find("medium"), spacingY = LINE_SPACING };
    private static readonly QuadBuffer s_buffer = new();
    private static readonly Geometry s_geometry = new();
    private static readonly ShaderValues s_values = new();
    private static readonly List<Rect> s_boxes = [];
    private static int s_frame = NEVER;
    private static float s_nextLine;

    static Overlay() => App.reset += () => s_frame = NEVER;

    /// <summary>Whether the pointer is over one of the last picture's boxes, which then keeps it from the interface below.</summary>
    public static bool hasPointer => isFresh && s_boxes.Exists(static box => box.Contains(pointer));

    // Input, and the picture of a failed script, come before this frame's overlay is filled.
    private static bool isFresh => Time.frame - s_frame is 0 or 1;

    private static Vector2 pointer => new(Input.pointer.x, Screen.height - Input.pointer.y);

    public static void Box(Rect pixels, Color color)
    {
        Begin();
        s_boxes.Add(pixels);
        s_geometry.Quad(new Rect(pixels.x, Screen.height - pixels.yMax, pixels.width, pixels.height), new Rect(0, 0, 1, 1), color);
        UiShaders.Write(s_buffer, s_geometry, Matrix.identity, Color.white, 1, Texture.white);
    }

    public static void Text(Rect pixels, string text, int fontSize, Pivot alignment, Color color)
    {
        Begin();
        s_setup.fontSize = fontSize;
        s_setup.alignment = TextAlign.Left + (int)alignment % 3;
        (s_setup.width, s_setup.height) = ((int)MathF.Ceiling(pixels.width), (int)MathF.Max(pixels.height, s_setup.lineHeight));
        TextEngine.Wrap(s_setup, text, out string wrapped);
        TextEngine.Print(s_setup, wrapped, s_geometry);
        float top = pixels.y + (pixels.height - TextEngine.Measure(s_setup, wrapped).y) * ((int)alignment / 3) / 2;
        var corner = new Vector3(MathF.Round(pixels.x), MathF.Round(Screen.height - top), 0);
        UiShaders.Write(s_buffer, s_geometry, Matrix.Translate(corner), color, 1, texture: null);
    }

    /// <summary>Prints below the last line, at the left edge.</summary>
    public static void Line(string text) => Plate(NextPlace(text), text, s_ground);

    /// <summary>A line that answers true in the frame in which it is pressed.</summary>
    public static bool Button(string caption)
    {
        Rect place = NextPlace(caption);
        bool hovered = place.Contains(pointer);
        Plate(place, caption, hovered ? s_hovered : s_button);
        s_nextLine += 2;
        return hovered && Input.Down(Key.Mouse0);
    }

    public static void Draw(DrawList list)
    {
        if (!isFresh || s_buffer.count == 0)
            return;
        UiShaders.Set(s_values, null, ClipRegion.none);
        list.Add(s_buffer, 0, s_buffer.count, UiShaders.material, Matrix.identity, 0, s_values);
    }

    private static void Begin()
    {
        s_geometry.Clear();
        if (s_frame == Time.frame)
            return;
        s_frame = Time.frame;
        s_nextLine = MARGIN;
        s_buffer.Clear();
        s_boxes.Clear();
    }

    private static Rect NextPlace(string text)
    {
        Begin();
        s_setup.fontSize = FONT_SIZE;
        s_setup.width = Screen.width - 2 * (MARGIN + PADDING);
        s_setup.height = TextSetup.UNBOUNDED;
        TextEngine.Wrap(s_setup, text, out string wrapped);
        Vector2 size = TextEngine.Measure(s_setup, wrapped);
        s_nextLine += size.y;
        return new Rect(MARGIN, s_nextLine - size.y, MathF.Ceiling(size.x) + 2 * PADDING, size.y);
    }

    private static void Plate(Rect place, string text, Color color)
    {
        Box(place, color);
        Text(new Rect(place.x + PADDING, place.y, place.width - 2 * PADDING, place.height), text, FONT_SIZE, Pivot.TopLeft, Color.white);
    }
}
