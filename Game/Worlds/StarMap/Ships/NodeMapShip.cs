namespace Game.Worlds;

/// <summary>
/// A ship that flies over a map: it turns towards its goal, steers round planets and says when it has arrived. What is seen of it
/// stands in a file of its own.
/// </summary>
public partial class NodeMapShip : Component, ISpaceAdventurePauseSupport
{
    private const float BEHIND_SHIP = 2;
    private const float FACES_AIM = 5, FACES_TARGET = 1;

    [Serialize] private float m_maxSpeed = 30;
    [Serialize] private float m_acceleration = 80;
    [Serialize] private float m_deacceleration = 80;
    [Serialize] private float m_breakingDistance = 6;
    [Serialize] private float m_angleLerpStrength = 6;

    private SpringClock m_turnClock;
    private bool m_breaking;
    private bool m_shipCanMove; // not while it turns on the spot, which a new ship does first
    private Vector3? m_destination;
    private Transform? m_target;
    private float m_targetPosYOvverride;
    private float m_targetRoom;
    private float? m_targetAngle;
    private bool m_boostsActive;
    private bool m_isVisible = true;

    public float MaxSpeed { get => m_maxSpeed; set => m_maxSpeed = value; }
    public float Acceleration { get => m_acceleration; set => m_acceleration = value; }
    public float Deacceleration { get => m_deacceleration; set => m_deacceleration = value; }

    /// <summary>So close to its goal the ship has arrived.</summary>
    public float BreakingDistance { get => m_breakingDistance; set => m_breakingDistance = value; }

    public float AngleLerpStrength { get => m_angleLerpStrength; set => m_angleLerpStrength = value; }

    /// <summary>A factor on the braking; a new destination sets it back to 1.</summary>
    public float DeaccelerationCoeff { get; set; } = 1;

    public float Speed { get; set; }

    public Action? OnArrive { get; set; }

    /// <summary>
    /// Told instead of <see cref="OnArrive"/> when the ship has come up to the object that it was sent after: it was not bound for what
    /// lies beside that.
    /// </summary>
    public Action<Transform>? OnReached { get; set; }

    /// <summary>The object that the ship was sent after has gone. Unless it is sent elsewhere now, it flies to where that was.</summary>
    public Action? OnLost { get; set; }

    /// <summary>The ship's model was clicked.</summary>
    public Action? OnClick { get; set; }

    /// <summary>Moves each place that the ship is about to take.</summary>
    public Func<Vector3, Vector3>? ValidatePos { get; set; }

    /// <summary>What it steers round.</summary>
    public List<CSphereCollider>? Planets { get; set; }

    public Vector3 VelocityLastFrame { get; private set; }
    public float DistanceLastFrame { get; private set; }
    public float DistanceTotal { get; private set; }
    public virtual bool OnPause { get; protected set; }
    public Transform CachedTransform => transform;

    /// <summary>Setting it puts the ship elsewhere: it meets no pirate on the way there.</summary>
    public Vector3 Position { get => transform.position; set => transform.JumpTo(value); }

    public Vector3 RotationEA { get => transform.eulerAngles; set => transform.eulerAngles = value; }
    public bool HasDestination => m_destination.HasValue;

    /// <summary>It was sent after an object, not to a place.</summary>
    public bool IsFollowing => m_target;

    /// <summary>Where it will come to rest.</summary>
    public Vector3 Goal => m_destination ?? Position;

    /// <summary>What the ship was after, and the place for which it was bound, since <see cref="Interrupt"/> has stopped it.</summary>
    public (Transform? Target, Vector3 Goal)? Interrupted { get; private set; }

    public float DistanceToDestination => m_destination is { } goal ? Vector3.Distance(Position, goal) : 0;

    /// <param name="turnInPlace">The ship first turns on the spot.</param>
    /// <param name="resetTarget">The ship no longer follows what it was sent after.</param>
    public void SetDestination(Vector3 destination, bool turnInPlace, bool resetTarget = true)
    {
        if (resetTarget)
            m_target = null;

        Interrupted = null;
        m_destination = destination;
        DeaccelerationCoeff = 1;
        m_breaking = false;
        m_shipCanMove &= !turnInPlace;
        if (!m_boostsActive)
            SetBoostsActive(true);
        if (PathFx)
            SetPathWay();
    }

    /// <summary>Sends the ship after something that may move.</summary>
    /// <param name="room">So far from it the ship has arrived, if that is more than its usual distance.</param>
    public void SetDestination(Transform target, float targetPosYOverride, bool turnInPlace, float room = 0)
    {
        m_target = target;
        m_targetRoom = room;
        m_targetPosYOvverride = targetPosYOverride;
        FollowTarget(turnInPlace);
    }

    /// <summary>Lets the ship brake where it is.</summary>
    public void ResetDestination()
    {
        m_target = null;
        m_destination = null;
        m_breaking |= m_shipCanMove;
        SetBoostsActive(false);
    }

    /// <summary>Stops the ship, which keeps in mind where it was bound for.</summary>
    public void Interrupt()
    {
        Interrupted = m_destination is { } goal ? (m_target, goal) : null;
        ResetDestination();
    }

    /// <summary>Sends the ship on after <see cref="Interrupt"/>, unless it has been sent elsewhere or what it was after is gone.</summary>
    public void Resume()
    {
        if (Interrupted is { Target: null } course)
            SetDestination(course.Goal, turnInPlace: true);
        else if (Interrupted?.Target.Alive() is { live: true } followed)
            SetDestination(followed, m_targetPosYOvverride, turnInPlace: true, m_targetRoom);
        Interrupted = null;
    }

    public void SetTargetAngle(float angle) => m_targetAngle = angle;

    public void SetTargetAngle(Vector3 lookAt) => m_targetAngle = HeadingTo(lookAt);

    public void ResetTargetAngle() => m_targetAngle = null;

    public virtual void Pause() => OnPause = true;

    public virtual void Unpause() => OnPause = false;

    public void Destroy() => Destroy(obj);

    protected override void OnFrame()
    {
        if (OnPause)
            return;

        FollowTarget(turnInPlace: false);
        VelocityLastFrame = Move(Time.delta);
        DistanceLastFrame = VelocityLastFrame.length;
        DistanceTotal += DistanceLastFrame;
        int steps = m_turnClock.Advance(Time.delta);
        float heading = transform.eulerAngles.y;
        Turn(steps);
        Lean(Mathf.DeltaAngle(heading, transform.eulerAngles.y), steps, Time.delta);
        UpdatePointer();
        UpdateHalloweenPointer();
        UpdateVisualOfPathWay();
    }

    private void FollowTarget(bool turnInPlace)
    {
        if (m_target is not { } target)
            return;

        if (!target.live)
        {
            m_target = null;
            OnLost?.Invoke();
            return;
        }

        Vector3 place = target.position;
        if (!(m_destination is { } goal && goal.x == place.x && goal.z == place.z))
            SetDestination(place with { y = m_targetPosYOvverride }, turnInPlace, resetTarget: false);
    }

    /// <summary>Answers the way made in this frame.</summary>
    private Vector3 Move(float deltaTime)
    {
        if (m_destination is { } destination)
            Steer(destination);
        if (!m_shipCanMove)
            return Vector3.zero;

        float half = (m_breaking ? -m_deacceleration * DeaccelerationCoeff : m_acceleration) / 2 * deltaTime;
        Speed += half;
        Vector3 from = Position;
        Vector3 to = from + transform.forward * (Mathf.Clamp(Speed, 0, m_maxSpeed) * deltaTime);
        transform.position = to = ValidatePos?.Invoke(to) ?? to;
        Speed = Mathf.Clamp(Speed + half, 0, m_maxSpeed);
        return Speed > 0 ? to - from : Vector3.zero;
    }

    private void Steer(Vector3 destination)
    {
        Vector3 aim = AimPast(destination);
        if (DistanceToDestination >= MathF.Max(m_breakingDistance, m_target ? m_targetRoom : 0))
        {
            m_breaking = false;
            m_targetAngle = HeadingTo(aim);
            return;
        }

        Transform? reached = m_target;
        m_breaking = true;
        m_target = null;
        m_destination = null;
        SetBoostsActive(false);
        if (reached.Alive() is { } target && OnReached is { } meet)
            meet(target);
        else
            OnArrive?.Invoke();
    }

    /// <summary>
    /// The destination, or the edge of the first planet that hides it. A destination inside that planet moves to its edge.
    /// </summary>
    private Vector3 AimPast(Vector3 destination)
    {
        if (Planets is not { Count: > 0 } planets)
            return destination;

        Vector3 way = destination - Position;
        Vector3 start = destination - way.normalized * (way.length + BEHIND_SHIP);
        CSphereCollider? planet = null;
        Vector3 hit = default;
        float nearest = float.MaxValue;
        foreach (CSphereCollider candidate in planets)
        {
            if (candidate.CheckIntersection(start, destination, out Vector3 point) &&
                Vector3.Distance(start, point) is var distance && distance < nearest)
            {
                planet = candidate;
                hit = point;
                nearest = distance;
            }
        }

        Vector3 aim = destination;
        if (planet != null && planet.GetTangentPoint(start, out Vector3 left, out Vector3 right))
            aim = Vector3.Distance(left, hit) < Vector3.Distance(right, hit) ? left : right;
        if (planet != null && planet.IsInsideCrossSection(destination, out _))
            m_destination = aim;
        return aim;
    }

    private void Turn(int steps)
    {
        if (m_targetAngle is not { } target)
            return;

        float yaw = transform.eulerAngles.y;
        yaw = SpringClock.Angle(yaw, target, m_angleLerpStrength, steps);
        transform.rotation = Quaternion.Euler(0, yaw, 0);
        float rest = MathF.Abs(Mathf.DeltaAngle(yaw, target));
        m_shipCanMove |= rest < FACES_AIM && m_destination.HasValue;
        if (rest < FACES_TARGET)
            m_targetAngle = null;
    }

    private float HeadingTo(Vector3 point)
    {
        Vector3 way = point - Position;
        return Vector3.Angle(Vector3.forward, way) * (way.x < 0 ? -1 : 1);
    }
}
