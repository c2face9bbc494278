/*
 * Sets the model holder's rotation anew each fixed step from the body's vertical speed, so no tilt
 * builds up.
 */
namespace Game.Worlds;

/// <summary>Lays a ship's model into its climbs and dives.</summary>
public sealed class SideScrollerShip : Component
{
    private const float HEADING = 90, MOST_TILT = 45;

    [Serialize] private FlatBody m_body = null!;
    [Serialize] private Transform m_bodyHolder = null!;
    [Serialize] private float m_tiltCoeff = 1;

    /// <summary>
    /// At a coefficient of 1, climbing at 10 tilts by 10 degrees, at 60 by 45.
    /// </summary>
    protected override void OnFixedStep() =>
        m_bodyHolder.localRotation = Quaternion.Euler(0, HEADING, Mathf.Clamp(m_tiltCoeff * m_body.velocity.y, -MOST_TILT, MOST_TILT));
}
