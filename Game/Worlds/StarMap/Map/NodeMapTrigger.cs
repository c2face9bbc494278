namespace Game.Worlds;

/// <summary>Something on a map that acts when the player's ship arrives near it.</summary>
public sealed class NodeMapTrigger : Component
{
    [Serialize] private float m_distance = 15;

    public float Distance => m_distance;
    public Action<NodeMapTrigger>? OnTrigger { get; set; }
}
