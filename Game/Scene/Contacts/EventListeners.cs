namespace Game.Scene;

/// <summary>Handlers of one event. Nearly all have a single one, so the list is made only for a second.</summary>
public abstract class HandlerList<THandler> where THandler : Delegate
{
    protected THandler? First { get; private set; }
    protected List<THandler>? Further { get; private set; }

    public void Add(THandler handler)
    {
        if (First == null)
            First = handler;
        else
            (Further ??= []).Add(handler);
    }

    public void Remove(THandler handler)
    {
        if (handler.Equals(First))
            First = null;
        else
            Further?.Remove(handler);
    }

    public void Reset()
    {
        First = null;
        Further = null;
    }
}

/// <summary>Handlers of the beginning or the end of a contact.</summary>
public sealed class TriggerEventListener : HandlerList<TriggerEventListener.OnTriggerEventHandle>
{
    public delegate void OnTriggerEventHandle(TriggerEventData data);

    public void Invoke(TriggerEventData data)
    {
        First?.Invoke(data);
        for (int i = 0; i < Further?.Count; i++)
            Further[i](data);
    }
}

/// <summary>Handlers of a pointer gesture.</summary>
public sealed class VoidEventListener : HandlerList<Action>
{
    public void Invoke()
    {
        First?.Invoke();
        for (int i = 0; i < Further?.Count; i++)
            Further[i]();
    }
}
