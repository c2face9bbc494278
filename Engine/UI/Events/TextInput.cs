namespace Engine;

/// <summary>
/// A field to type in, on an object with a hit area. Its label shows the text as it stands, never as mark-up;
/// what is too long for the label moves so that the caret stays in view.
/// </summary>
public class TextInput : Component
{
    private const float BLINK_SECONDS = 0.53f;
    private const int CARET_WIDTH = 2;

    private readonly TextEditor m_editor = new();
    private readonly List<int> m_sources = [];
    private Picture? m_caret, m_selection;
    private int m_firstShown;
    private double m_lastEdit;
    private Vector2 m_shownIn;

    [Serialize] public Label? label { get; set; }

    /// <summary>Shown while the field has the focus.</summary>
    [Serialize] public SceneObject? highlight { get; set; }

    /// <summary>Shown while the field is empty. It is a label of its own, so that it follows the language as all others do.</summary>
    [Serialize] public Label? hint { get; set; }

    /// <summary>The most characters; 0: any number.</summary>
    [Serialize] public int limit { get => m_editor.limit; set => m_editor.limit = value; }

    /// <summary>Enter begins a new line, and only Control with Enter submits.</summary>
    [Serialize] public bool lineBreaks { get => m_editor.multiLine; set => m_editor.multiLine = value; }

    /// <summary>Gets the text, the place and a typed character; answers the one to insert, or 0 to refuse it.</summary>
    public Func<string, int, char, char>? validate { get => m_editor.validate; set => m_editor.validate = value; }

    public string value
    {
        get => m_editor.text;
        set => Edit(editor => editor.Set(value ?? ""));
    }

    public bool focused
    {
        get => ReferenceEquals(UiEvents.selected, obj);
        set
        {
            if (value != focused)
                UiEvents.Select(value ? obj : null);
        }
    }

    public event Action? changed, submitted, focusChanged;

    protected override void OnStart() => highlight?.SetActive(focused);

    protected override void OnDisable() => UiEvents.Deselect(obj);

    protected override void OnLateFrame()
    {
        if (label && m_shownIn != label.localSize)
            Show(label);
        m_caret?.enabled = focused && (Time.real - m_lastEdit) % (2 * BLINK_SECONDS) < BLINK_SECONDS;
    }

    private void OnSelect(bool selected)
    {
        Edit(editor => editor.MoveTo(value.Length, select: false));
        highlight?.SetActive(selected);
        focusChanged?.Invoke();
    }

    private void OnPress(bool pressed)
    {
        if (!pressed)
            return;
        UiEvents.touch.captured = true;
        Edit(editor => editor.MoveTo(IndexAtPointer(), Input.shift));
    }

    private void OnDrag(Vector2 delta) => Edit(editor => editor.MoveTo(IndexAtPointer(), select: true));

    private void OnDoubleClick() => Edit(editor => editor.SelectAll());

    private void OnInput(string typed) => Edit(editor => editor.Insert(typed));

    private void OnSubmit()
    {
        if (!lineBreaks || Input.control)
            submitted?.Invoke();
    }

    private void OnKey(Key key)
    {
        if (key == Key.Escape)
            Leave();
        else if (key is Key.Up or Key.Down && lineBreaks && label is { } shown)
            Edit(editor => editor.MoveTo(IndexInNextLine(shown, key == Key.Up ? -1 : 1), Input.shift));
        else
            Edit(editor => editor.Press(key, Input.shift, Input.control));
    }

    /// <summary>The page around the field must stay, or a slip would cost all that was written.</summary>
    private void Leave()
    {
        focused = false;
        Backend.input.Take(Key.Escape);
    }

    private void Edit(Action<TextEditor> change)
    {
        string before = value;
        change(m_editor);
        m_lastEdit = Time.real;
        if (label && started)
            Show(label);
        if (value != before)
            changed?.Invoke();
    }

    private void Show(Label target)
    {
        m_shownIn = target.localSize;
        target.markup = false;
        target.overflow = Overflow.Clamp;
        target.ellipsis = false;
        target.text = VisiblePart(target.Setup());
        hint?.obj.SetActive(value == "");
        if (!focused && m_caret is null)
            return;

        Vector2 caret = CaretAt(target, m_editor.caret), anchor = focused ? CaretAt(target, m_editor.anchor) : caret;
        float line = target.Setup().lineHeight, from = anchor.y == caret.y ? anchor.x : target.localRect.xMin;
        Mark(ref m_caret, target, target.color, new Rect(caret.x, caret.y - line, CARET_WIDTH, line));
        Mark(ref m_selection, target, target.color.WithAlpha(0.3f),
            new Rect(MathF.Min(from, caret.x), caret.y - line, MathF.Abs(from - caret.x), line));
    }

    /// <summary>The longest part from the first shown character that fits, moved until the caret is in it.</summary>
    private string VisiblePart(TextSetup setup)
    {
        int caret = focused ? m_editor.caret : 0;
        m_firstShown = Math.Min(m_firstShown, caret);
        while (m_firstShown > 0 && Fits(m_firstShown - 1, value.Length))
            m_firstShown--;
        while (m_firstShown < caret && !Fits(m_firstShown, caret))
            m_firstShown++;
        int end = caret;
        while (end < value.Length && Fits(m_firstShown, end + 1))
            end++;
        TextEngine.Wrap(setup, value[m_firstShown..end], out _, keepLength: true, m_sources);
        return value[m_firstShown..end];

        bool Fits(int from, int to) => TextEngine.Wrap(setup, value[from..to] + "|", out _, keepLength: true);
    }

    private Vector2 CaretAt(Label target, int index)
    {
        int shown = index <= m_firstShown ? 0 : m_sources.FindIndex(source => source >= index - m_firstShown);
        return target.textOrigin + TextEngine.CaretAt(target.Setup(), target.processedText, shown < 0 ? int.MaxValue : shown);
    }

    private int IndexAtPointer() => label is { } target
        ? IndexNear(target, UiCamera.ToLocal(target.transform, Input.pointer) + Vector2.up * (target.Setup().lineHeight / 2))
        : 0;

    /// <summary>Beyond the shown lines the caret goes one character out of view, which brings the next line in.</summary>
    private int IndexInNextLine(Label target, int direction)
    {
        Vector2 from = CaretAt(target, m_editor.caret);
        int index = IndexNear(target, from + Vector2.down * (direction * target.Setup().lineHeight));
        if (CaretAt(target, index).y != from.y)
            return index;
        return direction < 0 ? m_firstShown - 1 : m_firstShown + target.text.Length + 1;
    }

    private int IndexNear(Label target, Vector2 point) => Enumerable.Range(m_firstShown, target.text.Length + 1)
        .MinBy(index => CaretAt(target, index) - point is var away ? (MathF.Abs(away.y), MathF.Abs(away.x)) : default);

    /// <summary>
    /// Puts a plain bar over a rectangle of the label.
    /// </summary>
    private void Mark(ref Picture? bar, Label target, Color color, Rect area)
    {
        bar ??= new SceneObject("mark", transform).Add<Picture>();
        bar.mainTexture = Texture.white;
        bar.color = color;
        bar.pivot = Pivot.BottomLeft;
        bar.pinned = true;
        (bar.width, bar.height) = (Mathf.RoundToInt(area.width), Mathf.RoundToInt(area.height));
        bar.transform.position = target.transform.PointToWorld(area.min);
    }
}
