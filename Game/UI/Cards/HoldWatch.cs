namespace Game.UI;

/// <summary>Tells a held press from a tap, in real time. A press that became a hold is no click any more.</summary>
public sealed class HoldWatch
{
    public const float HOLD_SECONDS = 0.45f;

    private double m_pressedTime;
    private Touch? m_pressedTouch;

    public bool IsPressed => m_pressedTouch is not null;

    public void Press(bool pressed)
    {
        m_pressedTouch = pressed ? UiCamera.touch : null;
        m_pressedTime = Time.real;
    }

    /// <summary>Also for what disappears under the finger: it would be held when it comes back.</summary>
    public void Forget() => m_pressedTouch = null;

    /// <summary>Asked each frame; true once for a press that has lasted and has not turned into a drag.</summary>
    public bool BecameHold()
    {
        if (m_pressedTouch is not { click: not ClickMode.None } touch || Time.real - m_pressedTime <= HOLD_SECONDS)
            return false;

        touch.click = ClickMode.None;
        Forget();
        return true;
    }
}
