namespace Game.Foundation;

/// <summary>
/// The event bus: every handler gets every event, at once and in the order of registration.
/// Changes made during a send count from the next one; an error in a handler reaches the sender and skips the later handlers.
/// </summary>
public static class GameEventManager
{
    private static Handler? s_handlers;
    private static int s_guards;

    static GameEventManager() => App.reset += () =>
    {
        s_handlers = null;
        s_guards = 0;
    };

    public delegate void Handler(GameEventBase e);

    public static void AddHandler(Handler handler) => s_handlers += handler;

    /// <summary>Removes the latest registration of the same method on the same object.</summary>
    public static void RemoveHandler(Handler handler) => s_handlers -= handler;

    public static void SendEvent(GameEventBase e)
    {
        foreach (Handler handler in Delegate.EnumerateInvocationList(s_handlers))
        {
            try
            {
                handler(e);
            }
            catch (Exception error) when (s_guards > 0)
            {
                KzLog.Error($"A listener failed on {e.GetType().Name}: {error}");
            }
        }
    }

    /// <summary>
    /// Until it is disposed, an error in a handler is logged and the others go on. For changes that must not stop half-way,
    /// such as paying a reward, in which every item and level sends events of its own.
    /// </summary>
    public static GuardScope Guard()
    {
        s_guards++;
        return default;
    }

    /// <summary>See <see cref="Guard"/>.</summary>
    public readonly struct GuardScope : IDisposable
    {
        public void Dispose() => s_guards--;
    }
}
