// Shell: the queue and the upload are still to come. Every call is taken and nothing is sent.

namespace Game.Services;

/// <summary>The front through which every feature reports what the player does.</summary>
public sealed partial class EventManager : EventManagerBase
{
    public static EventManager Instance { get; } = new();

    public static bool CheckIfNewPlayer => false;

    public int EventCount => 0;

    public bool ClientAuthDone { get; set; }

    public static void ShutdownOnException(string message) { }

    public void Init() { }

    public void Save() { }

    public void Shutdown() { }

    public override void Send(Event evt) { }
}
