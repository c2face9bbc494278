/*
 * Prepares, hands out and clears pooled effects, with the template's name as the pool's id.
 * RegisterObjectToPool runs while world objects are set up, GetPooledEffect during the flight and
 * ClearPools when the map is disabled.
 */
namespace Game.Worlds;

// Effects of pick-ups and mines come from the shared pool, which is emptied of them when the map goes.
public sealed partial class SpaceAdventureWorldMap
{
    private readonly List<string> m_prewarmedPools = [];
    private readonly List<SceneObject> m_nonPooledElements = [];

    public void RegisterObjectToPool(IWorldEffectPoolPrewarm prewarm)
    {
        // The first object to name a template settles the pool's size; later requests for the same
        // name are ignored, even if they ask for more.
        if (prewarm.PooledEffect is not { } template || m_prewarmedPools.Contains(template.name))
            return;

        m_prewarmedPools.Add(template.name);
        foreach (SceneObject instance in StaticPool.Instance.Prewarm(template.name, template, prewarm.PrewarmPoolSize))
            instance.Get<IPooledEffect>()?.SetPoolId(template.name);
    }

    public SceneObject? GetPooledEffect(string poolId, SceneObject template, bool active)
    {
        if (StaticPool.Instance.GetInstance(poolId, template, active) is not { } effect)
            return null;

        if (effect.Get<IPooledEffect>() is { } pooled)
        {
            // Set here as well as at prewarming, so that an instance the prewarming did not touch
            // also knows its pool.
            pooled.SetPoolId(poolId);
            pooled.TakenFromPool();
        }
        else
        {
            // Without IPooledEffect it has no way to be told its pool, so it is noted here and
            // destroyed in ClearPools.
            m_nonPooledElements.Add(effect);
        }

        return effect;
    }

    public void ClearPools()
    {
        m_prewarmedPools.ForEach(StaticPool.Instance.Clear);
        m_prewarmedPools.Clear();
        m_nonPooledElements.ForEach(static effect => Destroy(effect));
        m_nonPooledElements.Clear();
    }
}
