using System.Buffers.Binary;

namespace Engine;

/// <summary>A picture of which only the size is known yet.</summary>
internal sealed record LatePicture(int width, int height, Deferred<Picture32> content)
{
    private const int SIZE_OFFSET = 16, LONGEST_SIDE = 16384;

    /// <summary>Null for all but a PNG file, which tells its size at the front.</summary>
    public static LatePicture? Begin(byte[] file, string path, bool bottomRowFirst)
    {
        if (file is not [0x89, (byte)'P', (byte)'N', (byte)'G', ..] || file.Length < SIZE_OFFSET + 2 * sizeof(int))
            return null;

        int width = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(SIZE_OFFSET));
        int height = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(SIZE_OFFSET + sizeof(int)));
        return width is > 0 and <= LONGEST_SIDE && height is > 0 and <= LONGEST_SIDE
            ? new LatePicture(width, height, new Deferred<Picture32>(Decode, () => new Picture32(width, height), path))
            : null;

        Picture32 Decode()
        {
            Picture32 picture = Backend.codec.Decode(file) ?? throw new InvalidDataException("its pixels are damaged");
            if (bottomRowFirst)
                picture.FlipRows();
            return picture;
        }
    }
}
