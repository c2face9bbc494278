namespace Game.Net;

/// <summary>The side of an A/B test.</summary>
public enum ABTestGroup { NONE = 0, A = 1, B = 2 }

/// <summary>The first answer of a login: the challenge, and all that the server says about this client.</summary>
public sealed class AuthResponse
{
    [Member(1)] public byte[]? Challange { get; set; }

    /// <summary>Host and port for all later calls.</summary>
    [Member(2)] public string? WebServerAddrs { get; set; }

    [Member(3)] public string? ChatServerSocketAddrs { get; set; }
    [Member(4)] public ClientConfig? ClientConfig { get; set; }
    [Member(5)] public string? TAProject { get; set; }
    [Member(6)] public bool ChatMute { get; set; }
    [Member(7)] public EffectReason banReason { get; set; }
    [Member(8)] public ABTestGroup ABGroup { get; set; }
    [Member(9)] public string? TAKey { get; set; }
    [Member(10)] public string? TAAddress { get; set; }

    /// <summary>How players outside the test behave.</summary>
    [Member(11)] public ABTestGroup NoneBehavior { get; set; }

    [Member(13)] public string? NameTag { get; set; }
    [Member(14)] public GameMasterPerks GMPerks { get; set; }
    [Member(15)] public string? CityId { get; set; }
    [Member(16)] public string? CityName { get; set; }
    [Member(17)] public string? CountryCode { get; set; }
    [Member(18)] public string? CountryId { get; set; }
    [Member(19)] public string? CountryName { get; set; }

    /// <summary>Accounts registered with an older client stay outside the test.</summary>
    [Member(20)] public int ABMinRegisterRevision { get; set; }

    [Member(21)] public int ChatMutedTill { get; set; }
    [Member(22)] public string? SecureServerAddrs { get; set; }
    [Member(23)] public string? ChatServerWebsocketUrl { get; set; }
}
