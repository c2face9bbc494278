/*
 * Carries a shot from the weapon that takes it out of the pool, through SetDirection, to its first
 * contact with a ship of the other side, where Die hands it back. It takes no health itself: the
 * player's ship reads Damage in its own contact handler.
 */
namespace Game.Worlds;

/// <summary>A shot. It waits in the shared pool for its next use.</summary>
public sealed class SideScrollerMissile : Component
{
    [Serialize] private int m_damage = 1;
    [Serialize] private float m_velocity = 250;
    [Serialize] private bool m_isEnemy = true;
    [Serialize] private FlatBody m_rigidbody = null!;
    /// <summary>
    /// Has to name the pool the weapon drew from, which uses the template's id.
    /// </summary>
    [Serialize] private string m_poolId = "";

    public int Damage => m_damage;

    /// <summary>Fired by an enemy.</summary>
    public bool IsEnemy => m_isEnemy;

    public string PoolId => m_poolId;

    public void SetDirection(Vector2 direction) => m_rigidbody.velocity = (Vector2)((Vector3)direction).normalized * m_velocity;

    public void Die() => StaticPool.Instance.Return(m_poolId, obj);

    private void OnContactBegin(Collider other)
    {
        if (other && (m_isEnemy ? other.Get<SideScrollerPlayer>() is { } : other.Get<SideScrollerEnemy>() is { }))
            Die();
    }
}
