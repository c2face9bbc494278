/*
 * Hides itself when the player's ship touches it and leaves credit, effect and sound to its
 * CollectableElement, which gets the configuration at registration.
 */
namespace Game.Worlds;

/// <summary>A crystal to collect.</summary>
public sealed class Stone : WorldObjectBase
{
    [Serialize] private CollectableElement m_collectableElement = null!;

    protected override void InitializeInternal(SpaceAdventureConfig config) => m_collectableElement.SetConfig(config);

    protected override void TriggerEnter(TriggerEventData data)
    {
        if (data.type != PlayerShipColliderType)
            return;

        obj.SetActive(false);
        m_collectableElement.Collect();
    }
}
