namespace Game.UI;

/// <summary>
/// Passes the pointer's and keyboard's messages on to its delegates, but only while its form is shown and not locked. The second half of a
/// double click acts in the window of the first half or not at all: what lies behind a window that it has closed may cost something.
/// </summary>
public sealed class UIFormEventListener : UiListener
{
    private const float DOUBLE_CLICK_SECONDS = 0.5f, DOUBLE_CLICK_PIXELS = 10;

    private static (Window? Window, int Showing, double Time, Vector2 Pixel) s_lastPress;
    private static bool s_isStrayPress;

    private Form? m_form;

    private bool Listens => m_form && !m_form.IsLocked && m_form.obj.active;
    private bool ListensToPress => Listens && !s_isStrayPress;

    /// <summary>The listener of an object, made when there is none. It serves the form that asked last.</summary>
    public static UIFormEventListener Get(Form window, SceneObject go)
    {
        UIFormEventListener listener = go.GetOrAdd<UIFormEventListener>();
        listener.m_form = window;
        return listener;
    }

    /// <summary>
    /// For whoever has just been clicked, and was only in the way: a thing in another window is clicked as well. It still was one press, so
    /// a second at once counts for neither.
    /// </summary>
    public static void PassClickOn(SceneObject target)
    {
        (Window?, int, double, Vector2) press = s_lastPress;
        s_lastPress = default;
        UiCamera.PassClickOn(target);
        s_lastPress = press;
    }

    public override void OnSubmit()
    {
        if (Listens)
            base.OnSubmit();
    }

    public override void OnClick()
    {
        if (ListensToPress)
            base.OnClick();
    }

    public override void OnDoubleClick()
    {
        if (ListensToPress)
            base.OnDoubleClick();
    }

    public override void OnHover(bool over)
    {
        if (Listens)
            base.OnHover(over);
    }

    public override void OnPress(bool pressed)
    {
        if (pressed)
            JudgePress();
        if (ListensToPress)
            base.OnPress(pressed);
    }

    public override void OnSelect(bool selected)
    {
        if (Listens)
            base.OnSelect(selected);
    }

    public override void OnScroll(float notches)
    {
        if (Listens)
            base.OnScroll(notches);
    }

    public override void OnDrag(Vector2 delta)
    {
        if (ListensToPress)
            base.OnDrag(delta);
    }

    public override void OnDrop(SceneObject dragged)
    {
        if (Listens)
            base.OnDrop(dragged);
    }

    public override void OnInput(string text)
    {
        if (Listens)
            base.OnInput(text);
    }

    public override void OnKey(Key key)
    {
        if (Listens)
            base.OnKey(key);
    }

    private void JudgePress()
    {
        Window? window = InParents<Window>();
        int showing = window?.ShowCount ?? 0;
        s_isStrayPress = (window, showing) != (s_lastPress.Window, s_lastPress.Showing)
            && Time.real - s_lastPress.Time < DOUBLE_CLICK_SECONDS
            && Vector2.Distance(Input.pointer, s_lastPress.Pixel) < DOUBLE_CLICK_PIXELS;

        // One that didn't count is not noted, or somebody who clicks on and on would never be heard again.
        if (ListensToPress)
            s_lastPress = (window, showing, Time.real, Input.pointer);
    }
}
