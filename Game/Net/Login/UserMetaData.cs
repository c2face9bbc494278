namespace Game.Net;

/// <summary>What a registration tells about the device.</summary>
public sealed class UserMetaData
{
    [Member(1)] public string? os { get; set; }

    /// <summary>The installation id, for which the server hands out the account key.</summary>
    [Member(2)] public string? device { get; set; }

    [Member(3)] public string? platform { get; set; }

    public override string ToString() => $"os: {os}, device:{SecurityUtils.Abridge(device)}, platform:{platform}";
}
