namespace Game.Worlds;

/// <summary>
/// Fires by itself. Each level is a pattern of shots; a level that was raised is lost again after a while, the higher the sooner.
/// </summary>
public sealed class SideScrollerWeapon : Component
{
    [Serialize] private Transform m_shootPivot = null!;
    [Serialize] private List<SideScrollerWeaponConfig> m_configs = [];
    [Serialize] private float m_degradationTime = 10;

    /// <summary>An enemy's weapon that fires at the player's ship, until it has passed that.</summary>
    [Serialize] private bool m_aimPlayerShip;

    [Serialize] private SceneObject? m_shotSound;

    private float m_currentShootTime;
    private float m_currentDegradationTime;

    public int CurrentLevel { get; private set; }

    /// <summary>How much of the present level's time is over; 1 at the lowest, which stays.</summary>
    public float Degradation01 => CurrentLevel == 0 ? 1 : m_currentDegradationTime / (m_degradationTime - CurrentLevel);

    public void Upgrade(int levels)
    {
        CurrentLevel = Math.Clamp(CurrentLevel + levels, 0, m_configs.Count - 1);
        m_currentDegradationTime = 0;
    }

    public void Decay(float deltaTime)
    {
        m_currentDegradationTime += deltaTime;
        if (m_currentDegradationTime >= m_degradationTime - CurrentLevel)
            Upgrade(-1);
    }

    protected override void OnFrame()
    {
        if (SideScrollerGame.Instance is { State: SideScrollerGame.GameState.Playing, Ship: { } ship } game && ship)
            Shoot(game, ship.transform.position);
        Decay(Time.delta);
    }

    private void Shoot(SideScrollerGame game, Vector3 player)
    {
        if (m_configs[CurrentLevel] is not { MissileTemplate: { } template } level)
            return;

        m_currentShootTime += Time.delta;
        if (m_currentShootTime < level.ReloadTime)
            return;

        m_currentShootTime = 0;
        game.NotePool(template.PoolId);
        foreach (SideScrollerMissileConfig shot in level.Missiles)
        {
            if (!m_aimPlayerShip || transform.position.x >= player.x)
                Fire(template, shot, player);
        }

        Fx.Spawn(m_shotSound, m_shootPivot.position);
    }

    private void Fire(SideScrollerMissile template, SideScrollerMissileConfig shot, Vector3 player)
    {
        if (StaticPool.Instance.GetInstance(template.PoolId, template.obj, true)?.Get<SideScrollerMissile>() is not { } missile)
            return;

        Vector3 start = m_shootPivot.position + (Vector3)shot.Offset;
        Vector2 direction = m_aimPlayerShip ? player - start
            : template.IsEnemy ? new Vector2(-shot.Direction.x, shot.Direction.y)
            : shot.Direction;
        missile.transform.rotation = Quaternion.Euler(0, 0, Vector2.SignedAngle(Vector2.right, direction));
        missile.transform.JumpTo(start);
        missile.SetDirection(direction);
    }
}

/// <summary>One level of a weapon. Without a template it doesn't fire.</summary>
[Serialize]
public sealed class SideScrollerWeaponConfig
{
    private SideScrollerMissile? m_missileTemplate;
    private List<SideScrollerMissileConfig> m_missiles = [];
    private float m_reloadTime = 0.5f;

    public SideScrollerMissile? MissileTemplate => m_missileTemplate;

    /// <summary>All of them are fired at once.</summary>
    public IReadOnlyList<SideScrollerMissileConfig> Missiles => m_missiles;

    public float ReloadTime => m_reloadTime;
}

/// <summary>One shot of a pattern, as the player's ship would fire it: to the right.</summary>
[Serialize]
public sealed class SideScrollerMissileConfig
{
    private Vector2 m_offset;
    private Vector2 m_direction = Vector2.right;

    /// <summary>From the muzzle.</summary>
    public Vector2 Offset => m_offset;

    public Vector2 Direction => m_direction;
}
