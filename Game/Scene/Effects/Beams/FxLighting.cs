/*
 * Action sets the count and the handlers and sends the bolt to its first target. FlyTo lays a
 * random path and has Arrive called at its end; Arrive strikes, counts down and either flies on to
 * a target from PickNextTarget or calls Fade, which removes the bolt. The chain thus runs through
 * the spline's callbacks and not through OnFrame.
 */
namespace Game.Scene;

/// <summary>A bolt that leaps from ship to ship of one side. It strikes by arriving inside its target, not by touching.</summary>
public sealed class FxLighting : FxWeapon, IFxFlight
{
    [Serialize] private CatmullRomSpline? m_spline;
    [Serialize] private TrailRenderer? m_trailRenderer;
    [Serialize] private List<ParticleSystem> m_particles = [];
    [Serialize] private SceneObject? m_hitPrefab;
    [Serialize] private float m_fadeTime = 0.4f;
    [Serialize] private float m_defaultSpeed = 40;
    [Serialize] private bool m_isClockWiseOrderedAbility;
    [Serialize] private bool m_ignoreCollider;

    private Battlefield? m_battlefield;
    private Action<Unit>? m_onHit;
    private int m_hitCount;

    public SceneObject? HitPrefab => m_hitPrefab;

    protected override bool SeesWalls => false;

    private CatmullRomSpline Spline => m_spline ??= GetOrAdd<CatmullRomSpline>();

    public void SetDefaultParams() => Spline.MaxSpeed = m_defaultSpeed;

    /// <summary>
    /// A value that Accepts refuses leaves the speed as it was.
    /// </summary>
    public void SetSpeed(float value) => Spline.MaxSpeed = Accepts(value) ? value : Spline.MaxSpeed;

    /// <summary>A leap within a side is at most half as far as the way there.</summary>
    public float GetFlightTime(float distance, int count, float? speed) =>
        distance * (1 + Math.Max(0, count - 1) / 2f) / (speed ?? m_defaultSpeed) * Spline.Slowness;

    public void Action(Unit instigator, Unit firstTarget, Battlefield? battlefield, int hitCount, Action<Unit>? onHit, Action<Unit>? onPass)
    {
        Start(instigator, onPass);
        m_battlefield = battlefield;
        m_hitCount = hitCount;
        m_onHit = onHit;
        FlyTo(firstTarget);
        m_particles.ForEach(system => system.Play());
    }

    /// <summary>Shows its path without a target: one leap to the end that its spline has for trials.</summary>
    public void DebugSplineAction()
    {
        Spline.GenerateRandomPath(Vector3.zero, Spline.RandEnd);
        Spline.Move(transform, Fade);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        SetDefaultParams();
        m_particles.ForEach(system => system.playOnWake = false);
    }

    private void FlyTo(Unit target)
    {
        // The path is relative to where the bolt is now, hence the zero start. The target's
        // position is read once, at departure, which is why Arrive has to check whether the bolt
        // ended inside it.
        Spline.GenerateRandomPath(Vector3.zero, target.GetWorldPosition() - transform.position);
        Spline.Move(transform, () => Arrive(target));
    }

    private void Arrive(Unit target)
    {
        // Without a live collider the comparison is null != false, which is true, so such a target
        // counts as reached.
        bool isInside = m_ignoreCollider || target.GetCollider().Alive()?.bounds.Contains(transform.position) != false;
        if (isInside && !target.IsDead)
            Strike(target);

        // An arrival uses up a hit even if it struck nothing. A count of 3 gives the first target
        // and at most two leaps; a count of 1 never looks for another.
        if (--m_hitCount > 0 && PickNextTarget(target) is { } next)
            FlyTo(next);
        else
            Fade();
    }

    private void Fade()
    {
        Fx.SetEmitting(m_particles, false);
        Fx.FadeAndRemove(this, m_trailRenderer, m_fadeTime);
    }

    private void Strike(Unit target)
    {
        // Anything but a wall goes to m_onHit. A hostile wall goes there if it blocks; if it does
        // not, it goes to OnPass, or to m_onHit when there is no OnPass. A wall that is not
        // hostile is not reported, though the effect below is shown on it too.
        if (target is not FxWall.Wall { View: var wall })
            m_onHit?.Invoke(target);
        else if (wall.IsHostileTo(Instigator))
            (wall.BlockProjectiles ? m_onHit : OnPass ?? m_onHit)?.Invoke(target);

        Fx.GrowOn(m_hitPrefab, target);
    }

    private Unit? PickNextTarget(Unit previous)
    {
        // The search starts from the previous target's cell, so a target that has lost its cell
        // ends the chain.
        if (m_battlefield == null || previous.Cell is not { } cell)
            return null;

        List<Unit> others =
            [.. m_battlefield.GetAliveUnits(previous.Side).Where(unit => unit.Cell is { } own && own.Position != cell.Position)];
        if (others.Count == 0)
            return null;

        // In clockwise order the finder chooses from all cells, and the list above serves just to
        // end the chain when nobody else is left. Otherwise the list itself is drawn from.
        return m_isClockWiseOrderedAbility
            ? ClockWiseTargetFinder.GetNextClockWiseTarget(m_battlefield.GetAllCells(), cell)?.Unit
            : others[Fx.HitRandom.Next(others.Count)];
    }
}
