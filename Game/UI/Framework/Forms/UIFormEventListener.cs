namespace Game.UI;

/// <summary>Passes the pointer's and keyboard's messages on to its delegates, but only while its form is shown and not locked.</summary>
public sealed class UIFormEventListener : UiListener
{
    private Form? m_form;

    /// <summary>
    /// What it hears is meant to be tapped on and on, as a level is: neither a payment nor its own release makes the next tap wait.
    /// </summary>
    public bool IsTappedOn { get; set; }

    private bool Listens => m_form && !m_form.IsLocked && m_form.obj.active;

    /// <summary>The listener of an object, made when there is none. It serves the form that asked last.</summary>
    public static UIFormEventListener Get(Form window, SceneObject go)
    {
        UIFormEventListener listener = go.GetOrAdd<UIFormEventListener>();
        listener.m_form = window;
        return listener;
    }

    public override void OnSubmit()
    {
        if (Listens)
            base.OnSubmit();
    }

    public override void OnClick()
    {
        if (Listens)
            base.OnClick();
    }

    public override void OnDoubleClick()
    {
        if (Listens)
            base.OnDoubleClick();
    }

    public override void OnHover(bool over)
    {
        if (Listens)
            base.OnHover(over);
    }

    public override void OnPress(bool pressed)
    {
        if (Listens)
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
        if (Listens)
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
}
