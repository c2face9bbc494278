using System.Buffers.Binary;
using Microsoft.Win32.SafeHandles;
using static Game.Content.RemoteFileBase;

namespace Game.Content;

/// <summary>
/// A download that isn't finished. The file has its full size from the start, so a full disk shows at once;
/// its last eight bytes say how far it got, until the last range overwrites them.
/// </summary>
internal sealed class PartialFile(SafeFileHandle handle, int size) : IDisposable
{
    private const int RECORD_BYTES = 8;

    /// <summary>How many bytes of an earlier run can be kept.</summary>
    public static int ReadCurrentState(string path, int size)
    {
        if (!File.Exists(path))
            return 0;

        using SafeFileHandle file = File.OpenHandle(path);
        if (RandomAccess.GetLength(file) is var length && length != size)
        {
            KzLog.Warning($"File '{path}' has invalid size {length}. Remote size {size}. Start downloading ...");
            return 0;
        }

        Span<byte> record = stackalloc byte[RECORD_BYTES];
        RandomAccess.Read(file, record, size - RECORD_BYTES);
        int count = BinaryPrimitives.ReadInt32LittleEndian(record[sizeof(int)..]);
        return BinaryPrimitives.ReadInt32LittleEndian(record) == MagicNumber && count >= 0 && count <= size - RECORD_BYTES ? count : 0;
    }

    public static PartialFile Continue(string path, int size) => new(File.OpenHandle(path, FileMode.Open, FileAccess.Write), size);

    public static PartialFile Create(string path, int size)
    {
        string folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        if (!Directory.Exists(folder))
        {
            KzLog.Info($"Create directory: {folder}");
            Directory.CreateDirectory(folder);
        }

        File.OpenHandle(path, FileMode.Create, FileAccess.Write).Dispose();
        KzLog.Info($"Create new file '{path}'");
        SafeFileHandle? file = null;
        try
        {
            // The file could be made, so what fails from here on is the room for it. Its length alone would reserve none.
            file = File.OpenHandle(path, FileMode.Create, FileAccess.Write, preallocationSize: size);
            RandomAccess.SetLength(file, size);
            return new PartialFile(file, size);
        }
        catch (IOException error)
        {
            file?.Dispose();
            throw new TransferException(Error.NotEnoughSpace, error.GetType().Name);
        }
    }

    public void WriteCurrentState(int downloaded)
    {
        // A server may send less than it was asked for, and then the content can reach into the record's place.
        if (downloaded > size - RECORD_BYTES)
            return;

        Span<byte> record = stackalloc byte[RECORD_BYTES];
        BinaryPrimitives.WriteInt32LittleEndian(record, MagicNumber);
        BinaryPrimitives.WriteInt32LittleEndian(record[sizeof(int)..], downloaded);
        Write(record, size - RECORD_BYTES);
    }

    /// <summary>A write that fails twice is taken for a full disk.</summary>
    public void Write(ReadOnlySpan<byte> bytes, int offset, bool again = false)
    {
        try
        {
            RandomAccess.Write(handle, bytes, offset);
        }
        catch (IOException error)
        {
            if (again)
                throw new TransferException(Error.NotEnoughSpace, error.GetType().Name);
            Write(bytes, offset, again: true);
        }
    }

    public void Dispose() => handle.Dispose();
}
