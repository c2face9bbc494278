/*
 * Steers the camera of its object by mouse and keyboard. Each frame picks a mode from the held
 * buttons, applies the wheel and the locks, and then lets the mode turn, move or zoom. Yaw and
 * pitch live in two fields, and every turn goes through Face, which applies locks and limits and
 * overwrites the rotation; a rotation set from elsewhere is therefore lost at the next turn. Time
 * is unscaled, so the camera also works while the game's clock is slowed or stopped.
 */
namespace Game.Foundation;

/// <summary>
/// A developer's camera. The right button flies (mouse, W A S D or arrows, Q and E); Alt with the left button orbits,
/// Alt with the right one zooms, and so does the wheel.
/// </summary>
public sealed class FreeMoveCamera : Component
{
    /// <summary>
    /// Short of 90 degrees, where yaw and roll would turn about the same axis.
    /// </summary>
    private const float MAX_PITCH = 89.9f;
    private const float PIXELS_PER_MOUSE_UNIT = 20;

    [Serialize] private float m_moveSpeed = 15;
    [Serialize] private float m_zoomSpeed = 50;
    [Serialize] private float m_mouseSensitive = 60;
    [Serialize] private float m_rotateAroundDistance = 10;
    [Serialize] private bool m_lockVert;
    [Serialize] private float m_lockVertAngle = 90;
    [Serialize] private bool m_lockHorz;
    [Serialize] private float m_lockHorzAngle = 35;
    [Serialize] private bool m_lockHeight;
    [Serialize] private float m_lockHeightValue = 20;
    [Serialize] private bool m_lockFov;
    [Serialize] private float m_lockFovValue = 65;
    [Serialize] private Space m_moveSpace = Space.Local;

    /// <summary>
    /// Degrees. The remainder keeps its sign, so a yaw of -370 is stored as -10.
    /// </summary>
    private float m_horzAngle;
    private float m_vertAngle;

    public enum Mode { None = 0, FreeMove = 1, RotateAround = 2, Zoom = 3 }

    public Mode CurrentMode { get; private set; }

    public Camera CameraComponent { get; private set; } = null!;

    public float HorzAngle
    {
        get => m_horzAngle;
        set => Face(value, m_vertAngle);
    }

    /// <summary>Positive looks up.</summary>
    public float VertAngle
    {
        get => m_vertAngle;
        set => Face(m_horzAngle, value);
    }

    public float Fov
    {
        get => CameraComponent.fieldOfView;
        // A lock replaces whatever value is set, and takes effect only when this setter runs.
        set => CameraComponent.fieldOfView = Math.Clamp(m_lockFov ? m_lockFovValue : value, 1, 179);
    }

    public float OrthographicSize
    {
        get => CameraComponent.orthographicSize;
        // Zero is ignored: the setter then writes the present size back.
        set => CameraComponent.orthographicSize = value == 0 ? OrthographicSize : value;
    }

    protected override void OnWake()
    {
        CameraComponent = obj.GetOrAdd<Camera>();
        m_moveSpeed = Math.Clamp(m_moveSpeed, 1, 1000);
        m_zoomSpeed = Math.Clamp(m_zoomSpeed, 1, 1000);
        m_mouseSensitive = Math.Clamp(m_mouseSensitive, 1, 1000);
        m_rotateAroundDistance = Math.Clamp(m_rotateAroundDistance, 1, 100);
        // Takes over the present orientation. An Euler x of 350 is -10 as a signed angle, and the
        // minus makes it a pitch of 10, looking up.
        Face(transform.eulerAngles.y, -Mathf.DeltaAngle(0, transform.eulerAngles.x));
    }

    protected override void OnFrame()
    {
        float dt = Time.unscaledDelta;
        // At the default sensitivity of 60, 40 pixels in a frame of 0.02 s give 40 / 20 * 0.02 =
        // 0.04, a turn of 2.4 degrees.
        Vector3 mouse = Input.pointerDelta / PIXELS_PER_MOUSE_UNIT * dt;
        SetMode(NextMode());
        // Runs even when the wheel is still, which is how a locked field of view is enforced each
        // frame on a perspective camera.
        ZoomBy(Input.wheel * m_moveSpeed * dt);
        ApplyLocks();
        switch (CurrentMode)
        {
            case Mode.FreeMove:
                Look(mouse);
                Fly(m_moveSpeed * dt);
                break;
            case Mode.RotateAround:
                // The centre is taken before the turn and the camera is set back from it
                // afterwards. At the origin facing +Z with distance 10 the centre is (0, 0, 10);
                // after a yaw of 90 the camera stands at (-10, 0, 10).
                Vector3 centre = transform.position + transform.forward * m_rotateAroundDistance;
                Look(mouse);
                transform.position = centre - transform.forward * m_rotateAroundDistance;
                break;
            case Mode.Zoom:
                ZoomBy(mouse.x - mouse.y);
                break;
        }
    }

    /// <summary>
    /// No frame follows to notice a released button, so the cursor is given back here.
    /// </summary>
    protected override void OnDisable() => SetMode(Mode.None);

    private static float Axis(Key plus, Key minus, Key otherPlus = Key.None, Key otherMinus = Key.None) =>
        (Input.Held(plus) || Input.Held(otherPlus) ? 1 : 0) - (Input.Held(minus) || Input.Held(otherMinus) ? 1 : 0);

    private Mode NextMode()
    {
        bool isRightHeld = Input.Held(Key.Mouse1);
        // While the right button stays down, letting go of Alt keeps an orbit or zoom going
        // instead of jumping into flight.
        if (!Input.Held(Key.LeftAlt))
            return !isRightHeld ? Mode.None : CurrentMode == Mode.None ? Mode.FreeMove : CurrentMode;

        // Pressing Alt in flight doesn't switch modes. Otherwise the left button wins over the
        // right.
        return CurrentMode == Mode.FreeMove ? Mode.FreeMove : Input.Held(Key.Mouse0) ? Mode.RotateAround : isRightHeld
            ? Mode.Zoom : Mode.None;
    }

    private void SetMode(Mode mode)
    {
        // The cursor is touched only when the mode changes, so settings made by other code survive
        // in between.
        if (mode == CurrentMode)
            return;

        CurrentMode = mode;
        Input.cursorLocked = mode != Mode.None;
        Input.cursorVisible = mode == Mode.None;
    }

    private void ApplyLocks()
    {
        // The present angles are passed only to be replaced: Face puts in the locked ones.
        if (m_lockHorz || m_lockVert)
            Face(m_horzAngle, m_vertAngle);
        if (m_lockHeight)
            transform.localPosition = transform.localPosition.WithY(m_lockHeightValue);
    }

    private void ZoomBy(float amount)
    {
        if (CameraComponent.orthographic)
            OrthographicSize -= amount * m_zoomSpeed * 0.1f;
        else
            Fov -= amount * m_zoomSpeed;
    }

    private void Look(Vector3 mouse) => Face(m_horzAngle + mouse.x * m_mouseSensitive, m_vertAngle + mouse.y * m_mouseSensitive);

    private void Fly(float step)
    {
        // In world space only the yaw counts, so W stays level however steep the view; in local
        // space it flies along the view. E and Q follow the world's vertical in both.
        Quaternion frame = m_moveSpace == Space.World ? Quaternion.Euler(0, m_horzAngle, 0) : transform.rotation;
        Vector3 way = frame * new Vector3(Axis(Key.D, Key.A, Key.Right, Key.Left), 0, Axis(Key.W, Key.S, Key.Up, Key.Down));
        transform.position += (way + Vector3.up * Axis(Key.E, Key.Q)) * step;
        ApplyLocks();
    }

    private void Face(float yaw, float pitch)
    {
        m_horzAngle = (m_lockHorz ? m_lockHorzAngle : yaw) % 360;
        m_vertAngle = Math.Clamp(m_lockVert ? m_lockVertAngle : pitch, -MAX_PITCH, MAX_PITCH);
        // A positive Euler x tilts the view down, hence the minus.
        transform.rotation = Quaternion.Euler(-m_vertAngle, m_horzAngle, 0);
    }
}
