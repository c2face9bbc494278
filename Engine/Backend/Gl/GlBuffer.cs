using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Indices, or vertices together with the description of their layout.</summary>
internal sealed unsafe class GlBuffer : GlResource
{
    public GlBuffer(bool vertices, ReadOnlySpan<byte> data)
    {
        Fill(data, GL.STATIC_DRAW);
        if (!vertices)
            return;

        layout = GL.New(GL.GenVertexArrays);
        GL.BindVertexArray(layout);
        Attribute(0, 3, GL.FLOAT, nameof(Vertex.position));
        Attribute(1, 3, GL.FLOAT, nameof(Vertex.normal));
        Attribute(2, 2, GL.FLOAT, nameof(Vertex.uv));
        Attribute(3, 2, GL.FLOAT, nameof(Vertex.uv2));
        Attribute(4, 4, GL.UNSIGNED_BYTE, nameof(Vertex.color));
    }

    public uint name { get; } = GL.New(GL.GenBuffers);
    public uint layout { get; }

    // New storage each time: the card may still be reading the old one, and writing into that would wait for it.
    public override void Update(int offset, ReadOnlySpan<byte> data) => Fill(data, GL.STREAM_DRAW);

    public override void Dispose()
    {
        GL.Free(GL.DeleteVertexArrays, layout);
        GL.Free(GL.DeleteBuffers, name);
    }

    private void Fill(ReadOnlySpan<byte> data, uint usage)
    {
        GL.BindBuffer(GL.ARRAY_BUFFER, name);
        fixed (byte* bytes = data)
            GL.BufferData(GL.ARRAY_BUFFER, data.Length, bytes, usage);
    }

    private static void Attribute(uint index, int count, uint type, string field)
    {
        GL.EnableVertexAttribArray(index);
        GL.VertexAttribPointer(index, count, type, type == GL.FLOAT ? (byte)0 : (byte)1, sizeof(Vertex), Marshal.OffsetOf<Vertex>(field));
    }
}
