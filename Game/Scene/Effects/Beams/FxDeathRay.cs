/*
 * Action starts the weapon and opens it after m_hitDelay; from then on touches are gathered in two
 * lists. OnFrame reports the lists, so contacts that arrive between two frames become one batch in
 * a known order.
 */
namespace Game.Scene;

/// <summary>A fixed beam that opens after a delay and reports all that is inside it in one batch, walls first.</summary>
public sealed class FxDeathRay : FxWeapon, IFxCursorAbility
{
    private readonly List<Unit> m_hitWalls = [];
    private readonly List<Unit> m_hitShips = [];

    [Serialize] private float m_hitDelay = 0.3f;
    [Serialize] private bool m_disableColliderOnHit = true;
    [Serialize] private bool m_stickAndLookAtTarget;
    [Serialize] private SceneObject? m_fxHitPrefab;

    private Action<Unit>? m_onHit;

    public bool StickAndLookAtTarget => m_stickAndLookAtTarget;

    public Vector2 GetWidthAndHeight() => GetCrossSection();

    public void Action(Unit instigator, Action<Unit>? onHit, Action<Unit>? onPass)
    {
        Start(instigator, onPass);
        m_onHit = onHit;
        OpenAfter(m_hitDelay);
    }

    protected override void OnFrame()
    {
        // Waits for the first touch, so the collider is not turned off while the beam is still
        // empty.
        if (m_hitWalls.Count + m_hitShips.Count == 0)
            return;

        Flush(m_hitWalls);
        Flush(m_hitShips);
        // With this set the first batch is also the last. Otherwise the beam stays open, and later
        // arrivals are reported in batches of their own.
        if (m_disableColliderOnHit)
            SetColliderEnabled(false);
    }

    protected override void OnShipTouched(Ship ship, ShipView view) => m_hitShips.Add(ship);

    protected override void OnWallTouched(Unit unit, FxWall wall) => m_hitWalls.Add(unit);

    private void Flush(List<Unit> units)
    {
        foreach (Unit unit in units)
        {
            m_onHit?.Invoke(unit);
            Fx.ShowImpact(m_fxHitPrefab, unit.GetWorldPosition(), transform);
        }

        units.Clear();
    }
}
