using System.Text.Json.Serialization;

namespace Game.Net;

/// <summary>What the client needs to log in to its account.</summary>
public sealed class UserAuthData
{
    [Member(1)] public byte[] key { get; set; } = [];
    [Member(2)] public int clientId { get; set; }
    [Member(3)] public int serverId { get; set; }
    [Member(4)] public SocialType socialType { get; set; } = SocialType.Empty;

    /// <summary>The channel's id of the account, for a device that has lost its list of them.</summary>
    [Member(5)] public string? uid { get; set; }

    /// <summary>
    /// What a shared server knows the account by, and no other. Null elsewhere, where that is the channel's id. The list of accounts has it
    /// in the name of the entry.
    /// </summary>
    [Member(6), JsonIgnore] public string? installation { get; set; }
}
