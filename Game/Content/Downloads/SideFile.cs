using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Game.Content;

/// <summary>
/// What lies beside every content file: its <see cref="Crc32"/> in four bytes, then its SHA-256.
/// The first sees only the file's tail; the second catches damage before it, and a mix of two versions.
/// </summary>
public static class SideFile
{
    public const string EXTENSION = ".crc32";
    public const int CRC_BYTES = sizeof(uint);
    private const int LENGTH = CRC_BYTES + SHA256.HashSizeInBytes;

    public static byte[] Compute(string file)
    {
        byte[] sums = new byte[LENGTH];
        BinaryPrimitives.WriteUInt32LittleEndian(sums, Crc32.GetForFile(file));
        using FileStream stream = File.OpenRead(file);
        SHA256.HashData(stream, sums.AsSpan(CRC_BYTES));
        return sums;
    }

    /// <summary>What the side file holds; nothing when there is none.</summary>
    public static byte[] Read(string file) => File.Exists(file + EXTENSION) ? File.ReadAllBytes(file + EXTENSION) : [];

    public static void Write(string file, byte[] sums) => File.WriteAllBytes(file + EXTENSION, sums);

    /// <summary>The stored sums, made anew when they are missing or zero.</summary>
    public static byte[] ReadOrCreate(string file)
    {
        byte[] sums = Read(file);
        if (sums.Length < CRC_BYTES || CrcOf(sums) == 0)
            Write(file, sums = Compute(file));
        return sums;
    }

    public static uint CrcOf(ReadOnlySpan<byte> sums) => BinaryPrimitives.ReadUInt32LittleEndian(sums);

    /// <summary>Compares the SHA-256 too where both sides have one.</summary>
    public static bool Agree(ReadOnlySpan<byte> local, ReadOnlySpan<byte> remote)
    {
        int length = Math.Min(local.Length, remote.Length) >= LENGTH ? LENGTH : CRC_BYTES;
        return local[..length].SequenceEqual(remote[..length]);
    }

    /// <summary>Whether the file is not what its side file says. Without a side file nobody can tell.</summary>
    public static bool IsDamaged(string file)
    {
        try
        {
            return Read(file) is { Length: >= CRC_BYTES } stored && !Agree(Compute(file), stored);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    public static void MoveWith(string file, string destination)
    {
        // Sums of the old file must never lie beside the new one, wherever this is cut off.
        File.Delete(destination + EXTENSION);
        File.Move(file, destination, overwrite: true);
        File.Move(file + EXTENSION, destination + EXTENSION);
    }

    /// <summary>Deletes a file and its side file; false when the file wasn't there or won't go.</summary>
    public static bool DeleteWith(string file)
    {
        try
        {
            bool existed = File.Exists(file);
            File.Delete(file + EXTENSION);
            File.Delete(file);
            return existed;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
