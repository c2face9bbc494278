namespace Game.Scene;

/// <summary>A box that opens after a delay, reports all ships that it touches first, and then shuts.</summary>
public sealed class FxMelee : FxWeapon, IFxCursorAbility
{
    [Serialize] private float m_hitDelay = 0.3f;

    private Action<Unit>? m_onHit;
    private bool m_hitAnyTarget;

    protected override bool SeesWalls => false;

    public Vector2 GetWidthAndHeight() => GetCrossSection();

    public void Action(Unit instigator, Action<Unit>? onHit)
    {
        Start(instigator);
        m_onHit = onHit;
        OpenAfter(m_hitDelay);
    }

    protected override void OnFrame()
    {
        if (m_hitAnyTarget)
            SetColliderEnabled(false);
    }

    protected override void OnShipTouched(Ship ship, ShipView view)
    {
        m_hitAnyTarget = true;
        m_onHit?.Invoke(ship);
    }
}
