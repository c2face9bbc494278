/*
 * Compresses a text as UTF-8 into GZip bytes and restores it, wholly in memory.
 */
using System.IO.Compression;
using System.Text;

namespace Game.Foundation;

/// <summary>Packs a text into GZip bytes and back.</summary>
public static class Zipper
{
    public static byte[] Zip(string text)
    {
        using var packed = new MemoryStream();
        // Disposing the GZip stream writes its last block and trailer, so this must end before
        // ToArray.
        using (var zip = new GZipStream(packed, CompressionMode.Compress))
            zip.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }

    public static string Unzip(byte[] data)
    {
        using var zip = new GZipStream(new MemoryStream(data), CompressionMode.Decompress);
        using var plain = new MemoryStream();
        CopyTo(zip, plain);
        // The buffer can exceed its contents, so Length bounds the decoding.
        return Encoding.UTF8.GetString(plain.GetBuffer(), 0, (int)plain.Length);
    }

    public static void CopyTo(Stream source, Stream destination) => source.CopyTo(destination, 4096);
}
