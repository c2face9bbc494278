namespace Game.Scene;

/// <summary>
/// Flies to a point, straight or along a random path, and explodes there or on the first ship that counts. The blast does the
/// harm.
/// </summary>
public class FxMissile : FxWeapon, IFxMissile, IFxCursorAbility, IFxFlight
{
    [Serialize] private FxExplosion? m_explosionPrefab;
    [Serialize] private SceneObject? m_root;
    [Serialize] private CatmullRomSpline? m_startSpline;
    [Serialize] private CatmullRomSpline? m_spline;
    [Serialize] private bool m_explodeShakeOnSplineEnd = true;
    [Serialize] private float m_defaultSpeed = 40;
    [Serialize] private bool m_resetExplosionRotation;
    [Serialize] private bool m_destroyByLifeTime;
    [Serialize] private bool m_ignoreWall;
    [Serialize] private bool m_ignorePRO;

    /// <summary>Stays behind at the explosion and runs out, so that the smoke does not vanish with the missile.</summary>
    [Serialize] private TrailRenderer? m_wake;

    private MissileCallbacks m_callbacks;
    private float? m_explosionRadius;
    private float m_speed;
    private float m_distance;

    public float ExplosionRadius => m_explosionRadius ?? m_explosionPrefab.Alive()?.Radius ?? 1;

    /// <summary>Missile defence cannot shoot it down.</summary>
    public bool IngorePRO => m_ignorePRO;

    public CatmullRomSpline? Spline => m_spline ? m_spline : m_spline = Get<CatmullRomSpline>();
    public bool HasExploded { get; private set; }

    protected override bool SeesWalls => !m_ignoreWall;

    public void SetDefaultParams()
    {
        m_explosionRadius = null;
        ApplySpeed(m_defaultSpeed);
    }

    public void SetSpeed(float value) => ApplySpeed(Accepts(value) ? value : m_speed);

    public void SetExplosionRadius(float value) => m_explosionRadius = Accepts(value) ? value : m_explosionRadius;

    public void SetCount(int count) { }

    public Vector2 GetWidthAndHeight() => Collider is CapsuleCollider capsule
        ? new Vector2(GetCrossSection().x, 2 * capsule.height * transform.worldScale.y)
        : GetCrossSection();

    public float GetFlightTime(float distance, int count, float? speed) =>
        distance / (speed ?? m_defaultSpeed) * (Spline?.Slowness ?? 1) + (m_explosionPrefab?.HitDelay ?? 0);

    public void Action(Unit instigator, Vector3 endPoint, MissileCallbacks callbacks)
    {
        Start(instigator, callbacks.OnPass);
        m_callbacks = callbacks;
        m_distance = Vector3.Distance(transform.position, endPoint);
        if (m_startSpline)
            m_startSpline.Move(transform, () => FlyAlongPath(endPoint, m_explodeShakeOnSplineEnd));
        else if (Spline)
            FlyAlongPath(endPoint, m_explodeShakeOnSplineEnd);
        else
            transform.LookAt(endPoint);
    }

    /// <summary>Shows its paths without an aim: it flies to the end that its spline has for trials, and bursts there.</summary>
    public void DebugSplineAction()
    {
        if (m_startSpline)
            m_startSpline.Move(transform, FlyOn);
        else
            FlyOn();

        void FlyOn() => FlyAlongPath(transform.position + (Spline?.RandEnd ?? Vector3.zero), shakeEnabled: true);
    }

    /// <summary>Starts a missile that sits in a launcher: its path is laid out straight ahead, and then turned onto the aim.</summary>
    public void Launch(Unit instigator, Vector3 aim, Transform launcher, MissileCallbacks callbacks)
    {
        TurnPathOnto(aim, launcher);
        Action(instigator, Spline ? transform.position + transform.forward * Vector3.Distance(transform.position, aim) : aim, callbacks);
    }

    public void TurnPathOnto(Vector3 aim, Transform launcher) =>
        Spline.Alive()?.Rotation = Quaternion.LookRotation(aim - transform.position) * Quaternion.Inverse(launcher.rotation);

    public void Explode(bool shakeEnabled, bool damageEnabled)
    {
        if (HasExploded)
            return;

        HasExploded = true;
        Halt();
        if (Fx.Spawn(m_explosionPrefab, transform.position, m_resetExplosionRotation ? null : transform.rotation) is not { } explosion)
        {
            OnBlast([]);
            return;
        }

        explosion.SetRadius(ExplosionRadius);
        explosion.ShakeEnabled = shakeEnabled;
        if (Instigator != null)
            explosion.Get<SetActiveByBattleSide>()?.SetActive(Instigator.Side);
        explosion.Explode(found => OnBlast(damageEnabled ? found : []));
    }

    /// <summary>
    /// While a contact is being reported: bursts where it touched, and not as far behind that as its last step has carried it.
    /// </summary>
    public void ExplodeAtContact()
    {
        transform.position = Physics.contactPoint;
        Explode(true, true);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        SetDefaultParams();
    }

    protected override void OnFrame()
    {
        if (!CollisionSettings.IsFixedUpdate)
            FlyStraight();
    }

    protected override void OnFixedStep()
    {
        if (CollisionSettings.IsFixedUpdate)
            FlyStraight();
    }

    protected override void OnShipTouched(Ship ship, ShipView view) =>
        (HasExploded ? m_callbacks.OnExplode : m_callbacks.OnHit)?.Invoke(ship, this);

    protected override void OnWallTouched(Unit unit, FxWall wall)
    {
        if (HasExploded)
            m_callbacks.OnExplode?.Invoke(unit, this);
        else
            ExplodeAtContact();
    }

    private void ApplySpeed(float speed)
    {
        m_speed = speed;
        m_startSpline.Alive()?.MaxSpeed = speed;
        Spline.Alive()?.MaxSpeed = speed;
    }

    private void FlyAlongPath(Vector3 endPoint, bool shakeEnabled)
    {
        if (Spline is not { } spline)
        {
            Explode(true, true);
            return;
        }

        spline.GenerateRandomPath(Vector3.zero, endPoint - transform.position);
        spline.Move(transform, () => Explode(shakeEnabled, true));
    }

    private void FlyStraight()
    {
        if (!IsStarted || HasExploded || m_spline || m_startSpline)
            return;

        float step = Math.Min(m_distance, m_speed * Time.delta);
        transform.Translate(Vector3.forward * step);
        m_distance -= step;
        if (m_distance <= 0)
            Explode(true, true);
    }

    private void Halt()
    {
        // From now on only the blast reports; a ship that drifted into the trigger would be counted twice.
        SetColliderEnabled(false);
        if (!m_destroyByLifeTime)
            Get<LifeTime>()?.enabled = false;

        Fx.SetActive(m_root, false);
        m_startSpline.Alive()?.Stop();
        Spline.Alive()?.Stop();
        if (m_wake)
        {
            m_wake.transform.SetParent(SceneFolder.GetForBattleEffects());
            m_wake.InChildren<ParticleSystem>()?.Stop();
            Fx.Remove(m_wake, m_wake.time);
        }
    }

    private void OnBlast(IReadOnlyList<Collider> found)
    {
        if (!exists)
            return;

        foreach (Collider collider in found)
        {
            if (collider.Get<ColliderEventListener>() is { } other && m_colliderEventListener?.IsTriggerEnabled(other.Profile.Type) == true)
                Touch(other.Profile.Type, other.GetFirst<ColliderOwner>());
        }

        if (Get<LifeTime>() is not { enabled: true })
            Destroy(obj);
    }
}

/// <summary>A missile that is sent to a point below its caster, whatever the aim.</summary>
public sealed class FxSingularityMissile : FxMissile;
