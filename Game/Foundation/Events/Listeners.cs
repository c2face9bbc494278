namespace Game.Foundation;

/// <summary>
/// Tells of a change that is already made. A listener that fails is logged, and keeps neither the others from hearing nor the teller from
/// going on: no window can so end what runs as long as the session, or stop a payment half-way.
/// </summary>
public static class Listeners
{
    public static void Tell(Action? listeners) => Tell(listeners, 0, static (listener, _) => listener());

    public static void Tell<T>(Action<T>? listeners, T news) => Tell(listeners, news, static (listener, told) => listener(told));

    public static void Tell<T1, T2>(Action<T1, T2>? listeners, T1 first, T2 second) =>
        Tell(listeners, (first, second), static (listener, told) => listener(told.first, told.second));

    /// <summary>For delegates of any other form.</summary>
    public static void Tell<TListener, T>(TListener? listeners, T news, Action<TListener, T> call) where TListener : Delegate
    {
        foreach (TListener listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener, news);
            }
            catch (Exception error)
            {
                KzLog.Error($"A listener failed: {error}");
            }
        }
    }
}
