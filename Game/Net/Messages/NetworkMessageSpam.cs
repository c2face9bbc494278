namespace Game.Net;

/// <summary>The settings for holding back network messages that come too often. Nothing holds any back yet.</summary>
public sealed class NetworkMessageSpam : Component
{
    [Serialize] private float m_interval;
    [Serialize] private int m_messagesPerInterval;

    public float Interval => m_interval;
    public int MessagesPerInterval => m_messagesPerInterval;
    public bool SpamIsActive { get; set; }

    /// <summary>What counts the messages of the running interval.</summary>
    public Routine? Running { get; set; }
}
