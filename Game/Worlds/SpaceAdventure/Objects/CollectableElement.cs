/*
 * Holds the type of a collectable and carries out its collection. SetConfig, reached through the
 * owner's registration with the map, looks up the entry for the type. Collect then shows a pooled
 * effect, plays the sound and passes the entry to OnElementCollected, which the map sets on the
 * objects it keeps. SetWorldMap has to come before Collect, or no effect appears.
 */
using CollectableType = Game.Data.SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType;

namespace Game.Worlds;

/// <summary>What a thing to collect is worth, and what is seen and heard when the ship takes it.</summary>
public sealed class CollectableElement : Component, IWorldEffectPoolPrewarm, IWorldMapReference
{
    [Serialize] private CollectableType m_type;
    [Serialize] private BoxCollider m_collider = null!;
    [Serialize] private SceneObject? m_particleSystemPrefab;
    [Serialize] private bool showPickupText;

    private SpaceAdventureWorldMap? m_worldMap;

    public CollectableType CollectableType => m_type;
    public bool ShowPickupText => showPickupText;
    public SceneObject? PooledEffect => m_particleSystemPrefab;
    public int PrewarmPoolSize => 5;

    /// <summary>Null when the adventure says nothing about its type.</summary>
    public SpaceAdventureConfig.SpaceAdventureCollectableData? CurrentConfig { get; private set; }

    public Action<SpaceAdventureConfig.SpaceAdventureCollectableData, CollectableElement>? OnElementCollected { get; set; }

    public void SetWorldMap(SpaceAdventureWorldMap worldMap) => m_worldMap = worldMap;

    public void SetConfig(SpaceAdventureConfig config)
    {
        CurrentConfig = config.CurrentGameplayConfig.CollectableData.Find(data => data.Type == m_type);
        // The size is scaled in place, so a second call would compound: a multiplier of 1.5 gives
        // 1.5 times the size, then 2.25 times.
        if (CurrentConfig is { } found)
            m_collider.size *= found.ColliderSizeMultiplier;
    }

    /// <summary>Answers the effect that shows it.</summary>
    public SceneObject? Collect()
    {
        SceneObject? effect = CreateVFX();
        PlaySound();
        // Without an entry for the type the effect and the sound still come, but nothing is
        // credited.
        if (CurrentConfig is { } config)
            OnElementCollected?.Invoke(config, this);
        return effect;
    }

    public SceneObject? CreateVFX()
    {
        // Taken inactive, so that it is placed before it starts to show. A missing prefab, map or
        // pool instance gives null.
        if (m_particleSystemPrefab is not { } template
            || m_worldMap.Alive()?.GetPooledEffect(template.name, template, active: false) is not { } effect)
            return null;

        // Coin and Stone switch their own object off before they call Collect, and an effect
        // parented to that object would be hidden with it.
        effect.transform.SetParent(transform.root);
        (effect.transform.position, effect.transform.rotation) = (transform.position, Quaternion.identity);
        effect.SetActive(true);
        return effect;
    }

    public void PlaySound()
    {
        // A type without an arm here is collected silently.
        SoundType? sound = m_type switch
        {
            CollectableType.RatingElement => SoundType.SpaceAdventure_CoinCollect,
            CollectableType.SpinCurrency or CollectableType.RareResource or CollectableType.VeryRareResource =>
                SoundType.SpaceAdventure_StoneCollect,
            _ => null,
        };
        if (sound is { } type)
            SoundManager.Instance.PlaySoundOneShot(type);
    }
}
