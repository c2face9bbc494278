namespace Game.UI;

/// <summary>Tells whether some control is held down, and which. A release shows only in the frame after it.</summary>
public sealed class UIGlobalEventReceiver : Component
{
    /// <summary>Presses on objects with this tag don't count.</summary>
    public const string IGNORE_TAG = "ignore_block_controls";

    private bool m_toReset;

    public static bool isPressed { get; private set; }
    public static SceneObject? objPressed { get => field.Alive(); private set; }

    protected override void OnStart() => UiCamera.genericHandler = obj;

    protected override void OnFrame()
    {
        if (!m_toReset && isPressed && objPressed is not { active: true })
            OnPress(false);
    }

    protected override void OnLateFrame()
    {
        if (m_toReset)
        {
            m_toReset = false;
            isPressed = false;
            objPressed = null;
        }
    }

    // The interface sends a copy of every press, by this name.
    private void OnPress(bool pressed)
    {
        if (UiCamera.touch is not { } touch || ReferenceEquals(touch.pressed, obj) || touch.pressed.Alive()?.tag == IGNORE_TAG)
            return;

        if (pressed)
        {
            isPressed = true;
            objPressed = touch.pressed;
        }
        else
        {
            m_toReset = true;
        }
    }
}
