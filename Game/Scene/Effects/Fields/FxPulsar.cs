namespace Game.Scene;

/// <summary>A zone whose clip makes it swell again and again. It reports each ship that it reaches, and sounds once a pulse.</summary>
public sealed class FxPulsar : FxWeapon
{
    [Serialize] private SceneObject? m_fxHitPrefab;
    [Serialize] private Animator? m_animator;
    [Serialize] private AudioSourceEx? m_audioSource;

    private Action<Unit>? m_onHit;

    public int AnimationLoops { get; private set; }

    protected override bool SeesWalls => false;

    public void Action(Action<Unit>? onHit)
    {
        m_onHit = onHit;
        AnimationLoops = 0;
    }

    public void OnConfirmedHit() => Fx.ShowImpact(m_fxHitPrefab, transform.position, transform);

    protected override void OnAwake()
    {
        base.OnAwake();
        if (m_animator)
            m_audioSource.Alive()?.Source?.playOnWake = false;
    }

    protected override void OnFrame()
    {
        if (!m_animator || m_animator.state.time01 <= AnimationLoops)
            return;

        AnimationLoops++;
        m_audioSource.Alive()?.Play();
    }

    protected override void OnShipTouched(Ship ship, ShipView view) => m_onHit?.Invoke(ship);
}
