using System.Collections.Concurrent;

namespace Engine;

/// <summary>Owns one thing on the graphics card. What its owner forgets to free is freed in the first frame after collection.</summary>
internal sealed class GpuHandle
{
    private static readonly ConcurrentQueue<(IGpu Gpu, int Id)> s_orphans = [];

    private IGpu? m_gpu;

    ~GpuHandle()
    {
        if (m_gpu is not null)
            s_orphans.Enqueue((m_gpu, id));
    }

    public int id { get; private set; }

    /// <summary>False before the first use, and again when the backend has changed.</summary>
    public bool valid => m_gpu == Backend.gpu;

    public static void FreeOrphans()
    {
        while (s_orphans.TryDequeue(out (IGpu Gpu, int Id) orphan))
        {
            if (orphan.Gpu == Backend.gpu)
                orphan.Gpu.Free(orphan.Id);
        }
    }

    public void Create(GpuKind kind, in GpuDesc desc, ReadOnlySpan<byte> data)
    {
        Free();
        id = Backend.gpu.Create(kind, desc, data);
        m_gpu = Backend.gpu;
    }

    /// <summary>Replaces the content of a buffer, which is made if need be.</summary>
    public void Fill(GpuKind kind, ReadOnlySpan<byte> data)
    {
        if (valid)
            Backend.gpu.Update(id, 0, data);
        else
            Create(kind, default, data);
    }

    public void Free()
    {
        if (valid)
            Backend.gpu.Free(id);
        m_gpu = null;
    }
}
