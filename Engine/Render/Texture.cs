using System.Runtime.InteropServices;

namespace Engine;

public enum ImageKind { Png, Jpeg }

/// <summary>A picture for the graphics card. Row 0 and the coordinate (0, 0) lie at the bottom left.</summary>
public class Texture : Asset
{
    /// <summary>In pixels.</summary>
    private const int DECODED_WITHIN_FRAME = 400 * 400;

    /// <summary>Changed rows so near to each other go to the card in one call.</summary>
    private const int NEAR_ROWS = 32;

    private protected readonly GpuHandle m_handle = new();

    /// <summary>In ranges that lie apart.</summary>
    private readonly List<(int First, int End)> m_changedRows = [];
    private byte[]? m_bytes;
    private LatePicture? m_late;

    public Texture(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        (this.width, this.height) = (width, height);
    }

    internal Texture(LatePicture late) : this(late.width, late.height) => m_late = late;

    public static Texture white => field ? field : field = Plain(Color.white);
    public static Texture black => field ? field : field = Plain(Color.black);
    public static Texture gray => field ? field : field = Plain(Color.gray);

    public int width { get; private set; }
    public int height { get; private set; }
    public bool pointFilter { get; set => Resample(ref field, value); }
    public bool repeat { get; set => Resample(ref field, value); }

    /// <summary>Keeps smaller copies, so that it doesn't glitter when drawn much smaller than it is.</summary>
    public bool mipmaps { get; set => Resample(ref field, value); }

    protected internal override long byteSize => (long)width * height * 4;

    /// <summary>Only what was written into it is ever drawn, so at first the graphics card gets no more than that.</summary>
    internal bool beginsEmpty { private get; set; }

    /// <summary>Its colours are multiplied by their alpha already, so they filter without fringes. The interface's shader asks.</summary>
    public bool premultiplied { get; set; }

    /// <summary>A worker still decodes it, and for longer than a frame lasts, so the interface goes on without it.</summary>
    internal bool isLate => m_late is { content.isReady: false } && m_bytes is null && (long)width * height > DECODED_WITHIN_FRAME
        && Rendering.picturesMayBeLate;

    private byte[] bytes => m_bytes ??= m_late?.content.value.picture.bytes ?? new byte[width * height * 4];
    private Span<Color32> pixels => MemoryMarshal.Cast<byte, Color32>(bytes.AsSpan());

    /// <summary>Null when the file is no picture that we can read.</summary>
    public static Texture? Decode(byte[] file) => Backend.codec.Decode(file) is { } picture ? Adopt(picture) : null;

    public virtual Color32[] Read() => [.. pixels];

    public void Write(Color32[] pixels) => Write(0, 0, width, height, pixels);

    /// <summary>Replaces a rectangle, bottom row first.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<Color32> block)
    {
        if (x < 0 || y < 0 || x + width > this.width || y + height > this.height || block.Length != width * height)
            throw new ArgumentException(
                $"{block.Length} pixels as {width} x {height} at ({x}, {y}) don't fit {this.width} x {this.height}.");

        for (int row = 0; row < height; row++)
            block.Slice(row * width, width).CopyTo(pixels[((y + row) * this.width + x)..]);
        NoteChange(y, y + height);
    }

    /// <summary>Takes the pixels and the size of a picture.</summary>
    public void Write(Picture32 picture)
    {
        if (picture.width != width || picture.height != height)
        {
            width = picture.width;
            height = picture.height;
            m_bytes = null;
            m_late = null;
            m_handle.Free();
        }
        for (int row = 0; row < height; row++)
            Write(0, height - 1 - row, width, 1, picture.pixels.Slice(row * width, width));
    }

    public Picture32 ToPicture()
    {
        var picture = new Picture32(width, height);
        Read().CopyTo(picture.pixels);
        picture.FlipRows();
        return picture;
    }

    public byte[] Encode(ImageKind kind, int quality) => Backend.codec.Encode(ToPicture(), kind, quality);

    /// <summary>Takes the picture's own memory instead of a copy; the picture is of no use afterwards.</summary>
    internal static Texture Adopt(Picture32 picture)
    {
        picture.FlipRows();
        return new Texture(picture.width, picture.height) { m_bytes = picture.bytes };
    }

    internal virtual int Upload()
    {
        if (!m_handle.valid)
        {
            // Copies that were made before somebody wrote into the picture would show the old one.
            uint[]? copies = m_changedRows.Count == 0 ? m_late?.content.value.smallerCopies : null;
            m_handle.Create(GpuKind.Texture, Describe() with { smallerCopies = copies }, beginsEmpty ? default : bytes);
            if (!beginsEmpty)
                m_changedRows.Clear();
            beginsEmpty = false;
            m_late = null;
        }

        foreach ((int first, int end) in m_changedRows)
            Backend.gpu.Update(m_handle.id, first * width * 4, bytes.AsSpan((first * width * 4)..(end * width * 4)));
        m_changedRows.Clear();
        return m_handle.id;
    }

    protected override void OnUnused() => m_handle.Free();

    protected override void OnDestroy()
    {
        m_handle.Free();
        m_bytes = null;
        m_late = null;
    }

    private protected GpuDesc Describe() =>
        new() { width = width, height = height, pointFilter = pointFilter, repeat = repeat, mipmaps = mipmaps };

    private static Texture Plain(Color color)
    {
        var texture = new Texture(1, 1) { name = color.ToHex() };
        texture.Write([color]);
        return texture;
    }

    private void NoteChange(int first, int end)
    {
        for (int i = m_changedRows.Count - 1; i >= 0; i--)
        {
            (int otherFirst, int otherEnd) = m_changedRows[i];
            if (first > otherEnd + NEAR_ROWS || end < otherFirst - NEAR_ROWS)
                continue;
            first = Math.Min(first, otherFirst);
            end = Math.Max(end, otherEnd);
            m_changedRows.RemoveAt(i);
        }

        m_changedRows.Add((first, end));
    }

    private void Resample(ref bool setting, bool value)
    {
        if (setting != value)
            m_handle.Free();
        setting = value;
    }
}
