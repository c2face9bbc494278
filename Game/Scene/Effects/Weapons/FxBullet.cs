namespace Game.Scene;

/// <param name="unit">The ship, or the unit of the wall.</param>
/// <param name="bullet">The bullet, which flies on unless it is stopped.</param>
/// <param name="touched">The ship's view or the wall.</param>
public delegate void BulletHitHandler(Unit unit, FxBullet bullet, Component touched);

/// <summary>A shot that flies straight on and reports what it touches.</summary>
public sealed class FxBullet : FxWeapon, IFxCursorAbility, IFxFlight
{
    [Serialize] private float m_defaultSpeed = 60;
    [Serialize] private SceneObject? m_fxHitPrefab;
    [Serialize] private FxLineTrail? m_lineTrail;
    [Serialize] private bool m_stopOnHit = true;
    [Serialize] private List<ParticleSystem> m_particles = [];
    [Serialize] private List<MeshRenderer> m_meshes = [];
    [Serialize] private List<SceneObject> m_hideOnHit = [];

    /// <summary>Left at the place from which it is fired.</summary>
    [Serialize] private SceneObject? m_fxMuzzlePrefab;

    private BulletHitHandler? m_onHit;
    private float m_speed;

    public bool IsStopped { get; private set; }

    public void SetDefaultParams() => m_speed = m_defaultSpeed;

    public void SetSpeed(float value) => m_speed = Accepts(value) ? value : m_speed;

    public Vector2 GetWidthAndHeight() => GetCrossSection();

    public float GetFlightTime(float distance, int count, float? speed) => distance / (speed ?? m_defaultSpeed);

    public void Action(Unit instigator, Vector3 direction, BulletHitHandler? onHit, Action<Unit>? onPass)
    {
        Start(instigator, onPass);
        m_onHit = onHit;
        transform.forward = direction;
        SetColliderEnabled(true);
        m_lineTrail.Alive()?.SaveCurrentPos();
        Fx.Spawn(m_fxMuzzlePrefab, transform.position, transform.rotation);
    }

    public void OnConfirmedHit() => Fx.ShowImpact(m_fxHitPrefab, transform.position, transform);

    /// <summary>It touches nothing more; unless it is one that flies on, it also halts and hides until its life is over.</summary>
    public void StopBullet()
    {
        if (IsStopped)
            return;

        IsStopped = true;
        SetColliderEnabled(false);
        if (m_stopOnHit)
            SetVisible(false);
    }

    /// <summary>Makes a pooled bullet new again, with the speed of its template.</summary>
    public void Reset()
    {
        Unload();
        IsStopped = false;
        SetDefaultParams();
        SetVisible(true);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        SetDefaultParams();
    }

    protected override void OnFrame()
    {
        if (!CollisionSettings.IsFixedUpdate)
            Fly();
    }

    protected override void OnFixedStep()
    {
        if (CollisionSettings.IsFixedUpdate)
            Fly();
    }

    protected override void OnShipTouched(Ship ship, ShipView view) => m_onHit?.Invoke(ship, this, view);

    protected override void OnWallTouched(Unit unit, FxWall wall)
    {
        m_onHit?.Invoke(unit, this, wall);
        StopBullet();
    }

    private void Fly()
    {
        if (!(IsStopped && m_stopOnHit))
            transform.Translate(Vector3.forward * (m_speed * Time.delta));
    }

    private void SetVisible(bool visible)
    {
        Fx.SetEmitting(m_particles, visible);
        foreach (MeshRenderer mesh in m_meshes)
            mesh.Alive()?.enabled = visible;
        foreach (SceneObject part in m_hideOnHit)
            Fx.SetActive(part, visible);
    }
}
