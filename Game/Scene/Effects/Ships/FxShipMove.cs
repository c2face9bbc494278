namespace Game.Scene;

/// <summary>Sends its caster to the middle of the other side. It does not bring the ship back: the ability's clip must.</summary>
public sealed class FxShipMove : Component
{
    private const float TURN_TIME = 0.3f;

    [Serialize] private Curve m_easeType = KzTween.EaseType.Linear;
    [Serialize] private float m_time = 1;

    public void Action(ShipView? caster)
    {
        if (!caster || caster is not { Mode: ShipViewMode.Battle, Ship: { Battlefield: { } field } ship })
            return;

        Vector3 endPoint = UseActionSequenceView.GetCenter(field.GetAllCells(ship.Side.Opposite()));
        caster.OnMoveEffect(true);
        KzTween.Stop(caster.transform, KzTween.Type.RotateTo);
        KzTween.LookAt(caster.transform, endPoint, TURN_TIME);
        KzTween.MoveTo(caster.transform, endPoint, m_time, 0, false, Space.World, m_easeType, null, null,
            onComplete: () => caster.Alive()?.OnMoveEffect(false));
    }
}
