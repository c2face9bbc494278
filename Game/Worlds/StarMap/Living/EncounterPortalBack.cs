namespace Game.Worlds;

/// <summary>The way out of an encounter, back to the episode's map.</summary>
public sealed class EncounterPortalBack : Component
{
    [Serialize] private NodeMapTrigger m_portal = null!;

    /// <summary>The player arrives where he would have come from the episode before.</summary>
    [Serialize] private bool m_moveForward = true;

    protected override void OnStart() => m_portal.OnTrigger = _ =>
    {
        if (!UICore.IsOverUI())
            EpisodeMap.TeleportToPortal(EpisodeMap.EpisodeToLoad, forwardPortal: !m_moveForward, onComplete: null);
    };
}
