// Shell: the stored members.
namespace Game.Net;

/// <summary>The user who is signed in to the platform.</summary>
public sealed class SocialNetworkUserData
{
    /// <summary>The name that the platform suggests for the player.</summary>
    public static string? SocialService_PlayerName { get; set; }
}
