/*
 * Action spawns all missiles at once under this object and gives each its own Launch routine,
 * which holds it back for its turn. Finish watches the shared missile list, and when none exists
 * any more it spawns the closing effect at each point and destroys the launcher. Instigator must
 * be set before Shots and the radii are read, since its recharge condition overrides the defaults.
 */
namespace Game.Scene;

/// <summary>
/// Fires a ring of missiles round a point, one after another. A recharging caster's stage sets their number and the ring's size.
/// </summary>
public sealed class FxGrenadeLauncher : Component, IFxCursorAbility, IFxFlight
{
    private readonly List<FxMissile> m_missiles = [];

    [Serialize] private float m_defaultRadius = 4;
    [Serialize] private int m_defaultShots = 5;
    [Serialize] private bool m_overrideExplosionRadius;
    [Serialize] private float m_overridenExplosionRadius = 1;
    [Serialize] private float m_overridenCursorRadius = 1;
    [Serialize] private Vector2 m_cursorWidthAndHeight = new(1, 5);
    [Serialize] private FxMissile m_missilePrefab = null!;
    [Serialize] private SceneObject? m_afterExplodePrefab;
    [Serialize] private float m_missileDelay = 0.25f;
    [Serialize] private bool m_singleMissleSound = true;

    /// <summary>The cursor sets it on the template, to learn the radius that this ship would get.</summary>
    public Unit? Instigator { get; set; }

    public float Radius => Recharge?.Radius ?? m_defaultRadius;
    public int Shots => Recharge?.ShotsCount ?? m_defaultShots;
    /// <summary>
    /// Serves both as each missile's blast and as the ring's radius. A radius of 4 gives 4 for one
    /// shot, 2 for two or three, and about 1.33 for five.
    /// </summary>
    public float ExplosionRadius => Radius / (Shots <= 1 ? 1 : Shots <= 3 ? 2 : 3);
    public float CursorRadius => m_overrideExplosionRadius ? m_overridenCursorRadius : Radius;

    private EnergyRecharge? Recharge => Instigator?.Conditions.Get<EnergyRecharge>(ConditionType.EnergyRecharge);

    /// <summary>
    /// Below two shots the centre is the only point. Otherwise the ring starts at the centre's
    /// right: four shots at radius 2 land at x +2, z +2, x -2 and z -2.
    /// </summary>
    public static List<Vector3> GetEndPositions(int count, Vector3 center, float explosionRadius) => count < 2
        ? [center]
        : [.. Enumerable.Range(0, count).Select(i => center + Quaternion.Euler(0, -360f / count * i, 0) * Vector3.right * explosionRadius)];

    public void SetShots(int count) => m_defaultShots = count > 0 ? count : m_defaultShots;

    public Vector2 GetWidthAndHeight() => m_cursorWidthAndHeight;

    /// <summary>
    /// The last missile's start plus one flight: five shots 0.25 apart add 1 second. The speed
    /// passed in is ignored, and a count of 0 means the default shots, not the recharge's.
    /// </summary>
    public float GetFlightTime(float distance, int count, float? speed) =>
        ((count > 0 ? count : m_defaultShots) - 1) * m_missileDelay + m_missilePrefab.GetFlightTime(distance, 0, null);

    public void Action(Unit instigator, Vector3 target, MissileCallbacks callbacks)
    {
        Instigator = instigator;
        List<Vector3> points = GetEndPositions(Shots, target, ExplosionRadius);
        for (int i = 0; i < points.Count; i++)
        {
            FxMissile missile = Fx.SpawnUnder(m_missilePrefab, transform)!;
            missile.Instigator = instigator;
            missile.SetExplosionRadius(m_overrideExplosionRadius ? m_overridenExplosionRadius : ExplosionRadius);
            if (m_singleMissleSound)
                Fx.SilenceUnlessMiddle(missile.obj, i, points.Count);
            m_missiles.Add(missile);
            StartRoutine(Launch(missile, points[i], m_missileDelay * i, callbacks));
        }

        // Started after the loop, because with an empty list it would find nothing to wait for and
        // destroy the launcher at once.
        StartRoutine(Finish(points));
    }

    private IEnumerator Launch(FxMissile missile, Vector3 point, float delay, MissileCallbacks callbacks)
    {
        if (delay > 0)
        {
            missile.obj.SetActive(false);
            yield return Wait.Seconds(delay);
            // A caster that dies during the wait loses this missile. The first one has no delay
            // and so skips this check.
            if (Instigator!.IsDead)
            {
                Fx.Remove(missile);
                yield break;
            }

            Fx.SetActive(missile, true);
        }

        missile.Alive()?.Launch(Instigator!, point, transform, callbacks);
    }

    private IEnumerator Finish(List<Vector3> points)
    {
        yield return Wait.While(() => m_missiles.Exists(static missile => missile));
        points.ForEach(point => Fx.Spawn(m_afterExplodePrefab, point));
        Destroy(obj);
    }
}
