// Shell: the chat.
namespace Game.Net;

/// <summary>Keeps the connection to the chat alive.</summary>
public sealed class ChatObserverTask
{
    public static float CheckCycle { get; set; } = 10;

    public static void Start()
    {
    }
}
