namespace Game.UI;

/// <summary>
/// Copies of one effect on the cards of a window. Between their uses they wait in the pool, where every window with this id finds them.
/// </summary>
public sealed class PooledEffects(string poolId)
{
    /// <summary>The light behind gold, and the one behind silver and ships. Their template is the kit's <c>offer-light</c>.</summary>
    public const string GOLD = "offer_gold", SILVER = "offer_silver";

    private readonly List<SceneObject> m_shown = [];

    public void Add(SceneObject? template, Transform parent)
    {
        if (StaticPool.Instance.GetInstance(poolId, template, setActive: false) is not { } effect)
            return;

        m_shown.Add(effect);
        effect.transform.SetParent(parent, keepWorld: false);
        effect.transform.Reset();
        effect.layer = parent.obj.layer;
        effect.SetActive(true);
    }

    public void Clear()
    {
        StaticPool.Instance.Return(poolId, m_shown);
        m_shown.Clear();
    }
}
