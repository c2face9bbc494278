namespace Game.Net;

/// <summary>A session, as the server grants it for the right answer to its challenge.</summary>
public sealed class SessionData
{
    [Member(3)] private string? m_idString;

    /// <summary>Signs every call of the session, and every answer.</summary>
    [Member(1)] public byte[] Key { get; set; } = [];

    [Member(2)] public byte[] Id { get; set; } = [];
    [Member(4)] public int LoginTime { get; set; }

    /// <summary>Whether the key counts only after <see cref="SecurityUtils.Bind"/>.</summary>
    [Member(5)] public bool IsBound { get; set; }

    /// <summary>Works out the text when first asked; a record that is only passed on carries none.</summary>
    public string IdString => m_idString ??= Convert.ToBase64String(Id);
}

/// <summary>The answer to an administrator's login.</summary>
public sealed class AuthData
{
    [Member(1)] public int clientId { get; set; }
    [Member(2)] public SessionData? session { get; set; }
    [Member(3)] public uint access { get; set; }
}
