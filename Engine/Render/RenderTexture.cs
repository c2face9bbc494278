namespace Engine;

/// <summary>A texture that cameras draw into. It is made at its first use; releasing it loses the picture.</summary>
public sealed class RenderTexture(int width, int height, int depthBits, int samples) : Texture(width, height)
{
    public int depthBits { get; } = depthBits;
    public int samples { get; } = Math.Max(1, samples);
    public bool created => m_handle.valid;

    /// <summary>False when the graphics card has no such target.</summary>
    public bool Create()
    {
        try
        {
            Upload();
            return true;
        }
        catch (GpuException error)
        {
            Log.Write(LogKind.Error, error.Message);
            return false;
        }
    }

    public void Release() => m_handle.Free();

    public override Color32[] Read()
    {
        Picture32 picture = Backend.gpu.Read(Upload(), width, height);
        picture.FlipRows();
        return picture.pixels.ToArray();
    }

    /// <summary>Keeps the target in <paramref name="slot"/> if it fits, else replaces it.</summary>
    internal static RenderTexture Fit(ref RenderTexture? slot, int width, int height, int depthBits = 0, int samples = 1)
    {
        width = Math.Max(1, width);
        height = Math.Max(1, height);
        samples = Math.Max(1, samples);
        if (slot && slot.width == width && slot.height == height && slot.samples == samples)
            return slot;

        slot?.Release();
        return slot = new RenderTexture(width, height, depthBits, samples);
    }

    internal override int Upload()
    {
        if (!created)
            m_handle.Create(GpuKind.Target, Describe() with { samples = samples, depth = depthBits > 0, mipmaps = false }, default);
        return m_handle.id;
    }

    // Its picture could not be made again.
    protected override void OnUnused()
    {
    }
}
