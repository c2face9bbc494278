namespace Game.Net;

/// <summary>The answer to a registration.</summary>
public sealed class PlayerKey
{
    public const string KEY = "key";

    private const int BLANK_BYTES = 4;

    [Member(1)] public int clientId { get; set; }

    /// <summary>The account key, the same at every registration.</summary>
    [Member(2)] public byte[] key { get; set; } = [];

    [Member(3)] public bool IsNewAccount { get; set; }
    [Member(4)] public string? ServerId { get; set; }

    /// <summary>Puts zeros in the key's place, for a record that no registration has filled.</summary>
    public void Init() => key = new byte[BLANK_BYTES];
}
