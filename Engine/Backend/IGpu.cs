namespace Engine;

/// <summary>
/// The graphics card. Things on it are named by handles above 0; as a target, <see cref="WINDOW"/> is the window itself.
/// Pixels are RGBA bytes with the bottom row first, vertices are <see cref="Vertex"/>, indices 32-bit.
/// </summary>
public interface IGpu
{
    const int WINDOW = 0;

    /// <summary>There is no card: the processor draws.</summary>
    bool software => false;

    /// <exception cref="GpuException">A program does not compile, or the card refuses a target.</exception>
    int Create(GpuKind kind, in GpuDesc desc, ReadOnlySpan<byte> data);

    /// <summary>Replaces all of a buffer, whole rows of a texture from the byte <paramref name="offset"/> on, or faces of a cube.</summary>
    void Update(int handle, int offset, ReadOnlySpan<byte> data);

    void Free(int handle);

    /// <summary>Directs the following draws into a part of a target, given in pixels, and clears that part.</summary>
    void Begin(int target, Rect viewport, ClearMode clear, Color color);

    void Draw(in DrawItem item);

    /// <summary>Scales all of a target of this size into another.</summary>
    void Copy(int from, int width, int height, int to);

    Picture32 Read(int target, int width, int height);
}

public enum GpuKind { Vertices, Indices, Texture, Cube, Target, Program }

/// <summary>What <see cref="IGpu.Create"/> needs to know; each kind reads its own members.</summary>
public readonly record struct GpuDesc
{
    public int width { get; init; }
    public int height { get; init; }
    public bool pointFilter { get; init; }
    public bool repeat { get; init; }
    public bool mipmaps { get; init; }

    /// <summary>From <see cref="Mipmaps.Make"/>, where a worker had the time for them; otherwise they are made with the texture.</summary>
    internal uint[]? smallerCopies { get; init; }
    public int samples { get; init; }
    public bool depth { get; init; }
    public string? vertexSource { get; init; }
    public string? fragmentSource { get; init; }
    public Uniform[]? uniforms { get; init; }
}

public sealed class GpuException(string message) : Exception(message);
