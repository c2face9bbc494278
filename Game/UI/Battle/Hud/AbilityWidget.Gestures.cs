namespace Game.UI;

// A press ends as exactly one of tap, drag and hold.
public sealed partial class AbilityWidget
{
    /// <summary>Canvas units. Anything shorter is a shaking hand.</summary>
    public const float DRAG_DISTANCE = 50;

    private readonly HoldWatch m_hold = new();
    private Vector3 m_pressPos;
    private bool m_drag;
    private bool m_isDragAndDropForbidden;

    public Action? OnClicked { get; set; }
    public Action? OnBeginDrag { get; set; }
    public Action? OnEndDrag { get; set; }

    /// <summary>The button has gone while it was being dragged.</summary>
    public Action? OnCancelDrag { get; set; }

    public Action? OnHold { get; set; }

    /// <summary>Without it every long press is a hold.</summary>
    public Func<bool>? CanHold { get; set; }

    private bool HasLeftPress => (UICore.GetMousePosition() - m_pressPos).length > DRAG_DISTANCE;

    /// <summary>A press that ends just beyond the button's edge never becomes a click, but was meant as one.</summary>
    private bool HasSlippedOff =>
        UiCamera.touch is { dragging: true } touch && touch.pressed == obj && touch.current != obj && !HasLeftPress;

    public void Tap()
    {
        if (!IsActive || !obj.active)
            return;

        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_AbilityPress);
        OnClicked?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (CanHold?.Invoke() != false && m_hold.BecameHold())
            OnHold?.Invoke();
    }

    protected override void OnDisabled()
    {
        m_hold.Forget();
        if (UiCamera.touch is { } touch && touch.pressed == obj)
            touch.click = ClickMode.None;
        if (m_drag)
            OnCancelDrag?.Invoke();
        m_drag = false;
    }

    private void OnClick() => Tap();

    private void OnPress(bool pressed)
    {
        bool wasPressed = m_hold.IsPressed;
        bool wasDragged = m_drag;
        m_hold.Press(pressed);
        m_drag = false;
        if (pressed)
            Press();
        else if (wasDragged)
            OnEndDrag?.Invoke();
        else if (wasPressed && HasSlippedOff)
            Tap();
    }

    private void Press()
    {
        m_pressPos = UICore.GetMousePosition();

        // The button has its own, longer way to a drag.
        UiCamera.touch?.click = ClickMode.Always;
    }

    private void OnDrag(Vector2 delta)
    {
        if (!m_hold.IsPressed || m_isDragAndDropForbidden || !HasLeftPress)
            return;

        m_hold.Forget();
        m_drag = true;
        UiCamera.touch?.click = ClickMode.None;
        if (!IsActive)
            return;

        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_AbilityPress);
        OnBeginDrag?.Invoke();
    }
}
