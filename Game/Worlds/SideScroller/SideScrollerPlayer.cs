/*
 * Steers the player's ship each frame from the pointer and turns its contacts into damage or
 * gains. Hits run through TakeDamage, which spends the shield before the health and calls Die when
 * none is left; drops go to ConsumeDrop, which also raises the game's score. Die ends the ship and
 * tells the game. The game hands over the camera holder when it takes the ship.
 */
namespace Game.Worlds;

/// <summary>The player's fighter: it flies towards the pointer while that is held, and fires by itself.</summary>
public sealed class SideScrollerPlayer : Component
{
    private const int RAM_DAMAGE = 25;

    /// <summary>
    /// How far before the plane of the game the pointer's point lies: the nearer the ship comes to it, the slower it flies.
    /// </summary>
    private const float EASE_DISTANCE = 2;

    /// <summary>What the ship keeps from the edge of the picture.</summary>
    private const float MARGIN = 1.4f;

    [Serialize] private float m_speed = 10;
    [Serialize] private int m_maxHealth = 100;
    [Serialize] private int m_maxShield = 100;
    [Serialize] private SideScrollerWeapon m_weapon = null!;
    [Serialize] private FlatBody m_body = null!;
    [Serialize] private FxExplosion m_explosionTemplate = null!;
    [Serialize] private ShakeConfig m_damageShake = new();
    [Serialize] private SceneObject? m_deathSound;

    /// <summary>
    /// Zero also marks the ship as dead, and further hits and contacts are then ignored.
    /// </summary>
    private int m_currentHealth;
    private int m_currentShield;

    public BattleCamera? CameraHolder { get; set; }
    public float Health01 => (float)m_currentHealth / m_maxHealth;
    public float Shield01 => (float)m_currentShield / m_maxShield;
    public SideScrollerWeapon Weapon => m_weapon;

    /// <summary>What hits get through a shield: what is left of the shield, and of the health.</summary>
    public static (int Shield, int Health) Absorb(int shield, int health, int damage)
    {
        // With shield 30, health 100 and damage 45, the shield absorbs 30 and the other 15 leave
        // health at 85.
        int absorbed = Math.Min(shield, damage);
        return (shield - absorbed, Math.Max(0, health - (damage - absorbed)));
    }

    public void TakeDamage(int damage)
    {
        // A hit after the fatal one would otherwise run Die again, with a second explosion.
        if (m_currentHealth == 0)
            return;

        CameraHolder?.Shake(m_damageShake);
        (m_currentShield, m_currentHealth) = Absorb(m_currentShield, m_currentHealth, damage);
        if (m_currentHealth == 0)
            Die();
    }

    public void ConsumeDrop(SideScrollerDrop drop)
    {
        // The score counts for each type of drop, even when health or shield is already full.
        SideScrollerGame.Instance?.AddScore(drop.ScoreReward);
        switch (drop.Type)
        {
            case SideScrollerDrop.DropType.Health:
                Heal(drop.Value);
                break;
            case SideScrollerDrop.DropType.Shield:
                RestoreShield(drop.Value);
                break;
            case SideScrollerDrop.DropType.WeaponPower:
                m_weapon.Upgrade(drop.Value);
                break;
        }
    }

    public void Heal(int value) => m_currentHealth = Math.Min(m_maxHealth, m_currentHealth + value);

    public void RestoreShield(int value) => m_currentShield = Math.Min(m_maxShield, m_currentShield + value);

    public void Die()
    {
        Destroy(obj);
        if (Fx.Spawn(m_explosionTemplate, transform.position) is { } blast)
            CameraHolder?.Shake(blast.ShakeConfig);
        Fx.Spawn(m_deathSound, transform.position);
        SideScrollerGame.Instance?.GameOver();
    }

    protected override void OnWake()
    {
        m_currentHealth = m_maxHealth;
        m_currentShield = m_maxShield;
    }

    protected override void OnFrame()
    {
        if (SideScrollerGame.Instance is not { IsRunning: true } game)
            return;

        Rect picture = game.Picture;
        // The limits follow the picture each frame: one from -10 to 10 leaves the ship -8.6 to
        // 8.6.
        m_body.lowest = picture.min + Vector2.one * MARGIN;
        m_body.highest = picture.max - Vector2.one * MARGIN;
        m_body.velocity = Input.Held(Key.Mouse0) && Camera.main is { } camera ? Toward(camera) * m_speed : Vector2.zero;
    }

    private Vector2 Toward(Camera camera)
    {
        // With the ship at z -50 and the camera at -100 the depth is 48, so the pointer's point
        // lies 2 before the ship's plane.
        float depth = transform.position.z - camera.transform.position.z - EASE_DISTANCE;
        // Normalizing comes before z is dropped, which gives the easing: 10 units aside yields
        // about 0.98 of full speed, 2 units about 0.71, and 0 none.
        return (camera.ScreenToWorld(Input.pointer with { z = depth }) - transform.position).normalized;
    }

    private void OnContactBegin(Collider other)
    {
        // Contacts still count after the game is over, but not once it is finished.
        if (!other || m_currentHealth == 0 || SideScrollerGame.Instance is not { State: not SideScrollerGame.GameState.Finished })
            return;

        if (other.Get<SideScrollerEnemy>() is { })
            TakeDamage(RAM_DAMAGE);
        else if (other.Get<SideScrollerMissile>() is { IsEnemy: true } missile)
            TakeDamage(missile.Damage);
        else if (other.Get<SideScrollerDrop>() is { } drop)
            ConsumeDrop(drop);
    }
}
