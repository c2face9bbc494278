namespace Game.Scene;

// The pointer feeds three speeds: turning, tilting and distance. The wheel stands in for two fingers.
public sealed partial class EoCamera
{
    private const float CAMERA_SPEED = 3;
    private const float SPEED_RATE = 0.02f;
    private const float PIXELS_PER_UNIT = 20;
    private const float PIXELS_PER_NOTCH = 40;

    // Below these a speed counts as rest: while it slows down, when turning, when zooming.
    private const float DEAD_ZONE = 0.1f;
    private const float CLAMP_AXIS = 0.2f;
    private const float CLAMP_ZOOM = 0.01f;

    // What is left of the top speeds at the ends of the ranges.
    private const float MIN_AXIS_SPEED_Y = 2;
    private const float MIN_AXIS_SPEED_Z = 0.4f;

    [Serialize] public float HorzAccelerate = 175;
    [Serialize] public float VertAccelerate = 100;
    [Serialize] public float ZoomAccelerate = 900;
    [Serialize] public float MAX_AXIS_SPEED_X = 36;
    [Serialize] public float MAX_AXIS_SPEED_Y = 30;
    [Serialize] public float MAX_AXIS_SPEED_Z = 15;

    /// <summary>No dragging, and no springs.</summary>
    [Serialize] public bool isLocked;

    [Serialize] private float m_draggingCoeff = 1;
    [Serialize] private bool m_inversion;
    [Serialize] private float m_vertSpring = 4.4f;
    [Serialize] private float m_vertSpringAngle = 0.8f;
    [Serialize] private float m_zoomSpring = 1.3f;
    [Serialize] private float m_zoomSpringDistance = 0.8f;

    private Vector3 m_axes;
    private Vector3 m_mouseDownPos;
    private float m_moveDistance;
    private bool m_dragging;

    [Flags]
    public enum LockState { NOTHING = 0, MOVEMENT = 1, ZOOMING = 2, EVERYTHING = 3 }

    public LockState CurrLockState => CameraForScene == SceneMode.ARENA && !IsFree ? LockState.EVERYTHING : LockState.NOTHING;

    /// <summary>The share of the pointer's way over the ground that the centre follows in a frame.</summary>
    public float DraggingCoeff { get => m_draggingCoeff; set => m_draggingCoeff = value; }

    private bool IsHeld =>
        Input.Held(Key.Mouse0) && Input.pointer.x >= m_camera.pixelRect.min.x && Input.pointer.x <= m_camera.pixelRect.max.x;

    public bool IsDragged() => m_dragging;

    /// <summary>Whether the present press has panned farther than a click would.</summary>
    public bool IsMoving(float epsilon = 0.5f) => m_moveDistance > epsilon;

    public void ResetMotion() => m_axes = Vector3.zero;

    private static float Slow(float axis, float rate) =>
        MathF.Abs(axis) < DEAD_ZONE ? 0 : Mathf.MoveTowards(axis, 0, rate * CAMERA_SPEED * Time.delta);

    private static float Slow(float axis) => Slow(axis, MathF.Abs(axis));

    private static float Limit(float axis, float max, float deadZone) => MathF.Abs(axis) < deadZone ? 0 : Mathf.Clamp(axis, -max, max);

    /// <summary>The speed that pushes a value off the end of its range; null away from the ends.</summary>
    private static float? Spring(float value, float min, float max, float margin, float speed) =>
        value < min + margin ? speed : value > max - margin ? -speed : null;

    /// <summary>A motion is fastest in the middle of its range.</summary>
    private static float Damp(float axis, float value, float min, float max, float slowest, float fastest)
    {
        if (value < min)
            KzLog.Error("Assert!");

        return Limit(axis, Mathf.Lerp(fastest, slowest, MathF.Abs(2 * Mathf.InverseLerp(min, max, value) - 1)), 0);
    }

    private void ReadInput()
    {
        bool isOpen = CurrLockState == LockState.NOTHING;
        if (isOpen && CurrZoom > MinZoomDistance && CurrZoom < MaxZoomDistance)
            m_axes.z -= Input.wheel * PIXELS_PER_NOTCH * ZoomAccelerate * SPEED_RATE;

        m_axes.z = Slow(isOpen ? Slow(m_axes.z) : m_axes.z);
        if (!IsHeld || !isOpen || isLocked)
            Coast();
        else if (CameraForScene == SceneMode.ARENA)
            Turn();
        else
            Pan();
    }

    private void Coast()
    {
        m_axes.x = Slow(m_axes.x, MathF.Abs(m_axes.x) / 10 + 4);
        m_axes.y = Slow(m_axes.y, MathF.Abs(m_axes.x) / 10 + 4);
        m_dragging = false;
    }

    private void Turn()
    {
        // In the frame of the press the pointer may have come from anywhere.
        Vector3 delta = Input.Down(Key.Mouse0) ? Vector3.zero : Input.pointerDelta * (SPEED_RATE / PIXELS_PER_UNIT);
        float tilt = delta.y * VertAccelerate * (m_inversion ? 1 : -1);
        bool isAtLimit = tilt > 0 ? CurrVertAngle >= MaxVertAngle : CurrVertAngle <= MinVertAngle;
        m_axes.x = Slow(m_axes.x + delta.x * HorzAccelerate);
        m_axes.y = Slow(m_axes.y + (isAtLimit ? 0 : tilt));
    }

    private void Pan()
    {
        Vector3 point = OnGround(m_camera.ScreenRay(Input.pointer));
        if (m_dragging)
        {
            Vector3 step = (m_mouseDownPos - point) * m_draggingCoeff;
            m_center.position += step;
            m_moveDistance += step.length;
            m_mouseDownPos = point + step;
        }
        else if (Input.Down(Key.Mouse0))
        {
            m_dragging = true;
            m_moveDistance = 0;
            m_mouseDownPos = point;
        }
    }

    private void Move()
    {
        if (!IsFree || isLocked)
            return;

        if (!IsHeld)
            m_axes.y = Spring(CurrVertAngle, MinVertAngle, MaxVertAngle, m_vertSpringAngle, m_vertSpring) ?? m_axes.y;

        m_axes.z = Spring(CurrZoom, MinZoomDistance, MaxZoomDistance, m_zoomSpringDistance, m_zoomSpring) ?? m_axes.z;
        m_axes = new Vector3(
            Limit(m_axes.x, MAX_AXIS_SPEED_X, CLAMP_AXIS),
            Limit(m_axes.y, MAX_AXIS_SPEED_Y, CLAMP_AXIS),
            Limit(m_axes.z, MAX_AXIS_SPEED_Z, CLAMP_ZOOM));

        float share = MathF.Min(Time.delta * CAMERA_SPEED, 1);
        CurrHorzAngle += share * m_axes.x;
        CurrVertAngle += share * Damp(m_axes.y, CurrVertAngle, MinVertAngle, MaxVertAngle, MIN_AXIS_SPEED_Y, MAX_AXIS_SPEED_Y);
        CurrZoom += share * Damp(m_axes.z, CurrZoom, MinZoomDistance, MaxZoomDistance, MIN_AXIS_SPEED_Z, MAX_AXIS_SPEED_Z);
    }
}
