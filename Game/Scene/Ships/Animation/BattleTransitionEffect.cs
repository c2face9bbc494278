/*
 * Hangs ships at the fleet positions of a transition, with their engines off.
 */
namespace Game.Scene;

/// <summary>A transition in which the fleet is seen.</summary>
public sealed class BattleTransitionEffect : TransitionEffect
{
    [Serialize] private Transform[] m_shipParents = [];

    public void SetShip(int pos, SceneObject ship)
    {
        // Read before attaching and written back after, so the ship keeps its local scale.
        Vector3 scale = ship.transform.localScale;
        ship.SetLayer(obj.layer);
        ship.transform.AttachTo(m_shipParents[pos]);
        ship.transform.localScale = scale;
        ship.Get<ShipView>()?.SetEnginesActive(false);
    }
}
