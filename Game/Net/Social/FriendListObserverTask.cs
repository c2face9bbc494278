// Shell: asking the server.
namespace Game.Net;

/// <summary>Keeps the list of friends up to date.</summary>
public sealed class FriendListObserverTask
{
    public static float s_failureDelay = 5;

    /// <summary>Null until the list has been received.</summary>
    public static ClientFriendList? Data { get; set; }

    public static bool IsValidData => Data is not null;
}
