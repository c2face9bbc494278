namespace Game.Net;

/// <summary>The answer to a registration.</summary>
public sealed class PlayerKey
{
    [Member(1)] public int clientId { get; set; }

    /// <summary>The account key, the same at every registration.</summary>
    [Member(2)] public byte[] key { get; set; } = [];

    [Member(3)] public bool IsNewAccount { get; set; }
    [Member(4)] public string? ServerId { get; set; }
}
