using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A flat texture or the six faces of a cube.</summary>
internal unsafe class GlTexture : GlResource
{
    private readonly bool m_mipmaps;

    public GlTexture(bool cube, in GpuDesc desc, ReadOnlySpan<byte> data)
    {
        kind = cube ? GL.TEXTURE_CUBE_MAP : GL.TEXTURE_2D;
        width = desc.width;
        height = desc.height;
        m_mipmaps = desc.mipmaps;
        uint filter = desc.pointFilter ? GL.NEAREST : GL.LINEAR;
        uint wrap = desc.repeat ? GL.REPEAT : GL.CLAMP_TO_EDGE;
        GL.BindTexture(kind, name);
        GL.TexParameteri(kind, GL.MAG_FILTER, filter);
        // One level, not a blend of two: a software renderer pays for each.
        GL.TexParameteri(kind, GL.MIN_FILTER, m_mipmaps ? GL.LINEAR_MIPMAP_NEAREST : filter);
        GL.TexParameteri(kind, GL.WRAP_S, wrap);
        GL.TexParameteri(kind, GL.WRAP_T, wrap);
        for (uint face = 0; face < (cube ? 6 : 1); face++)
            GL.TexImage2D(cube ? GL.CUBE_FIRST_FACE + face : kind, 0, GL.RGBA8, width, height, 0, GL.RGBA, GL.UNSIGNED_BYTE, null);
        if (!data.IsEmpty)
            Update(0, data, desc.smallerCopies);
    }

    public uint name { get; } = GL.New(GL.GenTextures);
    public uint kind { get; }
    public int width { get; }
    public int height { get; }

    public sealed override void Update(int offset, ReadOnlySpan<byte> data) => Update(offset, data, smallerCopies: null);

    public override void Dispose() => GL.Free(GL.DeleteTextures, name);

    private void Update(int offset, ReadOnlySpan<byte> data, uint[]? smallerCopies)
    {
        int stride = width * 4, firstRow = offset / stride, rows = data.Length / stride;
        GL.BindTexture(kind, name);
        fixed (byte* bytes = data)
        {
            if (kind == GL.TEXTURE_2D)
            {
                GL.TexSubImage2D(kind, 0, 0, firstRow, width, rows, GL.RGBA, GL.UNSIGNED_BYTE, bytes);
            }
            else
            {
                for (int row = 0; row < rows; row += height)
                {
                    uint face = GL.CUBE_FIRST_FACE + (uint)((firstRow + row) / height);
                    GL.TexSubImage2D(face, 0, 0, 0, width, height, GL.RGBA, GL.UNSIGNED_BYTE, bytes + row * stride);
                }
            }
        }
        if (m_mipmaps && kind == GL.TEXTURE_2D && rows == height)
            SendMipmaps(smallerCopies ?? Mipmaps.Make(MemoryMarshal.Cast<byte, uint>(data), width, height));
        else if (m_mipmaps)
            GL.GenerateMipmap(kind);
    }

    /// <summary>
    /// Asked to make them, the software driver draws them, and from then on takes the texture for one that is still being drawn into:
    /// every draw that reads it waits for all pixels before it.
    /// </summary>
    private void SendMipmaps(uint[] copies)
    {
        fixed (uint* copy = copies)
        {
            uint* next = copy;
            for (int level = 1, across = width, down = height; across > 1 || down > 1; level++)
            {
                across = Mipmaps.Half(across);
                down = Mipmaps.Half(down);
                GL.TexImage2D(kind, level, GL.RGBA8, across, down, 0, GL.RGBA, GL.UNSIGNED_BYTE, next);
                next += across * down;
            }
        }
    }
}
