using System.Collections.Concurrent;

namespace Engine;

/// <summary>Shader values by name: those of a material, the global ones, or a few that hold for one draw.</summary>
public sealed class ShaderValues
{
    private static readonly ConcurrentDictionary<string, int> s_ids = [];
    private static int s_lastId;

    // A block holds a dozen values; searching their numbers is faster than hashing.
    private int[] m_ids = [];
    private Entry[] m_entries = [];

    internal ReadOnlySpan<Entry> entries => m_entries;

    public void Set(string name, Vector4 value) => Slot(Id(name)).vector = value;

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public void Set(string name, Asset? texture) => Slot(Id(name)).texture = texture;

    internal static int Id(string name) => s_ids.GetOrAdd(name, static _ => Interlocked.Increment(ref s_lastId));

    internal bool TryGet(int id, out Entry entry)
    {
        var index = m_ids.AsSpan().IndexOf(id);
        entry = index < 0 ? default : m_entries[index];
        return index >= 0;
    }

    internal ShaderValues Copy() => new() { m_ids = [.. m_ids], m_entries = [.. m_entries] };

    internal void Clear() => (m_ids, m_entries) = ([], []);

    private ref Entry Slot(int id)
    {
        var index = m_ids.AsSpan().IndexOf(id);
        if (index < 0)
            (index, m_ids, m_entries) = (m_ids.Length, [.. m_ids, id], [.. m_entries, default]);
        return ref m_entries[index];
    }

    internal struct Entry
    {
        public Vector4 vector;
        public Asset? texture;
    }
}
