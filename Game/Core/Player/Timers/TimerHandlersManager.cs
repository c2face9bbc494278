/*
 * Keeps one combined delegate per source for completions and one for ticks, which TimerManager
 * looks up by the source of a timer. Handlers run in the order of their place in the delegate.
 */
namespace Game.Core;

public delegate void CompletedTimerNotifier(CompletedTimerData data);

public delegate void TickTimerNotifier(string id);

/// <summary>Who listens to the timers of each source. The owner of the state registers at the front, windows at the back.</summary>
public sealed class TimerHandlersManager
{
    public Dictionary<Source, CompletedTimerNotifier?> CompletedHandlers { get; } = [];
    public Dictionary<Source, TickTimerNotifier?> TickHandlers { get; } = [];

    public void AppendCompletedHandlerToBack(Source src, CompletedTimerNotifier handler) =>
        CompletedHandlers[src] = CompletedHandlers.GetValueOrDefault(src) + handler;

    /// <summary>
    /// Putting the new handler first lets it change the state before the handlers already there
    /// read it.
    /// </summary>
    public void AppendCompletedHandlerToFront(Source src, CompletedTimerNotifier handler) =>
        CompletedHandlers[src] = handler + CompletedHandlers.GetValueOrDefault(src);

    /// <summary>
    /// Removing a handler that is not registered changes nothing. When the last one goes, the key
    /// stays with a null value, so readers must expect null.
    /// </summary>
    public void RemoveCompletedHandler(Source src, CompletedTimerNotifier handler) =>
        CompletedHandlers[src] = CompletedHandlers.GetValueOrDefault(src) - handler;

    public void AppendTickHandler(Source src, TickTimerNotifier handler) =>
        TickHandlers[src] = TickHandlers.GetValueOrDefault(src) + handler;

    public void RemoveTickHandler(Source src, TickTimerNotifier handler) =>
        TickHandlers[src] = TickHandlers.GetValueOrDefault(src) - handler;
}
