namespace Engine;

/// <summary>A window that nobody sees: it has a size and a clipboard, and never closes.</summary>
public sealed class NullWindow(int width, int height) : IWindow
{
    public int width { get; private set; } = width;
    public int height { get; private set; } = height;
    public int refreshRate => 0;
    public float dpi => 0;
    public bool focused { get; set; } = true;
    public bool minimised { get; set; }
    public bool fullScreen { get; set; }
    public CursorMode cursor { get; set; }
    public string clipboard { get; set; } = "";
    public bool keepsAwake { get; set; }

    /// <summary>The last address that would have been opened.</summary>
    public string? openedUrl { get; private set; }

    public bool Poll(InputState into) => true;

    public void Present()
    {
    }

    public void Resize(int width, int height) => (this.width, this.height) = (width, height);

    public void OpenUrl(string url) => openedUrl = url;

    public void SetIcon(Picture32 picture)
    {
    }

    public void Close()
    {
    }
}

/// <summary>Takes everything and draws nothing; its pictures are empty.</summary>
public sealed class NullGpu : IGpu
{
    private int m_lastHandle;

    /// <summary>Has the engine work out every draw all the same, as for a real card.</summary>
    public bool wantsDraws { get; init; }

    public int Create(GpuKind kind, in GpuDesc desc, ReadOnlySpan<byte> data) => ++m_lastHandle;

    public void Update(int handle, int offset, ReadOnlySpan<byte> data)
    {
    }

    public void Free(int handle)
    {
    }

    public void Begin(int target, Rect viewport, ClearMode clear, Color color)
    {
    }

    public void Draw(in DrawItem item)
    {
    }

    public void Copy(int from, int width, int height, int to)
    {
    }

    public Picture32 Read(int target, int width, int height) => new(width, height);
}

/// <summary>A machine without a sound device.</summary>
public sealed class NullSpeaker : ISpeaker
{
    public bool Open(int rate, Action<Span<float>> fill) => false;

    public void Close()
    {
    }
}
