using System.Collections.Concurrent;

namespace Engine;

/// <summary>Shader values by name: those of a material, the global ones, or a few that hold for one draw.</summary>
public sealed class ShaderValues
{
    // Room for what code sets later, such as the flash of a hit.
    private const int SPARE = 3;

    private static readonly ConcurrentDictionary<string, int> s_ids = [];
    private static int s_lastId;

    // A block holds a dozen values; searching their numbers is faster than hashing.
    private int[] m_ids = [];
    private Entry[] m_entries = [];
    private int m_count;

    internal ReadOnlySpan<Entry> entries => m_entries.AsSpan(0, m_count);

    public void Set(string name, Vector4 value) => Slot(Id(name)).vector = value;

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public void Set(string name, Asset? texture) => Slot(Id(name)).texture = texture;

    internal static int Id(string name) => s_ids.GetOrAdd(name, static _ => Interlocked.Increment(ref s_lastId));

    internal bool TryGet(int id, out Entry entry)
    {
        int index = m_ids.AsSpan(0, m_count).IndexOf(id);
        entry = index < 0 ? default : m_entries[index];
        return index >= 0;
    }

    internal void CopyFrom(ShaderValues other)
    {
        if (other == this)
            return;

        Clear();
        MakeRoom(other.m_count);
        m_count = other.m_count;
        other.m_ids.AsSpan(0, m_count).CopyTo(m_ids);
        other.entries.CopyTo(m_entries);
    }

    internal void Clear()
    {
        Array.Clear(m_entries);
        m_count = 0;
    }

    private ref Entry Slot(int id)
    {
        int index = m_ids.AsSpan(0, m_count).IndexOf(id);
        if (index < 0)
        {
            MakeRoom(m_count + 1);
            m_ids[index = m_count++] = id;
        }
        return ref m_entries[index];
    }

    private void MakeRoom(int count)
    {
        if (count <= m_ids.Length && m_ids.Length > 0)
            return;

        Array.Resize(ref m_ids, count + SPARE);
        Array.Resize(ref m_entries, count + SPARE);
    }

    internal struct Entry
    {
        public Vector4 vector;
        public Asset? texture;
    }
}
