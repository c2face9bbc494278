namespace Engine;

/// <summary>Colours by direction: six faces in the order +x, -x, +y, -y, +z, -z, each top row first as seen from inside.</summary>
public sealed class CubeTexture(int size) : Asset
{
    public const int FACES = 6;

    private readonly GpuHandle m_handle = new();
    private Picture32? m_strip;
    private LatePicture? m_late;

    internal CubeTexture(LatePicture late) : this(SizeOf(late.width, late.height)) => m_late = late;

    public int size { get; private set; } = size;

    protected internal override long byteSize => 4L * size * size * FACES;

    internal static CubeTexture black => field ? field : field = new CubeTexture(1);

    private Picture32 faces => m_strip ??= m_late?.content.value.picture ?? new Picture32(size, size * FACES);

    /// <summary>Where a point of a face lies; <paramref name="u"/> runs to the right and <paramref name="v"/> down, from -1 to 1.</summary>
    public static Vector3 Direction(int face, float u, float v) => (face switch
    {
        0 => new Vector3(1, -v, -u),
        1 => new Vector3(-1, -v, u),
        2 => new Vector3(u, 1, v),
        3 => new Vector3(u, -1, -v),
        4 => new Vector3(u, -v, 1),
        _ => new Vector3(-u, -v, -1),
    }).normalized;

    public void Write(int face, Color32[] pixels)
    {
        pixels.CopyTo(faces.pixels.Slice(face * size * size, size * size));
        m_handle.Free();
    }

    /// <summary>Takes all faces, and their size, from a picture that has them one below the other.</summary>
    public void Write(Picture32 strip)
    {
        size = SizeOf(strip.width, strip.height);
        m_strip = new Picture32(strip.width, strip.height, [.. strip.bytes]);
        m_late = null;
        m_handle.Free();
    }

    internal int Upload()
    {
        if (!m_handle.valid)
            m_handle.Create(GpuKind.Cube, new GpuDesc { width = size, height = size }, faces.bytes);
        return m_handle.id;
    }

    protected override void OnUnused() => m_handle.Free();

    protected override void OnDestroy() => m_handle.Free();

    private static int SizeOf(int width, int height) => height == width * FACES
        ? width
        : throw new InvalidDataException($"A cube is six squares, one below the other, not {width} x {height} pixels.");
}
