namespace Game.Worlds;

/// <summary>
/// Cruises from one place to the next, and flees from the player. That tires it, so a patient player catches up. It steers by forces: each
/// wish is a velocity, and the ship turns towards it as fast as its strength allows.
/// </summary>
public sealed class WanderingAiBehaviour : SpaceAiBehaviour
{
    /// <summary>Of the top speed; a slower ship keeps its heading.</summary>
    private const float LEAST_TURNING_SPEED = 0.1f;

    [Serialize] private float m_maxVelocity = 60;

    /// <summary>The top speed of a ship that is quite tired.</summary>
    [Serialize] private float m_minVelocity = 10;
    [Serialize] private float m_maxForce = 50;
    [Serialize] private float m_startFleeDistance = 40, m_stopFleeDistance = 100;
    [Serialize] private float m_wanderChangeTargetDistance = 10, m_maxWanderTime = 8;
    [Serialize] private float m_maxAvoidForce = 40;

    /// <summary>Of a planet's radius: nearer than this it is a danger in any direction.</summary>
    [Serialize] private float m_planetRadiusAvoidCoeff = 1.25f;

    /// <summary>A second.</summary>
    [Serialize] private float m_tirednessGrowthRate = 0.09f;
    [Serialize] private RandomPositionContainer? m_randomPosition;

    private List<CSphereCollider> m_planets = [];
    private Vector3 m_velocity, m_wanderTarget;
    private bool m_fleeing;
    private float m_wanderTime, m_fleeTiredness01;

    private float CurrentMaxVelocity => m_minVelocity + (1 - m_fleeTiredness01) * (m_maxVelocity - m_minVelocity);
    private float DistanceToPlayer => Vector3.Distance(m_playerShip!.Position, Position);
    private float DistanceToWanderPosition => Vector3.Distance(m_wanderTarget, Position);
    private Vector3 Position => transform.position;

    public Vector3 Wander() => Seek(m_wanderTarget);

    public Vector3 Seek(Vector3 target) => (target - Position).normalized * CurrentMaxVelocity - m_velocity;

    public Vector3 Flee(Vector3 target) => (Position - target).normalized * CurrentMaxVelocity - m_velocity;

    /// <summary>Flees from where the player will be.</summary>
    public Vector3 Evade()
    {
        if (!m_fleeing)
            return Vector3.zero;

        NodeMapShip player = m_playerShip!;
        return Flee(player.Position + player.VelocityLastFrame * (DistanceToPlayer / CurrentMaxVelocity * Time.delta));
    }

    /// <summary>Away from planets, and back into the open area.</summary>
    public Vector3 AvoidCollisions()
    {
        Vector3 ahead = Position + m_velocity.normalized * CurrentMaxVelocity;
        Vector3 force = Vector3.zero;
        if (TryGetMostDangerousPlanet(ahead) is { } planet)
            force += (ahead - planet.transform.position).normalized * m_maxAvoidForce;
        if (EpisodeMap.Instance?.OpenArea is { } area && !area.IsWorldPointInside(ahead))
            force += (area.GetClosestToWorldPoint(ahead) - ahead).normalized * m_maxAvoidForce;
        return force;
    }

    public CSphereCollider? TryGetMostDangerousPlanet(Vector3 ahead)
    {
        CSphereCollider? worst = null;
        float nearest = float.MaxValue;
        foreach (CSphereCollider planet in m_planets)
        {
            bool isInTheWay = planet.CheckIntersection(Position, ahead, out Vector3 hit);
            if (!isInTheWay && Vector3.Distance(Position, planet.transform.position) >= planet.Radius * m_planetRadiusAvoidCoeff)
                continue;

            float distance = (hit - Position).lengthSquared;
            if (distance < nearest)
            {
                worst = planet;
                nearest = distance;
            }
        }

        return worst;
    }

    protected override void OnStart()
    {
        base.OnStart();
        m_planets = m_playerShip.Alive()?.Planets ?? [];
        m_wanderTarget = Position;
    }

    protected override void ProcessStep()
    {
        if (!m_playerShip)
            return;

        float deltaTime = Time.delta;
        UpdateFleeing(deltaTime);
        UpdateWandering(deltaTime);
        var force = Vector3.ClampLength((m_fleeing ? Evade() : Wander()) + AvoidCollisions(), m_maxForce);
        m_velocity = Vector3.ClampLength(m_velocity + force * deltaTime, CurrentMaxVelocity) with { y = 0 };
        transform.position += m_velocity * deltaTime;
        if (m_velocity.length > LEAST_TURNING_SPEED * m_maxVelocity)
            transform.eulerAngles = new Vector3(0, Vector3.SignedAngle(Vector3.forward, m_velocity, Vector3.up), 0);
    }

    private void UpdateFleeing(float deltaTime)
    {
        float distance = DistanceToPlayer;
        m_fleeing = distance < m_startFleeDistance || (m_fleeing && distance <= m_stopFleeDistance);
        m_fleeTiredness01 = Mathf.Clamp01(m_fleeTiredness01 + deltaTime * m_tirednessGrowthRate * (m_fleeing ? 1 : -1));
    }

    private void UpdateWandering(float deltaTime)
    {
        m_wanderTime += deltaTime;
        if (DistanceToWanderPosition > m_wanderChangeTargetDistance && m_wanderTime < m_maxWanderTime)
            return;

        m_wanderTime = 0;
        if (m_randomPosition.Alive() is { } places)
            m_wanderTarget = places.Next;
    }
}
