namespace Server;

/// <summary>Who carries out what players post.</summary>
public sealed class PostHandlers
{
    private readonly Dictionary<Type, Action<EventDataBase>> m_handlers = [];

    /// <summary>
    /// The handler runs once for each record, inside the transaction that takes it: what it changes is stored together with the fact that
    /// it has come. <see cref="EventDataBase.SenderId"/> is proven by then; all else is the client's word. If it throws, the client posts
    /// again.
    /// </summary>
    public void On<T>(Action<T> carryOut) where T : EventDataBase => m_handlers.Add(typeof(T), post => carryOut((T)post));

    /// <summary>Null for a kind that is only filed.</summary>
    public Action<EventDataBase>? Find(Type kind) => m_handlers.GetValueOrDefault(kind);
}
