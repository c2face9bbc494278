using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Quads that change often, four corners each, going round. They reach the graphics card at their next draw.</summary>
public sealed class QuadBuffer : IDisposable
{
    private static readonly GpuHandle s_indices = new();
    private static int s_indexedQuads;

    private readonly GpuHandle m_handle = new();
    private Vertex[] m_vertices = [];
    private bool m_changed;

    /// <summary>The number of quads.</summary>
    public int count { get; private set; }

    public ReadOnlySpan<Vertex> vertices => m_vertices.AsSpan(0, count * 4);

    public void Clear() => count = 0;

    /// <summary>Makes room for so many quads in all, in one step.</summary>
    public void Reserve(int quads)
    {
        if (quads * 4 > m_vertices.Length)
            Array.Resize(ref m_vertices, Math.Max(quads * 4, m_vertices.Length * 2));
    }

    /// <summary>Room for more quads, to be filled before the next call.</summary>
    public Span<Vertex> Add(int quads)
    {
        int first = count * 4;
        count += quads;
        Reserve(count);
        m_changed = true;
        return m_vertices.AsSpan(first, quads * 4);
    }

    public void Dispose() => m_handle.Free();

    internal (int Vertices, int Indices) Upload()
    {
        if (m_changed || !m_handle.valid)
            m_handle.Fill(GpuKind.Vertices, MemoryMarshal.AsBytes(vertices));
        m_changed = false;
        if (count > s_indexedQuads || !s_indices.valid)
            IndexQuads(Math.Max(4096, count * 2));
        return (m_handle.id, s_indices.id);
    }

    private static void IndexQuads(int quads)
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        int[] indices = new int[quads * 6];
        for (int i = 0; i < indices.Length; i++)
            indices[i] = i / 6 * 4 + corners[i % 6];
        s_indices.Fill(GpuKind.Indices, MemoryMarshal.AsBytes(indices.AsSpan()));
        s_indexedQuads = quads;
    }
}
