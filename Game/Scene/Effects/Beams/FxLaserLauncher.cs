/*
 * OnLateFrame counts time and drops a shot whenever the delay has passed, until m_numberOfShots is
 * reached. Each shot starts its own Hit routine, which waits m_delayBeforeHit and then reports the
 * ships in the zone.
 */
namespace Game.Scene;

/// <summary>A round zone into which shots fall one after another; each of them reports every ship inside.</summary>
public sealed class FxLaserLauncher : FxZone
{
    [Serialize] private SceneObject? m_shotPrefab;
    [Serialize] private int m_numberOfShots = 3;
    [Serialize] private float m_delayBetweenShots = 0.8f;
    [Serialize] private float m_delayBeforeHit = 0.2f;

    private Action<Unit, ColliderOwner>? m_onHit;
    private float m_time;
    private int m_hitCount;

    public float Radius => (Collider as SphereCollider)?.radius ?? 1;

    /// <summary>
    /// Zero or less keeps the count that is set already.
    /// </summary>
    public void SetNumberOfShots(int count) => m_numberOfShots = count > 0 ? count : m_numberOfShots;

    public void Action(Action<Unit, ColliderOwner>? onHit)
    {
        m_onHit = onHit;
        m_time = 0;
    }

    protected override void OnLateFrame()
    {
        m_time += Time.delta;
        // The time starts at 0, so the first shot waits as well: with a delay of 0.8, shots fall
        // shortly after 0.8, 1.6 and 2.4 seconds.
        if (m_hitCount >= m_numberOfShots || m_time <= m_delayBetweenShots)
            return;

        m_time = 0;
        // The random place is for show; the report is not told where the shot fell.
        Vector2 offset = Rng.InCircle() * Radius;
        SceneObject? shot = Fx.Spawn(m_shotPrefab, transform.position + new Vector3(offset.x, 0, offset.y), transform.rotation);
        shot?.transform.localScale = transform.worldScale;
        StartRoutine(Hit());
        // The last shot closes the zone to newcomers at once, while its own hit is still to come.
        if (++m_hitCount == m_numberOfShots)
            Collider.Alive()?.enabled = false;
    }

    private IEnumerator Hit()
    {
        yield return Wait.Seconds(m_delayBeforeHit);
        ReportLiving(m_onHit);
    }
}
