namespace Game.Scene;

/// <summary>Flies to a ship, reports it, flies back and reports its caster.</summary>
public sealed class FxStealing : FxWeapon, IFxFlight
{
    [Serialize] private Instance m_forward = new();
    [Serialize] private Instance m_backward = new();
    [Serialize] private CollisionMode m_collisionMode;

    private Instance? m_leg;
    private Action<Unit>? m_onHit;
    private bool m_pendingKill;

    public enum CollisionMode
    {
        /// <summary>Its centre must arrive inside the target.</summary>
        Point = 0,

        /// <summary>Its collider must overlap the target's, and walls can stop it.</summary>
        Volume = 1,
    }

    public IEnumerable<Instance> Legs => [m_forward, m_backward];

    protected override bool SeesWalls => m_collisionMode == CollisionMode.Volume;

    public float GetFlightTime(float distance, int count, float? speed) => Legs.Sum(leg => distance * leg.SecondsPerUnit);

    public void Action(Unit instigator, Unit target, Action<Unit>? onHit, Action<Unit>? onPass)
    {
        Start(instigator, onPass);
        m_onHit = onHit;
        if (m_forward.Spline)
        {
            Fly(m_forward, target, () => ArriveAtTarget(target));
        }
        else if (m_backward.Spline)
        {
            transform.position = target.GetWorldPosition();
            Fly(m_backward, instigator, ArriveAtCaster);
        }
    }

    /// <summary>Shows both legs without a target: out to the end that the first spline has for trials, and back.</summary>
    public void DebugSplineAction()
    {
        Vector3 start = transform.position;
        m_leg = m_forward;
        m_forward.Move(transform, m_forward.Spline?.RandEnd ?? Vector3.zero, () =>
        {
            Fx.Spawn(m_forward.HitPrefab, transform.position);
            m_leg = m_backward;
            m_backward.Move(transform, transform.PointToLocal(start), () =>
            {
                Fx.Spawn(m_backward.HitPrefab, transform.position);
                Kill();
            });
        });
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        Fx.SetActive(m_forward.Spline, false);
        Fx.SetActive(m_backward.Spline, false);
    }

    protected override void OnWallTouched(Unit unit, FxWall wall)
    {
        if (m_leg == null || m_pendingKill)
            return;

        Strike(m_leg, unit);
        Kill();
    }

    private void Fly(Instance leg, Unit to, Action onArrival)
    {
        m_leg = leg;
        leg.Move(transform, transform.PointToLocal(to.GetWorldPosition()), onArrival);
    }

    private void ArriveAtTarget(Unit target)
    {
        // The first leg's trail stays where it is while the effect moves on.
        m_forward.Spline!.transform.SetParent(SceneFolder.GetForBattleEffects());
        Fx.Remove(m_forward.Spline, m_forward.FadeTime);
        if (Instigator!.IsDead || target.IsDead || !IsInside(target))
        {
            Kill();
            return;
        }

        Strike(m_forward, target);
        if (m_backward.Spline)
            Fly(m_backward, Instigator, ArriveAtCaster);
        else
            Kill();
    }

    private void ArriveAtCaster()
    {
        if (!Instigator!.IsDead)
            Strike(m_backward, Instigator);
        Kill();
    }

    private bool IsInside(Unit target) => (m_collisionMode, Collider.Alive(), target.GetCollider().Alive()) switch
    {
        (CollisionMode.Volume, { } own, { } other) => own.bounds.Intersects(other.bounds),
        (CollisionMode.Volume, { } own, null) => own.bounds.Contains(target.GetWorldPosition()),
        (_, _, { } other) => other.bounds.Contains(transform.position),
        _ => m_collisionMode == CollisionMode.Point,
    };

    private void Strike(Instance leg, Unit unit)
    {
        m_onHit?.Invoke(unit);
        Fx.GrowOn(leg.HitPrefab, unit);
    }

    private void Kill()
    {
        m_pendingKill = true;
        m_leg?.Spline.Alive()?.Stop();
        Fx.FadeAndRemove(this, m_backward.TrailRenderer, m_backward.TrailRenderer ? m_backward.FadeTime : 0);
    }

    /// <summary>One of the two legs of the flight.</summary>
    public sealed class Instance
    {
        [Serialize] private CatmullRomSpline? m_spline;
        [Serialize] private SceneObject? m_hitPrefab;
        [Serialize] private TrailRenderer? m_trailRenderer;
        [Serialize] private float m_fadeTime = 0.4f;
        [Serialize] private float m_defaultSpeed = 60;

        public CatmullRomSpline? Spline => m_spline;
        public SceneObject? HitPrefab => m_hitPrefab;
        public TrailRenderer? TrailRenderer => m_trailRenderer;
        public float FadeTime => m_fadeTime;
        public float SecondsPerUnit => (m_spline?.Slowness ?? 0) / m_defaultSpeed;

        /// <summary>
        /// The spline takes the mover's rotation as its frame when it is activated, so the end is given in that frame.
        /// A leg without a spline is over at once.
        /// </summary>
        public void Move(Transform mover, Vector3 endLocalPoint, Action onComplete)
        {
            if (!m_spline)
            {
                onComplete();
                return;
            }

            m_spline.obj.SetActive(true);
            m_spline.MaxSpeed = m_defaultSpeed;
            m_spline.GenerateRandomPath(Vector3.zero, endLocalPoint * mover.worldScale.x);
            m_spline.Move(mover, onComplete);
        }
    }
}
