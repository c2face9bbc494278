/*
 * Each fixed step writes the source's world yaw plus a constant angle into z of the start
 * rotation, leaving x and y as they are.
 */
namespace Game.Scene;

/// <summary>Turns new particles with the heading of a ship.</summary>
public sealed class FxShipPointer : Component
{
    [Serialize] private ParticleSystem? m_particleSystem;
    [Serialize] private Transform? m_rotationSource;
    [Serialize] private float m_constZRotation;

    protected override void OnFixedStep()
    {
        if (m_particleSystem && m_rotationSource)
            m_particleSystem.startRotation = m_particleSystem.startRotation with { z = m_rotationSource.eulerAngles.y + m_constZRotation };
    }
}
