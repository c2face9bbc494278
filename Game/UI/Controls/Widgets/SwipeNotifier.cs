/*
 * Follows one pointer stroke at a time from press to release and hands it to onSwipe if it stayed
 * quick and straight. OnFrame opens a stroke in m_swipe on a press, and from the next frame on
 * Follow replaces it with an updated record or with null. A dropped stroke stays dropped until the
 * next press.
 */
namespace Game.UI;

public enum SwipeDirection { Right = 0, Left = 1, Up = 2, Down = 3, Invalid = 4 }

/// <summary>A swipe, in canvas units and real seconds.</summary>
public sealed record SwipeEventData(Vector2 touchPosition, float touchTime)
{
    public SwipeDirection direction { get; init; } = SwipeDirection.Invalid;
    public float velocity { get; init; }
    public Vector2 releasePosition { get; init; }
    public float releaseTime { get; init; }

    public SwipeEventData getCopy() => this with { };
}

/// <summary>Reports a quick, straight stroke of the pointer anywhere on the screen; windows turn their pages by it.</summary>
public sealed class SwipeNotifier : Component
{
    public const float MAX_DEVIATION_ANGLE = 45;

    /// <summary>
    /// Indexed by quarter turns from the positive x axis, which is not the numeric order of the
    /// enum.
    /// </summary>
    private static readonly SwipeDirection[] s_againstTheClock =
        [SwipeDirection.Right, SwipeDirection.Up, SwipeDirection.Left, SwipeDirection.Down];

    [Serialize] private float _maxDeviationAngle = 30, _minDistance = 10, _minVelocity = 210;

    /// <summary>A press on one of these starts no swipe.</summary>
    [Serialize] private List<Collider> _ignoreColliders = [];

    private SwipeEventData? m_swipe;

    public Action<SwipeEventData>? onSwipe { get; set; }

    /// <summary>The axis that the stroke strays from by less than the angle.</summary>
    public static SwipeDirection DirectionOf(Vector2 stroke, float maxDeviationAngle)
    {
        float degrees = float.RadiansToDegrees(MathF.Atan2(stroke.y, stroke.x));
        // Atan2 gives -180 to 180 degrees, so quarter runs from -2 to 2, and & 3 folds both ends
        // to Left. The stroke (-10, -1) lies at about -174 degrees: quarter -2, 6 degrees off,
        // Left.
        int quarter = Mathf.RoundToInt(degrees / 90);
        bool straight = MathF.Abs(degrees - 90 * quarter) < Mathf.Clamp(maxDeviationAngle, 0, MAX_DEVIATION_ANGLE);
        return straight ? s_againstTheClock[quarter & 3] : SwipeDirection.Invalid;
    }

    protected override void OnEnable() => m_swipe = null;

    protected override void OnFrame()
    {
        if (m_swipe is not null)
            m_swipe = Follow(m_swipe);
        else if (Input.Down(Key.Mouse0) && !IsOnIgnoredCollider())
            m_swipe = new SwipeEventData(UICore.GetMousePosition(), (float)Time.real);
        // Follow has already run in the frame of the release, so the last position counts too.
        if (Input.Held(Key.Mouse0) || m_swipe is not { } ended)
            return;

        m_swipe = null;
        if (ended.direction != SwipeDirection.Invalid)
            onSwipe?.Invoke(ended with { releasePosition = UICore.GetMousePosition(), releaseTime = (float)Time.real });
    }

    private bool IsOnIgnoredCollider()
    {
        using var hits = new Borrowed<Collider>();
        UiCamera.HitsUnderTouch(hits.list);
        return hits.list.Exists(_ignoreColliders.Contains);
    }

    /// <summary>Null once it is too slow or has turned.</summary>
    private SwipeEventData? Follow(SwipeEventData swipe)
    {
        Vector2 stroke = (Vector2)UICore.GetMousePosition() - swipe.touchPosition;
        if (stroke.length < _minDistance)
            return swipe;

        // The average since the press, so a pause counts against it: at a minimum of 210, 100
        // units must be covered within about 0.48 seconds.
        float seconds = (float)Time.real - swipe.touchTime, velocity = seconds > 0 ? stroke.length / seconds : 0;
        SwipeDirection direction = DirectionOf(stroke, _maxDeviationAngle);
        // A slanted stroke may go on while no direction is set, but once one is, slanting off or
        // turning ends it.
        bool holds = velocity >= _minVelocity && (swipe.direction == SwipeDirection.Invalid || swipe.direction == direction);
        return holds ? swipe with { direction = direction, velocity = velocity } : null;
    }
}
