/*
 * Spawns missiles under launch points, holds them through a common delay and launches each with
 * its own extra delay. Action creates the missiles and starts Run, which starts a Launch routine
 * for each living missile, turns their paths again once the animation is over, and destroys the
 * salvo when the last missile is gone. The setters for speed, radius and defaults pass through
 * m_missiles, so they reach only what Action has already spawned.
 */
namespace Game.Scene;

/// <summary>A salvo: one missile at each launch point, all fired after a delay. It ends with its last missile.</summary>
public sealed class FxMissiles : Component, IFxMissile, IFxCursorAbility, IFxFlight
{
    private readonly List<FxMissile> m_missiles = [];

    [Serialize] private Animator? m_animator;
    [Serialize] private int m_missilesCount;
    [Serialize] private List<Transform> m_positions = [];
    [Serialize] private float[] m_missileDelays = [];
    [Serialize] private FxMissile m_missilePrefab = null!;
    [Serialize] private Vector2 m_cursorWidthAndHeight = new(1, 5);
    [Serialize] private float m_delay;
    [Serialize] private bool m_singleMissleSound = true;

    public FxMissile MissilePrefab => m_missilePrefab;

    /// <summary>The launch animation, whose last state must switch it off.</summary>
    public Animator? Animator => m_animator;

    public void SetDefaultParams() => m_missiles.ForEach(missile => missile.SetDefaultParams());

    public void SetSpeed(float value) => m_missiles.ForEach(missile => missile.SetSpeed(value));

    public void SetExplosionRadius(float value) => m_missiles.ForEach(missile => missile.SetExplosionRadius(value));

    public void SetCount(int count) => m_missilesCount = count > 0 ? count : m_missilesCount;

    public Vector2 GetWidthAndHeight() => m_cursorWidthAndHeight;

    /// <summary>
    /// The latest missile counts: delays of 0, 0.2 and 0.4 with a count of 2 add 0.2 to m_delay. An
    /// empty delay list adds 0.
    /// </summary>
    public float GetFlightTime(float distance, int count, float? speed) =>
        m_delay + m_missileDelays.Take(count > 0
            ? count : m_missilesCount).DefaultIfEmpty().Max() + m_missilePrefab.GetFlightTime(distance, 0, null);

    public void Action(Unit instigator, Vector3 endPoint, MissileCallbacks callbacks)
    {
        // A count above the number of launch points is cut down to it.
        int count = Math.Min(m_positions.Count, m_missilesCount);
        for (int i = 0; i < count; i++)
        {
            FxMissile missile = Fx.SpawnUnder(m_missilePrefab, m_positions[i])!;
            // Set before the launch, because Launch reads it back and missile defence compares its
            // side.
            missile.Instigator = instigator;
            if (m_singleMissleSound)
                Fx.SilenceUnlessMiddle(missile.obj, i, count);
            m_missiles.Add(missile);
        }

        StartRoutine(Run(endPoint, callbacks));
    }

    private IEnumerator Run(Vector3 endPoint, MissileCallbacks callbacks)
    {
        yield return Wait.Seconds(m_delay);
        for (int i = 0; i < m_missiles.Count; i++)
        {
            // A missile without an entry in m_missileDelays gets a delay of 0.
            if (m_missiles[i])
                StartRoutine(Launch(m_missiles[i], GetAim(m_missiles[i], endPoint), m_missileDelays.ElementAtOrDefault(i), callbacks));
        }

        // The animation has moved the missiles off the places from which they aimed.
        if (m_animator)
        {
            // The wait also ends if the animator is destroyed. As long as it stays enabled, the
            // salvo cannot reach its end.
            yield return Wait.While(() => m_animator && m_animator.enabled);
            foreach (FxMissile missile in m_missiles.Where(missile => missile))
                missile.TurnPathOnto(GetAim(missile, endPoint), transform);
        }

        // The missiles sit under launch points of the salvo and their launches run as its
        // routines, so it has to outlast them.
        yield return Wait.While(() => m_missiles.Exists(static missile => missile));
        Destroy(obj);
    }

    /// <summary>Missiles arrive as far apart as they started.</summary>
    private Vector3 GetAim(FxMissile missile, Vector3 endPoint) =>
        endPoint + missile.transform.right * transform.PointToLocal(missile.transform.position).x;

    private IEnumerator Launch(FxMissile missile, Vector3 aim, float delay, MissileCallbacks callbacks)
    {
        if (delay > 0)
        {
            missile.obj.SetActive(false);
            yield return Wait.Seconds(delay);
            Fx.SetActive(missile, true);
        }

        // It may have been destroyed during its delay.
        missile.Alive()?.Launch(missile.Instigator!, aim, transform, callbacks);
    }
}
