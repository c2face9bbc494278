namespace Game.Worlds;

/// <summary>Sends its effect back to the pool when its time is up, instead of letting it be destroyed.</summary>
public sealed class EffectPoolElement : Component, IPooledEffect
{
    [Serialize] private LifeTime m_lifeTime = null!;

    private string m_currentPoolId = "";

    public void SetPoolId(string id) => m_currentPoolId = id;

    public void TakenFromPool() => m_lifeTime.Reset(m_lifeTime.Seconds);

    protected override void OnWake() => m_lifeTime.IsDestroyAllowed += ReturnToPool;

    protected override void OnDestroy() => m_lifeTime.IsDestroyAllowed -= ReturnToPool;

    private bool ReturnToPool()
    {
        if (m_currentPoolId.Length == 0)
            Destroy(obj);
        else
            StaticPool.Instance.Return(m_currentPoolId, obj);
        return false;
    }
}
