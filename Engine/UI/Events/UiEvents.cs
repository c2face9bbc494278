/*
 * Dispatch is the pass over one frame: it brings the shared touch up to date, then sends drag,
 * release and press, and after them hover, wheel and keys. Press picks the receiver and whether a
 * click is still possible, Drag decides once per drag which scroll view moves, and Release ends in
 * a click, a drop or neither. PassOn and PassClickOn run the same steps again for another object,
 * so they overwrite the press in touch. Messages go out through Send, except the one from
 * Deselect.
 */
namespace Engine;

/// <summary>
/// Turns the frame's input into messages. Press, drag and release go to what was pressed first, wherever the pointer goes;
/// hover, wheel and drop to what is under it; text and keys to what is selected.
/// </summary>
internal static class UiEvents
{
    private const float DOUBLE_CLICK_SECONDS = 0.35f;

    // Boxed once: a pointer may cross a border in any frame.
    private static readonly object s_entered = true, s_left = false;

    private static SceneObject? s_hovered, s_selected, s_lastClicked;
    /// <summary>
    /// Chosen when a press becomes a drag and kept until release; null while no list follows it.
    /// </summary>
    private static ScrollView? s_scrolling;
    private static double s_lastClickTime;

    /// <summary>
    /// Static state outlives a reset, so it is cleared here. The time of the last click may stay,
    /// since a double click also needs a matching s_lastClicked.
    /// </summary>
    static UiEvents() => App.reset += () =>
    {
        touch = new Touch();
        s_hovered = null;
        s_selected = null;
        s_lastClicked = null;
        s_scrolling = null;
        UiCamera.takesPress = null;
    };

    public static Touch touch { get; private set; } = new();
    /// <summary>
    /// An inactive selection reads as null but is not forgotten: it counts again once the object is
    /// active.
    /// </summary>
    public static SceneObject? selected => s_selected is { active: true } ? s_selected : null;

    public static void Dispatch()
    {
        Input.FollowPointer();
        Vector2 pointer = Input.pointer;
        touch.delta = pointer - touch.position;
        touch.position = pointer;
        // While the overlay has the pointer nothing else is hit, so a press then begins on null
        // and also clears the selection.
        touch.current = Overlay.hasPointer ? null : UiCamera.Frontmost(pointer);
        if (touch.delta != Vector2.zero || Input.Held(Key.Mouse0) || Input.Down(Key.Mouse0) || Input.wheel != 0)
            touch.usedAt = Time.real;

        // Runs before the release, so that the last stretch of the way still counts towards the
        // threshold and the drop.
        if (touch.isPressed && touch.delta != Vector2.zero)
            Drag();

        // In a slow frame a button can go up and down again, or down and up.
        if (touch.isPressed && (Input.Up(Key.Mouse0) || !Input.Held(Key.Mouse0)))
            Release();
        if (Input.Down(Key.Mouse0))
            Press(isNew: true);
        if (touch.isPressed && !Input.Held(Key.Mouse0))
            Release();

        // During a press only the pressed object may stay hovered, and only until the drag begins.
        Hover(touch.isPressed && (touch.dragging || !ReferenceEquals(touch.current, touch.pressed)) ? null : touch.current);
        if (Input.wheel != 0)
            Wheel(Input.wheel);
        SendKeys();
    }

    public static void Select(SceneObject? target)
    {
        if (ReferenceEquals(s_selected, target))
            return;
        SceneObject? former = s_selected;
        // Set before either message, so a handler that reads the selection finds the new one.
        s_selected = target;
        if (former)
            Send(former, "OnSelect", false);
        if (target)
            Send(target, "OnSelect", true);
    }

    /// <summary>Lets go of an object that is being switched off.</summary>
    public static void Deselect(SceneObject target)
    {
        if (!ReferenceEquals(s_selected, target))
            return;
        s_selected = null;
        // Send would skip an object that already counts as inactive, so this goes to it directly
        // and the generic handler gets no copy.
        target.Send("OnSelect", false);
    }

    /// <summary>Begins the present drag anew on what now lies where it began. A drag that was handed on never ends as a click.</summary>
    public static void PassOn()
    {
        // Kept because Press zeroes the total. With the pointer at (130, 100) and a total of (30,
        // 0), the new press is looked up at (100, 100), and the whole 30 pixels are then replayed
        // as one step.
        Vector2 way = touch.total;
        Send(touch.pressed, "OnPress", false);
        touch.current = UiCamera.HitAt(touch.position - way);
        Press();
        touch.click = ClickMode.None;
        touch.current = UiCamera.HitAt(touch.position);
        touch.delta = way;
        Drag();
    }

    public static void PassClickOn(SceneObject target)
    {
        // Press takes its target from here. As no drag follows, Release counts it as having stayed
        // and clicks it, unless Press caught a list.
        touch.current = target;
        Press();
        Release();
    }

    /// <param name="isNew">Not one that is only handed on.</param>
    private static void Press(bool isNew = false)
    {
        touch.pressed = touch.current;
        touch.isPressed = true;
        touch.dragging = false;
        touch.captured = false;
        touch.total = Vector2.zero;
        touch.delta = Vector2.zero;
        touch.click = Input.touchCount > 0 ? ClickMode.SmallMovement : ClickMode.Always;

        // A press that catches a flying list means to stop it, not to open the row that happens to pass.
        for (var view = ScrollView.Around(touch.pressed); view is not null; view = view.outer)
        {
            // The walk goes on outwards, so if several lists are caught the outermost becomes the
            // pressed object.
            if (view.Catch())
            {
                touch.pressed = view.obj;
                touch.click = ClickMode.None;
            }
        }

        // Without a takesPress the comparison is null == false, which does not hold, so the press
        // is heard.
        if (isNew && touch.pressed is { } met && UiCamera.takesPress?.Invoke(met) == false)
        {
            touch.pressed = ScrollView.Around(met)?.obj;
            touch.click = ClickMode.None;
        }
        Select(touch.pressed);
        Send(touch.pressed, "OnPress", true);
    }

    private static void Drag()
    {
        touch.total += touch.delta;
        if (!touch.dragging)
        {
            // The usual threshold serves when nothing was pressed or no UiCamera shows it.
            float threshold = (touch.pressed ? UiCamera.Showing(touch.pressed)?.dragThreshold : null) ?? UiCamera.USUAL_DRAG_THRESHOLD;
            if (touch.total.length < threshold && !touch.captured)
                return;
            touch.dragging = true;
            // The pixels held back so far are handed over at once. At a threshold of 10, three
            // steps of 4 give nothing at 4 and 8, then a first drag of 12.
            touch.delta = touch.total;
            // The longer direction picks the axis, and a tie goes to vertical: (8, -9) and (9, 9)
            // both look for a view that moves down.
            s_scrolling = touch.captured ? null : ViewFor(touch.pressed, MathF.Abs(touch.total.x) > MathF.Abs(touch.total.y) ? 0 : 1);
            // A mouse press stays clickable through a drag, unless a list scrolls with it.
            if (s_scrolling is not null || touch.click == ClickMode.SmallMovement)
                touch.click = ClickMode.None;
        }
        s_scrolling.Alive()?.Drag(touch.position - touch.delta, touch.position);
        Send(touch.pressed, "OnDrag", touch.delta);
    }

    private static void Release()
    {
        SceneObject? pressed = touch.pressed;
        // Below the threshold a press has stayed even if something else is under the pointer now.
        bool stayed = !touch.dragging || ReferenceEquals(touch.current, pressed);
        touch.isPressed = false;
        s_scrolling.Alive()?.EndDrag();
        Send(pressed, "OnPress", false);
        if (stayed && touch.click != ClickMode.None)
            Click(pressed);
        else if (!stayed && pressed && s_scrolling is null)
            Send(touch.current, "OnDrop", pressed);
        // Cleared after the messages, so that their handlers can still look at the press.
        touch.pressed = null;
        touch.dragging = false;
        s_scrolling = null;
    }

    private static void Click(SceneObject? target)
    {
        bool second = target is not null && ReferenceEquals(target, s_lastClicked) && Time.real - s_lastClickTime < DOUBLE_CLICK_SECONDS;
        // Forgotten after a double click, so a third quick click starts a new pair: clicks at 0,
        // 0.2 and 0.4 seconds give one double click, at 0.2.
        s_lastClicked = second ? null : target;
        s_lastClickTime = Time.real;
        Send(target, "OnClick");
        if (second)
            Send(target, "OnDoubleClick");
    }

    private static void Hover(SceneObject? target)
    {
        if (ReferenceEquals(s_hovered, target))
            return;
        if (s_hovered)
            Send(s_hovered, "OnHover", s_left);
        s_hovered = target;
        if (target)
            Send(target, "OnHover", s_entered);
    }

    /// <summary>
    /// A view that moves down is preferred to one that moves across. The object under the pointer
    /// hears the notches either way.
    /// </summary>
    private static void Wheel(float notches)
    {
        (ViewFor(touch.current, 1) ?? ViewFor(touch.current, 0))?.Wheel(notches);
        Send(touch.current, "OnScroll", notches);
    }

    private static void SendKeys()
    {
        InputState input = Backend.input;
        // Keeps keys and text in order: with 3 strokes, 1 of them before the text, it sends stroke
        // 0, the text, then strokes 1 and 2. The selection is read anew each time, so a handler
        // that moves it redirects the rest.
        SendStrokes(0, input.strokesBeforeTyped);
        if (input.typed.Length > 0)
            Send(selected, "OnInput", input.typed);
        SendStrokes(input.strokesBeforeTyped, input.strokes.Count);

        void SendStrokes(int from, int end)
        {
            for (int i = from; i < end; i++)
            {
                Send(selected, "OnKey", input.strokes[i]);
                if (input.strokes[i] is Key.Enter or Key.KeypadEnter)
                    Send(selected, "OnSubmit");
            }
        }
    }

    /// <summary>The innermost scroll view around an object that can move along the axis.</summary>
    private static ScrollView? ViewFor(SceneObject? target, int axis)
    {
        var view = ScrollView.Around(target);
        while (view is not null && !(view.live && !view.paused && (axis == 0 ? view.canMoveX : view.canMoveY)))
            view = view.outer;
        return view;
    }

    private static void Send(SceneObject? target, string message, object? argument = null)
    {
        if (target is { active: true })
            target.Send(message, argument);
        // Gets its copy even when the target is null or inactive, but not a second one when it is
        // the target itself.
        if (UiCamera.genericHandler is { active: true } handler && !ReferenceEquals(handler, target))
            handler.Send(message, argument);
    }
}
