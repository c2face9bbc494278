namespace Engine;

/// <summary>A pooled list for the length of a <c>using</c>: a snapshot that callbacks can't disturb, without allocation.</summary>
public readonly struct Borrowed<T> : IDisposable
{
    [ThreadStatic] private static Stack<List<T>>? s_free;

    public Borrowed() => list = s_free is { Count: > 0 } ? s_free.Pop() : [];

    public Borrowed(List<T> original) : this() => list.AddRange(original);

    public List<T> list { get; }

    public void Dispose()
    {
        list.Clear();
        (s_free ??= new()).Push(list);
    }
}
