/*
 * Borrows one pooled effect for each exhaust point and controls them together. The constructor
 * attaches the effects and collects their particle systems and flames, so that later switches need
 * no search. Dispose hands the objects back and empties the lists.
 */
namespace Game.Scene;

/// <summary>The pooled flames of one kind on one ship.</summary>
internal sealed class ExhaustSet : IDisposable
{
    private readonly string m_poolId;
    private readonly List<SceneObject> m_objects = [];
    private readonly List<ParticleSystem> m_particles = [];
    private readonly List<ExhaustFlame> m_flames = [];

    public ExhaustSet(string poolId, BattleSettings.Effect? effect, IEnumerable<ExhaustPoint> points, bool isActive)
    {
        m_poolId = poolId;
        foreach (ExhaustPoint point in points)
        {
            // Skips points that are gone and those for which the pool gives nothing, so there may
            // be fewer objects than points.
            if (!point || StaticPool.Instance.GetInstance(poolId, effect?.Prefab, true) is not { } exhaust)
                continue;

            exhaust.transform.AttachTo(point.Exhaust);
            exhaust.SetLayer(point.obj.layer);
            m_objects.Add(exhaust);
            m_particles.AddRange(exhaust.All<ParticleSystem>(inactive: true));
            m_flames.AddRange(exhaust.All<ExhaustFlame>(inactive: true));
        }

        IsActive = isActive;
        // Must follow the assignment above: Settle reads IsLit and jumps straight to full or no
        // flame, where a later switch fades over several frames.
        m_flames.ForEach(flame => flame.Settle());
    }

    public bool IsActive
    {
        get;
        set
        {
            field = value;
            foreach (ParticleSystem particles in m_particles)
                particles.emitting = value;

            foreach (ExhaustFlame flame in m_flames)
                flame.IsLit = value;
        }
    }

    public void SetScaleMode(bool followHierarchy) => m_particles.ForEach(particles => particles.hierarchyScale = followHierarchy);

    public void Dispose()
    {
        // Undone before the return, because the pool may lend these objects to another ship.
        SetScaleMode(true);
        StaticPool.Instance.Return(m_poolId, m_objects);
        m_objects.Clear();
        m_particles.Clear();
        m_flames.Clear();
    }
}
