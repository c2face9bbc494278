/*
 * Reads a bundle through one file handle that stays open until Dispose. Open checks the head,
 * verifies the index against its hash and fills the entry list; an entry's own bytes are read and
 * hashed only when Read asks for them. All reading ends in ReadRange, which first tests the range
 * against the length taken at opening. Each read carries its own offset, so threads share no file
 * position.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// Offset counts from the start of the file, and entries with equal content may share it.
/// </summary>
internal sealed record BundleEntry(string Path, AssetKind Kind, long Offset, int Length, byte[] Hash);

/// <summary>
/// The archive under a <see cref="Bundle"/>: magic, version, length and SHA-256 of the index, the index, then the entries' bytes.
/// What follows those is padding. Any thread may read.
/// </summary>
internal sealed class BundleFile : IDisposable
{
    public const uint MAGIC = 0x4C444E42;
    public const int VERSION = 1;
    /// <summary>
    /// Magic at 0, version at 4, index length at 8, hash from 12: 44 bytes.
    /// </summary>
    private const int HEAD = 12 + SHA256.HashSizeInBytes;

    private readonly SafeFileHandle m_handle;
    private readonly long m_length;

    private BundleFile(string file)
    {
        this.file = file;
        // The sharing lets a builder write or replace the file while it is open here.
        m_handle = File.OpenHandle(file, share: FileShare.ReadWrite | FileShare.Delete);
        m_length = RandomAccess.GetLength(m_handle);
    }

    public string file { get; }

    public List<BundleEntry> entries { get; } = [];

    /// <exception cref="ContentException">Missing or damaged.</exception>
    public static BundleFile Open(string file)
    {
        BundleFile? opened = null;
        try
        {
            opened = new BundleFile(file);
            opened.ReadIndex();
            return opened;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or FormatException)
        {
            // Null if the constructor threw; otherwise nobody else could close the handle.
            opened?.Dispose();
            string reason = error is FileNotFoundException or DirectoryNotFoundException ? "the file is missing" : error.Message;
            throw new ContentException($"The bundle \"{Path.GetFileName(file)}\" can't be opened: {reason}", error);
        }
    }

    public byte[] Read(BundleEntry entry) => ReadChecked(entry.Offset, entry.Length, entry.Hash, "its");

    public void Dispose() => m_handle.Dispose();

    private void ReadIndex()
    {
        byte[] head = ReadRange(0, HEAD);
        if (BinaryPrimitives.ReadUInt32LittleEndian(head) != MAGIC)
            throw new InvalidDataException("it is no bundle");
        if (BinaryPrimitives.ReadInt32LittleEndian(head.AsSpan(4)) is not VERSION and var version)
            throw new InvalidDataException($"it has version {version}, not {VERSION}");

        byte[] index = ReadChecked(HEAD, BinaryPrimitives.ReadInt32LittleEndian(head.AsSpan(8)), head.AsSpan(12), "the index's");
        using var reader = new BinaryReader(new MemoryStream(index));
        while (reader.BaseStream.Position < index.Length)
        {
            // Arguments are read left to right, in the order BundleWriter writes them. Stored
            // offsets count from the end of the index: with 100 bytes of index, 0 becomes 144.
            var entry = new BundleEntry(reader.ReadString(), (AssetKind)reader.ReadByte(), HEAD + index.Length + reader.ReadInt64(),
                reader.ReadInt32(),
                reader.ReadBytes(SHA256.HashSizeInBytes));
            if (!Holds(entry.Offset, entry.Length))
                throw new InvalidDataException($"it ends before \"{entry.Path}\" does");
            entries.Add(entry);
        }
    }

    /// <summary>
    /// Subtracting avoids the overflow that offset + length could have. An empty entry may sit
    /// right at the end.
    /// </summary>
    private bool Holds(long offset, int length) => offset >= 0 && length >= 0 && offset <= m_length - length;

    private byte[] ReadChecked(long offset, int length, ReadOnlySpan<byte> hash, string whose)
    {
        byte[] bytes = ReadRange(offset, length);
        return hash.SequenceEqual(SHA256.HashData(bytes)) ? bytes : throw new InvalidDataException($"{whose} checksum is wrong");
    }

    private byte[] ReadRange(long offset, int length)
    {
        if (!Holds(offset, length))
            throw new InvalidDataException("it is too short");
        byte[] bytes = new byte[length];
        // One read may give fewer bytes than asked; 0 means the file has ended, perhaps because it
        // shrank since opening.
        for (int filled = 0, got; filled < length; filled += got)
        {
            if ((got = RandomAccess.Read(m_handle, bytes.AsSpan(filled), offset + filled)) == 0)
                throw new InvalidDataException("it is too short");
        }

        return bytes;
    }
}
