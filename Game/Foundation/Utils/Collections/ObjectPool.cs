namespace Game.Foundation;

/// <summary>Keeps objects for reuse, without a limit. <paramref name="onReturn"/> clears each one as it comes back.</summary>
public class ObjectPool<T>(Action<T>? onReturn = null) where T : new()
{
    private readonly Queue<T> m_queue = new();

    public T Get() => m_queue.TryDequeue(out T? idle) ? idle : new T();

    public void Return(T? value)
    {
        if (value is null)
            return;

        onReturn?.Invoke(value);
        m_queue.Enqueue(value);
    }
}
