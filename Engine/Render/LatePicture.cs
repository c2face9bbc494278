using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A picture with its smaller copies, which only those textures have that keep them.</summary>
internal sealed record DecodedPicture(Picture32 picture, uint[]? smallerCopies = null);

/// <summary>A picture of which only the size is known yet.</summary>
internal sealed record LatePicture(int width, int height, Deferred<DecodedPicture> content)
{
    private const int LONGEST_SIDE = 16384;

    /// <summary>Null for a file that doesn't tell its size.</summary>
    public static LatePicture? Begin(byte[] file, string path, bool bottomRowFirst, bool mipmaps)
    {
        (int width, int height) = SizeOfPng(file) ?? SizeOfJpeg(file) ?? default;
        return width is > 0 and <= LONGEST_SIDE && height is > 0 and <= LONGEST_SIDE
            ? new LatePicture(width, height, new Deferred<DecodedPicture>(Decode, StandIn, path))
            : null;

        DecodedPicture StandIn() => new(new Picture32(width, height));

        DecodedPicture Decode()
        {
            Picture32 picture = Backend.codec.Decode(file) ?? throw new InvalidDataException("its pixels are damaged");
            if (bottomRowFirst)
                picture.FlipRows();
            return new DecodedPicture(
                picture, mipmaps ? Mipmaps.Make(MemoryMarshal.Cast<byte, uint>(picture.bytes), width, height) : null);
        }
    }

    private static (int, int)? SizeOfPng(ReadOnlySpan<byte> file)
    {
        const int WIDTH = 16, HEIGHT = 20, END = 24;
        return file is [0x89, (byte)'P', (byte)'N', (byte)'G', ..] && file.Length >= END
            ? (BinaryPrimitives.ReadInt32BigEndian(file[WIDTH..]), BinaryPrimitives.ReadInt32BigEndian(file[HEIGHT..]))
            : null;
    }

    /// <summary>A JPEG file is a row of segments, of which the frame's tells the size; its marker depends on the way of coding.</summary>
    private static (int, int)? SizeOfJpeg(ReadOnlySpan<byte> file)
    {
        const int FIRST_SEGMENT = 2, LENGTH = 2, HEIGHT = 5, WIDTH = 7, END = 9;
        if (file is not [0xFF, 0xD8, ..])
            return null;

        ReadOnlySpan<byte> rest = file[FIRST_SEGMENT..];
        while (rest.Length >= END && rest[0] == 0xFF)
        {
            if (rest[1] is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return (BinaryPrimitives.ReadUInt16BigEndian(rest[WIDTH..]), BinaryPrimitives.ReadUInt16BigEndian(rest[HEIGHT..]));

            int next = LENGTH + BinaryPrimitives.ReadUInt16BigEndian(rest[LENGTH..]);
            rest = next < rest.Length ? rest[next..] : [];
        }

        return null;
    }
}
