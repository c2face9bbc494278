/*
 * Shrinks a texture step by step and packs the copies into one array, largest first, without the
 * full-sized picture. Make first adds up the room, then has Halve compute each copy from the one
 * before. Whoever reads the array must step through the sizes with the same Half, since no sizes
 * are stored.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The smaller copies of a texture, made by the processor.</summary>
internal static class Mipmaps
{
    private const uint EVEN_BYTES = 0x00FF00FF, HALF_STEPS = 0x00020002;

    /// <summary>
    /// 5 becomes 2, and 1 stays 1, so a narrow picture goes on shrinking along its other side.
    /// </summary>
    public static int Half(int side) => Math.Max(1, side / 2);

    /// <summary>One after the other, down to a single pixel.</summary>
    public static uint[] Make(ReadOnlySpan<uint> pixels, int width, int height)
    {
        // A picture of 8 x 2 needs 4 + 2 + 1 = 7 pixels; one of 1 x 1 gives an empty array.
        int room = 0;
        for (int across = width, down = height; across > 1 || down > 1;)
        {
            across = Half(across);
            down = Half(down);
            room += across * down;
        }

        uint[] copies = GC.AllocateUninitializedArray<uint>(room);
        for (int start = 0; start < room;)
        {
            Span<uint> copy = copies.AsSpan(start, Half(width) * Half(height));
            Halve(pixels, width, height, copy);
            pixels = copy;
            width = Half(width);
            height = Half(height);
            start += copy.Length;
        }
        return copies;
    }

    /// <summary>Each pixel becomes the mean of the four nearest to its middle.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Halve(ReadOnlySpan<uint> pixels, int width, int height, Span<uint> into)
    {
        int halfWidth = Half(width), halfHeight = Half(height);
        for (int y = 0; y < halfHeight; y++)
        {
            // Of 5 rows, the two results read rows 0 and 1, then 3 and 4. With a single row, the
            // limit below reads it twice.
            int row = First(y, height);
            ReadOnlySpan<uint> low = pixels.Slice(row * width, width);
            ReadOnlySpan<uint> high = pixels.Slice(Math.Min(row + 1, height - 1) * width, width);
            for (int x = 0; x < halfWidth; x++)
            {
                int left = First(x, width), right = Math.Min(left + 1, width - 1);
                uint a = low[left], b = low[right], c = high[left], d = high[right];
                into[y * halfWidth + x] = MeanOfEven(a, b, c, d) | MeanOfEven(a >> 8, b >> 8, c >> 8, d >> 8) << 8;
            }
        }
    }

    /// <summary>An odd side loses its middle pixel, which shifts the picture least.</summary>
    private static int First(int index, int side) => index * 2 + (index * 4 >= side - 1 && side > 1 ? side & 1 : 0);

    /// <summary>
    /// Averages two bytes at once, each with 16 bits of room: 4 * 255 + 2 = 1022 can't spill into
    /// its neighbour. The added 2 rounds: 1, 2, 2, 2 gives 9 / 4, so 2.
    /// </summary>
    private static uint MeanOfEven(uint a, uint b, uint c, uint d) =>
        (a & EVEN_BYTES) + (b & EVEN_BYTES) + (c & EVEN_BYTES) + (d & EVEN_BYTES) + HALF_STEPS >> 2 & EVEN_BYTES;
}
