namespace Game.UI;

/// <summary>A stick on the screen. It steers the way it is dragged, and springs back when it is let go.</summary>
public sealed class VirtualStick : Form
{
    private const float RETURN_SECONDS = 0.12f;

    [Serialize] private Transform m_knob = null!;

    /// <summary>How far it goes, in the canvas's units.</summary>
    [Serialize] private float m_reach = 90;

    private Vector2 m_drag;

    protected override void OnInit()
    {
        UIFormEventListener events = GetEventListener(this);
        events.onPress = (_, isPressed) =>
        {
            Push(Vector2.zero);
            if (!isPressed)
                KzTween.MoveTo(m_knob, Vector3.zero, RETURN_SECONDS, ignoreTimeScale: true, space: Space.Local);
        };
        events.onDrag = (_, delta) =>
        {
            Push(m_drag + delta * UiRoot.unitsPerPixel);
            KzTween.Stop(m_knob, KzTween.Type.MoveTo);
            m_knob.localPosition = Vector2.ClampLength(m_drag, m_reach);
        };
    }

    protected override void OnDisabled()
    {
        Push(Vector2.zero);
        m_knob.localPosition = Vector3.zero;
    }

    private void Push(Vector2 drag)
    {
        m_drag = drag;
        Input.SetStick(Vector2.ClampLength(drag / m_reach, 1));
    }
}
