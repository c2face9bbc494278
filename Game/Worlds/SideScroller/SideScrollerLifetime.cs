/*
 * Adds up frame time and destroys the whole object, not just this component, once the sum exceeds
 * the set seconds.
 */
namespace Game.Worlds;

/// <summary>Removes its object after some seconds.</summary>
public sealed class SideScrollerLifetime : Component
{
    [Serialize] private float m_lifetime = 1;

    private float m_currentLifetime;

    protected override void OnFrame()
    {
        m_currentLifetime += Time.delta;
        if (m_currentLifetime > m_lifetime)
            Destroy(obj);
    }
}
