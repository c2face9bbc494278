/*
 * Draws labels, boxes, buttons, grids and text fields at once, inside the call, and returns what
 * this frame's input did to them. Callers keep the selection or the text and pass it in again next
 * frame. A control first sends its rect through Place, which turns anchored units into pixels and
 * applies Scale, so that drawing and hit tests share the same pixels. Buttons and grid cells then
 * go through DrawButton, both text inputs through Edit, and wording through DrawText. Scale,
 * HeightRatioOnly and the focused rect are static, so all callers share them.
 */
namespace Game.Foundation;

/// <summary>
/// Plain controls for diagnostics, drawn anew in every <see cref="Dev.overlay"/> event. Positions are units of a 1280 × 720 screen,
/// counted inwards from the anchor. A tooltip shows above its control while the pointer is over it.
/// </summary>
public static class DebugGuiDrawer
{
    public const int DefaultWidth = 1280;
    public const int DefaultHeight = 720;
    /// <summary>
    /// With height alone counting, the limits take hold below 360 and above 2160 pixels.
    /// </summary>
    public const float MinRatio = 0.5f;
    public const float MaxRatio = 3;

    private const int BOX_FONT_SIZE = 14;
    private const int BUTTON_FONT_SIZE = 14;
    private const int LABEL_FONT_SIZE = 14;
    private const int TEXT_AREA_FONT_SIZE = 14;
    private const int TEXT_FIELD_FONT_SIZE = 14;
    /// <summary>
    /// In pixels, taken off after scaling, so it stays the same on large screens.
    /// </summary>
    private const int TEXT_MARGIN = 4;

    private static readonly Color s_plain = new(0.04f, 0.06f, 0.1f, 0.8f);
    private static readonly Color s_raised = new(0.16f, 0.22f, 0.32f, 0.9f);
    private static readonly Color s_active = new(0.2f, 0.42f, 0.62f, 0.95f);

    // The controls have no identity but their place.
    private static Rect? s_focused;

    /// <summary>
    /// When off, the larger of the height and width ratios counts: 2560 × 1080 gives 1.5 by height
    /// alone, but 2 with the width included.
    /// </summary>
    public static bool HeightRatioOnly { get; set; } = true;

    /// <summary>Enlarges each control about its centre, by 0 to 10.</summary>
    public static float Scale
    {
        get;
        set => field = Math.Clamp(value, 0, 10);
    } = 1;

    public static float ScaleRatio => Math.Clamp(
        Math.Max(Screen.height / (float)DefaultHeight, HeightRatioOnly ? 0 : Screen.width / (float)DefaultWidth), MinRatio, MaxRatio);

    public static int ScaledBoxFontSize => ScaledFontSize(BOX_FONT_SIZE);

    public static int ScaledButtonFontSize => ScaledFontSize(BUTTON_FONT_SIZE);

    public static int ScaledLabelFontSize => ScaledFontSize(LABEL_FONT_SIZE);

    public static int ScaledTextAreaFontSize => ScaledFontSize(TEXT_AREA_FONT_SIZE);

    public static int ScaledTextFieldFontSize => ScaledFontSize(TEXT_FIELD_FONT_SIZE);

    /// <summary>
    /// Input counts y from the bottom and the rects count it from the top, so y is flipped before
    /// any hit test.
    /// </summary>
    private static Vector2 Pointer => new(Input.pointer.x, Screen.height - Input.pointer.y);

    public static void Label(Rect position, string text, Pivot anchor, Pivot pivot, Color? color = null) =>
        Label(position, text, null, anchor, pivot, color);

    public static void Label(Rect position, string text, string? tooltip, Pivot anchor, Pivot pivot, Color? color = null)
    {
        if (Place(ref position, anchor))
            DrawText(position, text, tooltip, ScaledLabelFontSize, pivot, color);
    }

    public static void Box(Rect position, string text, Pivot anchor) => Box(position, text, null, anchor);

    public static void Box(Rect position, string text, string? tooltip, Pivot anchor)
    {
        if (!Place(ref position, anchor))
            return;

        Dev.Box(position, s_plain);
        DrawText(position, text, tooltip, ScaledBoxFontSize, Pivot.Top);
    }

    public static bool Button(Rect position, string text, Pivot anchor, Color? color = null) => Button(position, text, null, anchor, color);

    /// <summary>True in the frame in which it is pressed.</summary>
    public static bool Button(Rect position, string text, string? tooltip, Pivot anchor, Color? color = null) =>
        Place(ref position, anchor) && DrawButton(position, text, tooltip, isSelected: false, color);

    /// <summary>Buttons in rows of <paramref name="xCount"/>, of which one is selected; returns the selection after this frame.</summary>
    public static int SelectionGrid(Rect position, int selected, IReadOnlyList<string> texts, int xCount, Pivot anchor)
    {
        // The check on xCount also keeps the divisions below from dividing by zero.
        if (!Place(ref position, anchor) || xCount < 1)
            return selected;

        // The row count is rounded up: 5 texts in 3 columns make (5 + 2) / 3 = 2 rows, and text 4
        // lands in column 1 of row 1.
        var cell = new Vector2(position.width / xCount, position.height / ((texts.Count + xCount - 1) / xCount));
        int result = selected;
        for (int i = 0; i < texts.Count; i++)
        {
            var place = new Rect(position.min + Vector2.Scale(cell, new Vector2(i % xCount, i / xCount)), cell);
            // Compares with the selection passed in, not with the result, so a newly pressed
            // button is highlighted as selected from the next frame on.
            if (DrawButton(place, texts[i], null, i == selected))
                result = i;
        }

        return result;
    }

    public static string TextField(Rect position, string text, Pivot anchor) => TextField(position, text, int.MaxValue, anchor);

    /// <summary>One line that takes the keys after a click; returns the text after this frame.</summary>
    public static string TextField(Rect position, string text, int maxLength, Pivot anchor) =>
        Edit(position, text, maxLength, anchor, isArea: false);

    public static string TextArea(Rect position, string text, Pivot anchor) => TextArea(position, text, int.MaxValue, anchor);

    public static string TextArea(Rect position, string text, int maxLength, Pivot anchor) =>
        Edit(position, text, maxLength, anchor, isArea: true);

    /// <summary>Turns units from an anchor into pixels from the top left.</summary>
    public static void ScalePosition(ref Rect position, Pivot anchor)
    {
        Vector2 offset = position.min * ScaleRatio;
        Vector2 size = position.size * ScaleRatio;
        // Relies on Pivot being numbered row by row from the top left, three to a row. At 1920 ×
        // 1080 the ratio is 1.5, so a 100 × 30 rect at (0, 20) from BottomRight becomes 150 × 45
        // pixels at x = 1920 - 150 = 1770 and y = 1080 - 45 - 30 = 1005.
        position = new Rect(
            Along((int)anchor % 3, offset.x, Screen.width - size.x),
                Along((int)anchor / 3, offset.y, Screen.height - size.y), size.x, size.y);

        static float Along(int side, float offset, float room) => side == 0 ? offset : side == 1 ? room / 2 + offset : room - offset;
    }

    public static void ApplyCustomScale(ref Rect position, float scale) =>
        position = new Rect(position.center - position.size * scale / 2, position.size * scale);

    /// <summary>
    /// False when less than a pixel is left in either direction, as with a Scale of 0; callers then
    /// neither draw nor react. Scale comes after anchoring and keeps the centre, so a control in a
    /// corner grows past the screen's edge.
    /// </summary>
    private static bool Place(ref Rect position, Pivot anchor)
    {
        ScalePosition(ref position, anchor);
        ApplyCustomScale(ref position, Scale);
        return position is { width: >= 1, height: >= 1 };
    }

    private static bool DrawButton(Rect pixels, string text, string? tooltip, bool isSelected, Color? color = null)
    {
        bool isHovered = pixels.Contains(Pointer);
        Dev.Box(Inset(pixels, 1), isHovered || isSelected ? s_active : s_raised);
        DrawText(pixels, text, tooltip, ScaledButtonFontSize, Pivot.Center, color);
        return isHovered && Input.Down(Key.Mouse0);
    }

    private static string Edit(Rect position, string text, int maxLength, Pivot anchor, bool isArea)
    {
        if (!Place(ref position, anchor))
            return text;

        // A click changes the focus only for the field it hits or the one that has it. Other
        // fields leave it alone, so a focus just given to one field isn't cleared by another drawn
        // later. The match is by exact pixels: a field that moves or is rescaled stops taking keys
        // until it is clicked again.
        if (Input.Down(Key.Mouse0) && (position.Contains(Pointer) || s_focused == position))
            s_focused = position.Contains(Pointer) ? position : null;
        bool isFocused = s_focused == position;
        if (isFocused)
        {
            // Backspace wins over anything typed in the same frame. The limit is applied only with
            // focus, so a longer text passed in stays whole until then.
            text = Input.Down(Key.Backspace) && text.Length > 0
                ? text[..^1]
                : text + Input.typed + (isArea && Input.Down(Key.Enter) ? "\n" : "");
            text = text[..Math.Min(text.Length, maxLength)];
        }

        Dev.Box(position, isFocused ? s_raised : s_plain);
        (int fontSize, Pivot alignment) = isArea ? (ScaledTextAreaFontSize, Pivot.TopLeft) : (ScaledTextFieldFontSize, Pivot.Left);
        DrawText(Inset(position, TEXT_MARGIN), isFocused ? text + "|" : text, null, fontSize, alignment);
        return text;
    }

    private static void DrawText(Rect pixels, string text, string? tooltip, int fontSize, Pivot alignment, Color? color = null)
    {
        Dev.Text(pixels, text, fontSize, alignment, color);
        // The rect moves up by its own height and the text sits at its bottom, which puts the
        // tooltip directly above the control.
        if (tooltip != null && pixels.Contains(Pointer))
            Dev.Text(pixels with { y = pixels.y - pixels.height }, tooltip, fontSize, Pivot.BottomLeft, Color.yellow);
    }

    /// <summary>
    /// Rounds down: size 14 at ratio 1.5 and Scale 1 gives 21.
    /// </summary>
    private static int ScaledFontSize(int size) => (int)(size * ScaleRatio * Scale);

    private static Rect Inset(Rect pixels, float margin) =>
        Rect.MinMax(pixels.xMin + margin, pixels.yMin + margin, pixels.xMax - margin, pixels.yMax - margin);
}
