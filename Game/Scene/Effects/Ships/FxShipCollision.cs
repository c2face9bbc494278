namespace Game.Scene;

/// <summary>The trigger of a ram: once open, it reports every ship that it runs into.</summary>
public sealed class FxShipCollision : FxWeapon
{
    [Serialize] private float m_hitDelay = 0.3f;

    private Action<Unit>? m_onHit;

    protected override bool SeesWalls => false;

    public void Action(Unit instigator, Action<Unit>? onHit)
    {
        Start(instigator);
        m_onHit = onHit;
        OpenAfter(m_hitDelay);
    }

    protected override void OnShipTouched(Ship ship, ShipView view) => m_onHit?.Invoke(ship);
}
