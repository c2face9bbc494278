namespace Game.Net;

/// <summary>A user as the system of his account reports him.</summary>
public sealed class SocialNetworkUserData
{
    /// <summary>The name that the platform suggests for the player.</summary>
    public static string? SocialService_PlayerName { get; set; }

    /// <summary>Empty while no user is known.</summary>
    [Member(1)] public string? socialNetworkUid { get; set; }

    [Member(2)] public string? name { get; set; }

    /// <summary>Another id, or the proof of the sign-in for the game's server.</summary>
    [Member(3)] public string? socialNetworkLegacyUid { get; set; }

    [Member(4)] public bool underage { get; set; }

    public override string ToString() =>
        $"socialNetworkUid: {socialNetworkUid}, name: {name}, socialNetworkLegacyUid:{socialNetworkLegacyUid}, underage:{underage}";
}
