/*
 * Polls the pointer once a frame and turns it into events through the state in m_gesture, which
 * goes from None to Press and from there to Hold or Drag, or straight back. OnFrame works in a
 * fixed order: drag update, enter or exit, then Press or RecognizeGesture, and Release last, so a
 * single frame can begin and end a gesture. Handler lists are made when an event property is first
 * read; Raise skips a kind that nobody asked for.
 */
namespace Game.Scene;

// A press on the collider becomes a click, a hold or a drag. It stays alive when the pointer leaves.
public sealed partial class ColliderEventListener
{
    public const float RaycastDistance = 2000;

    /// <summary>Pixels that the pointer must travel before a press is a drag.</summary>
    public const float DragDistance = 30;

    /// <summary>Real seconds after which a press is a hold.</summary>
    public const float ClickDelay = 0.2f;

    /// <summary>
    /// Indexed by PointerEvent and sized by its last member: Exit is 9, which gives ten slots. A
    /// kind added after Exit would fall outside the array.
    /// </summary>
    private readonly VoidEventListener?[] m_pointerEvents = new VoidEventListener?[(int)PointerEvent.Exit + 1];

    [Serialize] private bool m_disableUpdate;
    [Serialize] private bool m_inputEnabled = true;

    private Gesture m_gesture;
    private double m_mouseDownTime;
    private Vector3 m_mouseDownPosition;

    private enum Gesture { None, Press, Hold, Drag }

    private enum PointerEvent { Click, Down, Up, HoldBegin, HoldEnd, DragBegin, DragUpdate, DragEnd, Enter, Exit }

    public VoidEventListener MouseClickEvent => Handlers(PointerEvent.Click);
    public VoidEventListener MouseDownEvent => Handlers(PointerEvent.Down);
    public VoidEventListener MouseUpEvent => Handlers(PointerEvent.Up);
    public VoidEventListener MouseHoldBeginEvent => Handlers(PointerEvent.HoldBegin);
    public VoidEventListener MouseHoldEndEvent => Handlers(PointerEvent.HoldEnd);
    public VoidEventListener MouseDragBeginEvent => Handlers(PointerEvent.DragBegin);
    public VoidEventListener MouseDragUpdateEvent => Handlers(PointerEvent.DragUpdate);
    public VoidEventListener MouseDragEndEvent => Handlers(PointerEvent.DragEnd);
    public VoidEventListener MouseEnterEvent => Handlers(PointerEvent.Enter);
    public VoidEventListener MouseExitEvent => Handlers(PointerEvent.Exit);

    public bool IsMouseOver { get; private set; }

    /// <summary>Set on everything but ships: the pointer is never looked at.</summary>
    public bool DisableUpdate => m_disableUpdate;

    /// <summary>
    /// Reading needs both this switch and the profile's, while setting changes this switch alone.
    /// True on a profile without input still reads as false.
    /// </summary>
    public bool InputEnabled { get => m_inputEnabled && Profile.InputEnabled; set => m_inputEnabled = value; }

    private double PressTime => Time.real - m_mouseDownTime;

    protected override void OnDisable()
    {
        // Resets without raising: a press under way ends with no Up, HoldEnd or DragEnd, and no
        // Exit follows.
        IsMouseOver = false;
        m_gesture = Gesture.None;
    }

    protected override void OnFrame()
    {
        // A gesture under way is followed to its end even when input is turned off meanwhile, so
        // that its handlers still get the end and the Up.
        if (m_disableUpdate || !(InputEnabled || m_gesture != Gesture.None) || !Collider)
            return;

        // Comes before recognition, so the first update follows DragBegin by a frame, and the
        // frame of the release still gives one before DragEnd.
        if (m_gesture == Gesture.Drag)
            Raise(PointerEvent.DragUpdate);

        bool isOver = IsUnderPointer(Collider);
        if (isOver != IsMouseOver)
        {
            IsMouseOver = isOver;
            Raise(isOver ? PointerEvent.Enter : PointerEvent.Exit);
        }

        if (isOver && Input.Down(Key.Mouse0))
            Press();
        else if (m_gesture == Gesture.Press && !(isOver && Input.Up(Key.Mouse0)))
            RecognizeGesture(isOver);

        if (m_gesture != Gesture.None && !Input.Held(Key.Mouse0))
            Release(isOver);
    }

    private static bool IsUnderPointer(Collider collider) =>
        collider.live
        && CameraManager.Instance.GetMainCamera() is { } camera
        && collider.Raycast(camera.ScreenRay(Input.pointer), out _, RaycastDistance);

    private void Press()
    {
        m_gesture = Gesture.Press;
        m_mouseDownTime = Time.real;
        m_mouseDownPosition = Input.pointer;
        Raise(PointerEvent.Down);
    }

    private void RecognizeGesture(bool isOver)
    {
        // Distance is tested first, so a pointer that is 40 pixels away after 0.3 seconds drags
        // and does not hold. A drag may begin outside the collider, a hold may not.
        if (Vector3.Distance(Input.pointer, m_mouseDownPosition) > DragDistance)
        {
            m_gesture = Gesture.Drag;
            Raise(PointerEvent.DragBegin);
        }
        else if (isOver && PressTime >= ClickDelay)
        {
            m_gesture = Gesture.Hold;
            Raise(PointerEvent.HoldBegin);
        }
    }

    private void Release(bool isOver)
    {
        Gesture gesture = m_gesture;
        // Cleared before the handlers run, so one that throws leaves no gesture behind. Up comes
        // last for hold, drag and press alike, also when a press ends outside and gives no click.
        m_gesture = Gesture.None;
        if (gesture != Gesture.Press)
        {
            Raise(gesture == Gesture.Hold ? PointerEvent.HoldEnd : PointerEvent.DragEnd);
        }
        else if (isOver)
        {
            // One slow frame is enough for this.
            if (PressTime >= ClickDelay)
                KzLog.Info($"Click time {PressTime:F4}");

            Raise(PointerEvent.Click);
        }

        Raise(PointerEvent.Up);
    }

    private VoidEventListener Handlers(PointerEvent kind) => m_pointerEvents[(int)kind] ??= new VoidEventListener();

    private void Raise(PointerEvent kind) => m_pointerEvents[(int)kind]?.Invoke();

    private void ResetPointerEvents() => Array.Clear(m_pointerEvents);
}
