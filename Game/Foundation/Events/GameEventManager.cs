namespace Game.Foundation;

/// <summary>
/// The event bus: every handler gets every event, at once and in the order of registration.
/// Changes made during a send count from the next one; an error in a handler reaches the sender and skips the later handlers.
/// </summary>
public static class GameEventManager
{
    private static Handler? s_handlers;

    public delegate void Handler(GameEventBase e);

    /// <summary>How many registrations there are; a number that keeps growing is a leak.</summary>
    public static int HandlerCount => s_handlers?.GetInvocationList().Length ?? 0;

    public static void AddHandler(Handler handler) => s_handlers += handler;

    /// <summary>Removes the latest registration of the same method on the same object.</summary>
    public static void RemoveHandler(Handler handler) => s_handlers -= handler;

    public static void SendEvent(GameEventBase e) => s_handlers?.Invoke(e);
}
