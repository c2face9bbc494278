namespace Game.Net;

/// <summary>Where the game server wants to be called: host and port, in clear and secure.</summary>
public sealed class ServerAddressData
{
    [Member(1)] public string? webAddress { get; set; }
    [Member(2)] public string? secureAddress { get; set; }
}
