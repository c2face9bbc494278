/*
 * Each step aims the ship anew at where the player is now; without a living player nothing is
 * changed.
 */
namespace Game.Worlds;

/// <summary>Flies at the player.</summary>
public sealed class ChasingAiBehaviour : SpaceAiBehaviour
{
    [Serialize] private NodeMapShip m_aiShip = null!;

    protected override void ProcessStep()
    {
        if (m_playerShip.Alive() is { } player)
            m_aiShip.SetDestination(player.Position, turnInPlace: false);
    }
}
