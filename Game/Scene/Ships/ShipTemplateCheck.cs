/*
 * Walks a template's nodes and reports through node.Error each ship whose first collider misses
 * the model's origin, and each listener outside a ship that still updates every frame.
 */
namespace Game.Scene;

/// <summary>
/// Lightning aims at a model's origin, so a ship's collider must hold it; and only ships may look at the pointer in every frame.
/// </summary>
public sealed class ShipTemplateCheck : ITemplateCheck
{
    public void Check(TemplateNode root)
    {
        foreach (TemplateNode node in root.Walk().DistinctBy(node => node.obj))
        {
            if (node.obj.Get<ShipView>() is { Behaviour.Root: not null } view)
                CheckCollider(node, view);

            if (node.obj.Get<ColliderEventListener>() is { DisableUpdate: false } listener && !IsShip(node, listener.ProfileId))
            {
                node.Error("a collider listener that is no ship's needs m_disableUpdate=\"true\"");
            }
        }
    }

    /// <summary>
    /// NO_ID is ruled out first, or a listener without a profile would pass as a ship whenever the
    /// campaign profile is unset too.
    /// </summary>
    private static bool IsShip(TemplateNode node, int profileId) => node.obj.InParents<ShipView>(inactive: true) ||
        (profileId != CollisionProfile.NO_ID && profileId == CollisionSettings.Instance.CampaignShipProfile);

    private static void CheckCollider(TemplateNode node, ShipView view)
    {
        Vector3 origin = view.Behaviour.WorldPosition;
        // Only the first entry counts. A point inside a collider is its own closest point, so an
        // origin 0.002 outside fails and one 0.0005 outside still passes.
        if (view.Behaviour.Root.Physics is not [{ Collider: { } collider }, ..])
            node.Error("a ship needs a collider in m_physics");
        else if (Vector3.Distance(collider.ClosestPoint(origin), origin) > 1e-3f)
            node.Error("a ship's first collider must enclose its model's origin");
    }
}
