using System.Diagnostics;

namespace Engine;

/// <summary>Files and folders that hold a player's data.</summary>
public static class SafeFile
{
    private const int TAKEN_ON_LINUX = 11, TAKEN_ON_MACOS = 35, TAKEN_ON_WINDOWS = unchecked((int)0x80070020);
    private const int ROOM = 8 << 20;
    private const UnixFileMode OWNER_ONLY = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>Writes beside the file, flushes and renames: a killed process leaves the old content or the new, never a part.</summary>
    /// <param name="keepOldAs">Where the old content goes first; after a kill, that may be the only place to find it.</param>
    /// <param name="forEverybody">Other users of the machine may read it, as far as they may read new files at all.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, string? keepOldAs = null, bool forEverybody = false)
    {
        string temporary = TemporaryFor(path);
        using (FileStream file = forEverybody ? File.Create(temporary) : Open(temporary, FileMode.Create, FileShare.Read))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }

        if (keepOldAs != null && File.Exists(path))
            File.Move(path, keepOldAs, overwrite: true);
        File.Move(temporary, path, overwrite: true);
    }

    /// <summary>Removes what killed processes have left half-written in a folder and below it.</summary>
    public static void Sweep(string folder)
    {
        foreach (string file in Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.tmp", SearchOption.AllDirectories) : [])
        {
            if (file.Split('.') is not [.., var process, _, _] || !int.TryParse(process, out int id) || IsRunning(id))
                continue;

            try
            {
                File.Delete(file);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // It only takes up room.
            }
        }
    }

    /// <summary>
    /// Whether a folder takes some megabytes more, as a start needs them. It doesn't where the disk is full or write-protected, and what
    /// fails there seldom says so plainly.
    /// </summary>
    public static bool HasRoom(string folder)
    {
        // Claimed and not written, since every start of the server waits for the answer. Where that isn't possible, the byte tells.
        var claim = new FileStreamOptions
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            BufferSize = 0,
            Options = FileOptions.DeleteOnClose,
            PreallocationSize = ROOM,
        };
        try
        {
            using var probe = new FileStream(TemporaryFor(Path.Combine(folder, "probe")), claim);
            probe.WriteByte(0);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Opens a file for writing, without a buffer. One that it makes can be read by its owner only.</summary>
    public static FileStream Open(string path, FileMode mode, FileShare share)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write, Share = share, BufferSize = 0 };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = OWNER_ONLY;
        return new FileStream(path, options);
    }

    /// <summary>Whether a file could not be opened because another process keeps it to itself.</summary>
    public static bool IsTaken(Exception error) => error.HResult is TAKEN_ON_LINUX or TAKEN_ON_MACOS or TAKEN_ON_WINDOWS;

    /// <summary>A name that <see cref="Sweep"/> knows.</summary>
    private static string TemporaryFor(string path) => $"{path}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}.tmp";

    private static bool IsRunning(int id)
    {
        try
        {
            using var process = Process.GetProcessById(id);
            return true;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }

    /// <summary>Makes sure of a folder that only its owner can enter.</summary>
    public static string Folder(string path)
    {
        try
        {
            _ = OperatingSystem.IsWindows() ? Directory.CreateDirectory(path)
                : Directory.CreateDirectory(path, OWNER_ONLY | UnixFileMode.UserExecute);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Whoever writes there will fail and say so; merely asking for the path must not end the game.
        }

        return Path.GetFullPath(path);
    }
}
