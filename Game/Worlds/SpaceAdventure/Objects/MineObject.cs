/*
 * Takes its damage and its collider radius from the configuration at registration. When the ship
 * touches it, it places a pooled explosion, switches itself off and has the adventure's state
 * damage the ship.
 */
namespace Game.Worlds;

/// <summary>Explodes at a touch, once, and damages the ship.</summary>
public sealed class MineObject : WorldObjectBase, IWorldEffectPoolPrewarm
{
    [Serialize] private SceneObject? m_explosionPrefab;

    private int m_damageToPlayer;

    public SceneObject? PooledEffect => m_explosionPrefab;
    public int PrewarmPoolSize => 3;

    protected override void InitializeInternal(SpaceAdventureConfig config)
    {
        m_damageToPlayer = config.CurrentGameplayConfig.MineCollisionDamage;
        // Only a sphere is resized; a collider of another shape keeps the size set in the scene.
        if (EventListener?.Collider is SphereCollider sphere)
            sphere.radius = config.CurrentGameplayConfig.MineColliderRadius;
    }

    protected override void TriggerEnter(TriggerEventData data)
    {
        if (data.type != PlayerShipColliderType)
            return;

        if (m_explosionPrefab && WorldMap?.GetPooledEffect(m_explosionPrefab.name, m_explosionPrefab, active: false) is { } effect)
        {
            (effect.transform.position, effect.transform.rotation) = (transform.position, Quaternion.identity);
            effect.SetActive(true);
        }

        // An inactive object gets no more trigger events, which keeps the damage to one hit.
        obj.SetActive(false);
        // On a free flight there is no state, so the mine explodes without doing damage.
        WorldMap?.CurrentState?.MakeDamageToPlayerShip(m_damageToPlayer);
        SoundManager.Instance.PlaySoundOneShot(SoundType.SpaceAdventure_MineExplosion);
    }
}
