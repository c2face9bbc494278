namespace Game.Scene;

/// <summary>Inactive objects that wait for their next use, beyond the end of a scene. One id must always go with one template.</summary>
public sealed class StaticPool
{
    private static StaticPool? s_instance;

    private readonly Transform m_holder = new SceneObject("Static Pool") { keep = true }.transform;
    private readonly Dictionary<string, Queue<SceneObject>> m_poolsByPrefabId = [];

    static StaticPool() => App.reset += () => s_instance = null;

    public static StaticPool Instance => s_instance ??= new StaticPool();

    /// <summary>How many objects wait under each id.</summary>
    public IEnumerable<(string Id, int Count)> Sizes => m_poolsByPrefabId.Select(pool => (pool.Key, pool.Value.Count));

    /// <param name="setActive">Applies to an object from the pool; a new one is as its template leaves it.</param>
    public SceneObject? GetInstance(string? poolId, SceneObject? template, bool setActive)
    {
        if (!template || string.IsNullOrEmpty(poolId))
            return null;

        Queue<SceneObject>? queue = m_poolsByPrefabId.GetValueOrDefault(poolId);
        while (queue != null && queue.TryDequeue(out SceneObject? instance))
        {
            if (!instance)
                continue;

            instance.transform.SetParent(null, keepWorld: false);
            instance.SetActive(setActive);
            return instance;
        }

        return EngineObject.Clone(template);
    }

    public void Return(string poolId, SceneObject? instance)
    {
        if (!m_holder)
        {
            EngineObject.Destroy(instance);
            return;
        }

        // Queued twice, it would be handed to two users.
        if (!instance || ReferenceEquals(instance.transform.parent, m_holder))
            return;

        instance.SetActive(false);
        instance.transform.SetParent(m_holder, keepWorld: false);
        if (!m_poolsByPrefabId.TryGetValue(poolId, out Queue<SceneObject>? queue))
            m_poolsByPrefabId[poolId] = queue = [];

        queue.Enqueue(instance);
    }

    public void Return(string poolId, IEnumerable<SceneObject?> instances)
    {
        foreach (SceneObject? instance in instances)
            Return(poolId, instance);
    }

    /// <summary>Fills a pool up to an amount.</summary>
    public List<SceneObject> Prewarm(string poolId, SceneObject? template, int amount)
    {
        List<SceneObject> instances =
            [.. Enumerable.Range(0, amount).Select(_ => GetInstance(poolId, template, false)).OfType<SceneObject>()];
        Return(poolId, instances);
        return instances;
    }

    public void Clear(string poolId)
    {
        m_poolsByPrefabId.Remove(poolId, out Queue<SceneObject>? queue);
        while (queue != null && queue.TryDequeue(out SceneObject? instance))
            EngineObject.Destroy(instance);
    }
}
