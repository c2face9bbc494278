namespace Game.Scene;

/// <summary>What an object is, what it wants to hear of, and whether the pointer can reach it.</summary>
public sealed class CollisionProfile
{
    public const int NO_ID = -1;

    [Serialize] private int m_id = NO_ID;
    [Serialize] private string m_name = "New Profile";
    [Serialize] private ColliderType m_type = ColliderType.Unknown;
    [Serialize] private ColliderType m_triggerMask;
    [Serialize] private bool m_inputEnabled;

    public static CollisionProfile Default => new() { m_name = "Default", m_triggerMask = ColliderType.Unknown };

    public int Id => m_id;
    public string Name => m_name;
    public ColliderType Type => m_type;
    public ColliderType TriggerMask => m_triggerMask;
    public bool InputEnabled => m_inputEnabled;
}
