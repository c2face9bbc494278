namespace Game.Net;

/// <summary>The keyed hashes of the client, for the main thread only.</summary>
public static class Integrity
{
    /// <summary>Keyed with the session key at each login.</summary>
    public static Hash SessionHash { get; } = new();

    /// <summary>Shared by login, chat and save files: set its key before each use.</summary>
    public static Hash LocalHash { get; } = new();

    public static bool CmpHash(byte[]? a, byte[]? b) => SecurityUtils.CmpHash(a, b);
}
