namespace Game.Foundation;

/// <summary>What all tasks that poll the server have in common.</summary>
public static class ServerPolls
{
    static ServerPolls() => App.reset += static () => AreHeld = false;

    /// <summary>No task asks, and an answer that is still to come is dropped: a sample stands in for the server.</summary>
    public static bool AreHeld { get; set; }
}
