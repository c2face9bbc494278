namespace Game.Worlds;

// The camera looks ahead of the ship, further down the screen than up, because there is less to see.
public abstract partial class NodeMapBase
{
    private const float FAR_FROM_GOAL = 30;
    private const float SLOW_LOOK_AHEAD = 0.2f;

    [Serialize] private float m_cameraSpringStrength = 3;
    [Serialize] private float m_cameraPredictionCoeffX = 3.5f;
    [Serialize] private float m_cameraPredictionCoeffZNeg = 4;
    [Serialize] private float m_cameraPredictionCoeffZPos = 2;
    [Serialize] private float m_dampenStrength = 5;
    [Serialize] private float m_dampenOnMoveStrength = 3;
    [Serialize] private float m_maxMagnitude = 1000000;
    [Serialize] private float m_predictionVelocityCoeff = 0.6f;

    private SpringClock m_cameraClock;
    private Vector3 m_lookAhead;

    public Camera? Camera { get; private set; }

    /// <summary>Where on the screen, in shares of it, a place will be when the ship rests and the camera has caught up with it.</summary>
    public Vector3? Foresee(Vector3 place) => Ship.Alive() is { } ship
        ? Camera.Alive()?.WorldToViewport(place + m_cameraHolder.position - GetPosInPlane(ship.Goal))
        : null;

    private void FollowWithCamera(NodeMapShip ship, float deltaTime)
    {
        int steps = m_cameraClock.Advance(deltaTime);
        float share = IsLed || ship.DistanceToDestination > FAR_FROM_GOAL ? 1 : SLOW_LOOK_AHEAD;
        m_lookAhead += m_shipHolder.forward * (share * m_predictionVelocityCoeff * ship.Speed * deltaTime);
        m_lookAhead *= SpringClock.Remaining(ship.HasDestination ? m_dampenOnMoveStrength : m_dampenStrength, steps);
        m_lookAhead = Vector3.ClampLength(m_lookAhead, m_maxMagnitude);

        float alongZ = m_lookAhead.z < 0 ? m_cameraPredictionCoeffZNeg : m_cameraPredictionCoeffZPos;
        Vector3 goal = m_shipHolder.position + new Vector3(m_lookAhead.x * m_cameraPredictionCoeffX, 0, m_lookAhead.z * alongZ);
        m_cameraHolder.position = Vector3.Lerp(m_cameraHolder.position, goal, SpringClock.Fraction(m_cameraSpringStrength, steps));
    }
}
