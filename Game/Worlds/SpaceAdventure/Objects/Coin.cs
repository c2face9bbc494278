/*
 * Hides itself when the player's ship touches it and has its CollectableElement pay out.
 */
namespace Game.Worlds;

/// <summary>Something to collect that turns; its effect begins as it lay.</summary>
public sealed class Coin : WorldObjectBase
{
    [Serialize] private CollectableElement m_collectableElement = null!;
    [Serialize] private Transform? m_childCoin;

    protected override void InitializeInternal(SpaceAdventureConfig config) => m_collectableElement.SetConfig(config);

    protected override void TriggerEnter(TriggerEventData data)
    {
        if (data.type != PlayerShipColliderType)
            return;

        obj.SetActive(false);
        SceneObject? effect = m_collectableElement.Collect();
        // Collect leaves the effect at identity rotation, so the child's current turn is copied
        // afterwards; without a child the effect keeps identity.
        if (m_childCoin)
            effect?.transform.rotation = m_childCoin.rotation;
    }
}
