using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A picture in memory as image files have it: RGBA bytes, the top row first.</summary>
public sealed class Picture32
{
    public Picture32(int width, int height) : this(width, height, new byte[width * height * 4])
    {
    }

    public Picture32(int width, int height, byte[] bytes)
    {
        if (bytes.Length != (long)width * height * 4)
            throw new ArgumentException($"{bytes.Length} bytes are no picture of {width} x {height}.", nameof(bytes));
        this.width = width;
        this.height = height;
        this.bytes = bytes;
    }

    public int width { get; }
    public int height { get; }
    public byte[] bytes { get; }
    public Span<Color32> pixels => MemoryMarshal.Cast<byte, Color32>(bytes.AsSpan());

    public ref Color32 this[int x, int y] => ref pixels[y * width + x];

    /// <summary>Turns the picture upside down: textures keep their bottom row first.</summary>
    public void FlipRows()
    {
        var spare = new Color32[width];
        for (int y = 0; y < height / 2; y++)
        {
            Span<Color32> upper = pixels.Slice(y * width, width);
            Span<Color32> lower = pixels.Slice((height - 1 - y) * width, width);
            upper.CopyTo(spare);
            lower.CopyTo(upper);
            spare.CopyTo(lower);
        }
    }
}
