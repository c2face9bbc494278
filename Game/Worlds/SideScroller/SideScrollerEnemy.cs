namespace Game.Worlds;

/// <summary>A raider that flies in from the right. One that gets away, or that rams the player, costs a quarter of its points.</summary>
public sealed class SideScrollerEnemy : Component
{
    private const int PENALTY_SHARE = 4;

    [Serialize] private int m_health = 2;
    [Serialize] private float m_speed = 100;
    [Serialize] private int m_scoreReward = 100;
    [Serialize] private FlatBody m_rigidbody = null!;
    [Serialize] private SceneObject? m_explosionTemplate;
    [Serialize] private ShakeConfig m_damageShake = new();
    [Serialize] private SceneObject? m_deathSound;

    private bool m_isDead;

    public BattleCamera? CameraHolder { get; set; }

    /// <summary>Told where it died.</summary>
    public Action<Vector3>? OnDeath { get; set; }

    public void TakeDamage(int damage)
    {
        if (m_isDead)
            return;

        CameraHolder?.Shake(m_damageShake);
        m_health -= damage;
        if (m_health < 1)
            Die();
    }

    public void Die()
    {
        // It stays until the end of the frame, and more shots may reach it.
        if (m_isDead)
            return;

        m_isDead = true;
        Fx.Spawn(m_explosionTemplate, transform.position);
        Fx.Spawn(m_deathSound, transform.position);
        SideScrollerGame.Instance?.AddScore(m_scoreReward);
        OnDeath?.Invoke(transform.position);
        Destroy(obj);
    }

    protected override void OnWake() => m_rigidbody.velocity = Vector2.left * m_speed;

    protected override void OnDestroy()
    {
        if (m_health >= 1)
            SideScrollerGame.Instance?.AddScorePenalty(m_scoreReward / PENALTY_SHARE);
    }

    private void OnContactBegin(Collider other)
    {
        if (!other || SideScrollerGame.Instance is not { State: not SideScrollerGame.GameState.Finished })
            return;

        if (other.Get<SideScrollerMissile>() is { IsEnemy: false } missile)
            TakeDamage(missile.Damage);
        else if (other.Get<SideScrollerPlayer>() is { })
            Die();
    }
}
