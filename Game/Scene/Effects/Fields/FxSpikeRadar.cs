/*
 * The base zone decides when ships come and go, and m_links mirrors that with one entry for each
 * admitted ship. A timer in the late frame hands the ships still inside to the callback through
 * ReportLiving. SetOwner must come before the first contact, since Admits refuses every ship while
 * there is no owner.
 */
namespace Game.Scene;

/// <summary>A zone round its owner that ties a link to each enemy that enters it visibly, and reports them all again and again.</summary>
public sealed class FxSpikeRadar : FxZone
{
    private readonly Dictionary<ShipView, FxLink?> m_links = new(ReferenceEqualityComparer.Instance);

    [Serialize] private FxLink? rayPrefab;
    [Serialize] private float m_attackDelay = 0.2f;

    private Action<Unit, ColliderOwner>? m_onHit;
    private Ship? m_owner;
    private float m_attackTimer;

    public void SetOwner(Unit unit) => m_owner = unit as Ship;

    public void SetOnHit(Action<Unit, ColliderOwner>? onHit) => m_onHit = onHit;

    protected override bool Admits(ShipView view) =>
        m_owner != null && view.Ship is { IsDead: false } ship && ship.Side != m_owner.Side
            && !ship.Conditions.Has(ConditionType.Invisibility);

    protected override void OnShipEntered(ShipView view)
    {
        // The entry is made even without a prefab, so its value may be null, which Fx.Remove
        // ignores.
        FxLink? link = m_links[view] = Fx.Spawn(rayPrefab);
        link?.Action(m_owner!, transform, view.Model);
    }

    protected override void OnShipLeft(ShipView view)
    {
        if (m_links.Remove(view, out FxLink? link))
            Fx.Remove(link);
    }

    protected override void OnLateFrame()
    {
        if (m_owner is { IsDead: true })
        {
            Destroy(obj);
            return;
        }

        m_attackTimer += Time.delta;
        if (m_attackTimer <= m_attackDelay)
            return;

        // The overshoot is dropped: with a delay of 0.2 and frames of 0.15 seconds, reports come
        // 0.3 seconds apart.
        m_attackTimer = 0;
        ReportLiving(m_onHit);
    }

    protected override void OnDestroyed()
    {
        // Links are spawned in the folder of battle effects, not under this zone, so they would
        // outlast it.
        foreach (FxLink? link in m_links.Values)
            Fx.Remove(link);
    }
}
