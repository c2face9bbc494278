/*
 * Ends the adventure with ExitPointReached when the player's ship enters its trigger; on a free
 * flight there is no state to end, so only the effect and the sound remain.
 */
namespace Game.Worlds;

/// <summary>The way out, which ends the flight.</summary>
public sealed class LevelExit : WorldObjectBase
{
    [Serialize] private SceneObject? m_enterEffect;

    protected override void InitializeInternal(SpaceAdventureConfig config)
    {
    }

    protected override void TriggerEnter(TriggerEventData data)
    {
        if (data.type != PlayerShipColliderType)
            return;

        Fx.Spawn(m_enterEffect, transform.position);
        WorldMap?.CurrentState?.EndAdventure(SpaceAdventureEndTrigger.ExitPointReached);
        SoundManager.Instance.PlaySoundOneShot(SoundType.SpaceAdventure_ExitReached);
    }
}
