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

    private bool HasLeftPress => (UICore.GetMousePosition() - m_pressPos).length > DRAG_DISTANCE;

    public void Tap()
    {
        if (!IsActive || !obj.active)
            return;

        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_AbilityPress);
        OnClicked?.Invoke();
    }

    protected override void OnUpdate()
    {
        if (m_hold.BecameHold())
            OnHold?.Invoke();
    }

    protected override void OnDisabled()
    {
        m_hold.Forget();
        if (m_drag)
            OnCancelDrag?.Invoke();
        m_drag = false;
    }

    // The tap is told here rather than by the click, which a press that slips off the button's edge never becomes.
    private void OnPress(bool pressed)
    {
        (bool wasPressed, bool wasDragged) = (m_hold.IsPressed, m_drag);
        m_hold.Press(pressed);
        m_drag = false;
        if (pressed)
            m_pressPos = UICore.GetMousePosition();
        else if (wasDragged)
            OnEndDrag?.Invoke();
        else if (wasPressed && (!HasLeftPress || UiCamera.touch?.current == obj))
            Tap();
    }

    private void OnDrag(Vector2 delta)
    {
        if (!m_hold.IsPressed || m_isDragAndDropForbidden || !HasLeftPress)
            return;

        m_hold.Forget();
        m_drag = true;
        if (!IsActive)
            return;

        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_AbilityPress);
        OnBeginDrag?.Invoke();
    }
}
