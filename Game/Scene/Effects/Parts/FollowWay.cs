/*
 * OnFrame starts a tween to the current waypoint whenever none is running, and Arrive picks the
 * next index once that tween completes; m_isMoving passes control between the two. Targets are
 * offsets from m_startPosition, which comes from StartWithOffset or, failing that, from OnStart. A
 * pause holds the running tween as well as the start of the next.
 */
namespace Game.Scene;

/// <summary>Moves its object from waypoint to waypoint. The waypoints count from where it stood at its start.</summary>
public sealed class FollowWay : Component, ISpaceAdventurePauseSupport, ISpaceAdventureOffsetStart
{
    [Serialize] private float m_startDelay;
    [Serialize] private Mode m_mode;
    [Serialize] private Curve m_easeType = KzTween.EaseType.Linear;
    [Serialize] private List<PointInfo> m_points = [];
    [Serialize] private bool applyRotation;
    [Serialize] private Transform? rotationTarget;
    [Serialize] private float rotationDuration = 0.1f;
    [Serialize] private Vector3 rotationMultiplier;

    private Vector3? m_startPosition;
    private int m_currentPoint;
    private int m_step = 1;
    private bool m_isMoving;
    private float m_time;

    public enum Mode { PingPong = 0, Loop = 1 }

    public bool OnPause { get; private set; }

    public void Pause()
    {
        OnPause = true;
        KzTween.Pause(transform, KzTween.Type.MoveTo);
    }

    public void Unpause()
    {
        OnPause = false;
        KzTween.Resume(transform, KzTween.Type.MoveTo);
    }

    public void StartWithOffset(float clamped01Value)
    {
        if (m_points.Count == 0)
            return;

        // With 5 points, 0.5 gives index 2, so the object jumps there and heads for point 3. At 1
        // it stands on point 4 and heads for point 0, in PingPong mode too.
        int index = Mathf.RoundToInt(clamped01Value * (m_points.Count - 1));
        // The origin must be stored before the jump, or all waypoints would shift by the chosen
        // point's offset.
        m_startPosition = transform.position;
        transform.JumpTo(transform.position + m_points[index].position);
        m_currentPoint = (index + 1) % m_points.Count;
    }

    protected override void OnStart() => m_startPosition ??= transform.position;

    protected override void OnFrame()
    {
        if (OnPause)
            return;

        // The sum is never reset, so m_startDelay holds back the first move only, and paused
        // frames do not count towards it.
        m_time += Time.delta;
        if (m_time >= m_startDelay && !m_isMoving && m_points.Count > 0)
            MoveTo(m_points[m_currentPoint]);
    }

    private void MoveTo(PointInfo point)
    {
        Vector3 target = m_startPosition.GetValueOrDefault() + point.position;
        m_isMoving = true;
        KzTween.MoveTo(transform, target, point.time, point.delay, false, Space.World, m_easeType, null, null, onComplete: Arrive);
        if (applyRotation && rotationTarget)
        {
            // The facing is worked out once per move, from where rotationTarget stands at its
            // start. Despite its name, rotationMultiplier holds Euler angles that are added as a
            // further turn.
            Quaternion facing = Quaternion.LookRotation(target - rotationTarget.position) * Quaternion.Euler(rotationMultiplier);
            KzTween.RotateTo(rotationTarget, facing.eulerAngles, rotationDuration);
        }
    }

    private void Arrive()
    {
        m_isMoving = false;
        switch (m_mode)
        {
            case Mode.Loop:
            // A single point has no neighbour to turn back to: stepping would lead to index -1,
            // while the wrapped sum stays at 0.
            case Mode.PingPong when m_points.Count == 1:
                m_currentPoint = (m_currentPoint + 1) % m_points.Count;
                break;
            case Mode.PingPong:
                // The step is reversed before it is added, so 3 points are visited as 0, 1, 2, 1,
                // 0, 1.
                if (m_currentPoint + m_step < 0 || m_currentPoint + m_step >= m_points.Count)
                    m_step = -m_step;
                m_currentPoint += m_step;
                break;
            default:
                throw BattleErrors.UnknownCase(m_mode);
        }
    }

    /// <summary>A waypoint, the seconds of the move to it, and the pause before that move.</summary>
    [Serialize]
    public sealed class PointInfo
    {
        public Vector3 position;
        public float time = 1;
        public float delay;
    }
}
