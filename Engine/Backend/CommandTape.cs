using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Plain values, read back in the order they were written. It lies outside the managed heap, since whole textures pass through.</summary>
internal sealed unsafe class CommandTape : IDisposable
{
    private const int USUAL_BYTES = 2 << 20, ALIGNMENT = 4;

    private byte* m_bytes = (byte*)NativeMemory.Alloc(USUAL_BYTES);
    private nuint m_capacity = USUAL_BYTES, m_written, m_read;

    public bool atEnd => m_read == m_written;

    public void Write<T>(in T value) where T : unmanaged => Unsafe.WriteUnaligned(Append(sizeof(T)), value);

    public void WriteAll<T>(ReadOnlySpan<T> values) where T : unmanaged
    {
        Write(values.Length);
        values.CopyTo(new Span<T>(Append(values.Length * sizeof(T)), values.Length));
    }

    public T Read<T>() where T : unmanaged => Unsafe.ReadUnaligned<T>(Take(sizeof(T)));

    /// <summary>Valid until the tape is cleared.</summary>
    public ReadOnlySpan<T> ReadAll<T>() where T : unmanaged
    {
        var count = Read<int>();
        return new ReadOnlySpan<T>(Take(count * sizeof(T)), count);
    }

    /// <summary>Also gives back the room that a frame with large uploads needed.</summary>
    public void Clear()
    {
        if (m_capacity > USUAL_BYTES && m_written <= USUAL_BYTES)
            Resize(USUAL_BYTES);
        m_written = m_read = 0;
    }

    public void Dispose()
    {
        NativeMemory.Free(m_bytes);
        m_bytes = null;
    }

    private static nuint Padded(int size) => (nuint)(size + ALIGNMENT - 1 & -ALIGNMENT);

    private byte* Append(int size)
    {
        var start = m_written;
        m_written += Padded(size);
        if (m_written > m_capacity)
            Resize(m_written * 2);
        return m_bytes + start;
    }

    private byte* Take(int size)
    {
        var start = m_bytes + m_read;
        m_read += Padded(size);
        return start;
    }

    private void Resize(nuint capacity) => m_bytes = (byte*)NativeMemory.Realloc(m_bytes, m_capacity = capacity);
}
