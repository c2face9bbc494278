namespace Game.Worlds;

/// <summary>A pirate keeps away from the player, until he has come so close that it turns on him.</summary>
public sealed class PirateAiBehaviour : SpaceAiBehaviour
{
    [Serialize] private float m_chaseRange = 10;
    [Serialize] private WanderingAiBehaviour m_wandering = null!;
    [Serialize] private ChasingAiBehaviour m_chasing = null!;

    public float ChaseRange => m_chaseRange;

    protected override void ProcessStep()
    {
        if (m_playerShip.Alive() is not { } player)
            return;

        bool isChasing = Vector3.Distance(player.Position, transform.position) < m_chaseRange && !NodeMapHelper.IsShipMovementBlocked();
        m_chasing.enabled = isChasing;
        m_wandering.enabled = !isChasing;
    }
}
