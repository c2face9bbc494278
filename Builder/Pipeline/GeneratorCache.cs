using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Builder;

/// <summary>
/// Keeps what a generator made from a recipe, in the user's cache folder, where all working copies find it.
/// The key is the recipe and the generator's source text, which a change elsewhere in the program leaves alone.
/// An entry is written whole or not at all, so two builds that make the same one need no lock.
/// </summary>
public sealed class GeneratorCache
{
    private static readonly ConcurrentDictionary<string, GeneratorCache> s_caches = new();

    private readonly string m_folder;
    private readonly byte[] m_codeHash;
    private readonly bool m_writes;

    internal GeneratorCache(string folder, IReadOnlyList<FileInfo> code, DateTime compiled)
    {
        m_folder = folder;
        m_codeHash = SHA256.HashData([.. code.SelectMany(file => SHA256.HashData(File.ReadAllBytes(file.FullName)))]);

        // Code that was edited after it was compiled must not file its old results under its new text.
        m_writes = code.Count > 0 && code.All(file => file.LastWriteTimeUtc <= compiled);
    }

    public byte[] Get(string recipe, Func<byte[]> make) => Get(Encoding.UTF8.GetBytes(recipe), make);

    /// <param name="recipe">Everything besides the code that the result depends on.</param>
    public byte[] Get(ReadOnlySpan<byte> recipe, Func<byte[]> make)
    {
        string file = Path.Combine(m_folder, Convert.ToHexStringLower(HMACSHA256.HashData(m_codeHash, recipe)));
        if (File.Exists(file))
            return File.ReadAllBytes(file);

        byte[] result = make();
        if (m_writes)
            Store(file, result);
        return result;
    }

    /// <summary>For a recipe that gives several files, by name.</summary>
    public Dictionary<string, byte[]> GetFiles(string recipe, Func<IReadOnlyDictionary<string, byte[]>> make)
    {
        using var reader = new BinaryReader(new MemoryStream(Get("files\n" + recipe, () => Join(make()))));
        Dictionary<string, byte[]> files = [];
        while (reader.BaseStream.Position < reader.BaseStream.Length)
            files[reader.ReadString()] = reader.ReadBytes(reader.ReadInt32());
        return files;
    }

    private static string Folder => Path.Combine(App.userCachePath, "emberwake-builder");

    internal static void Sweep() => SafeFile.Sweep(Folder);

    internal static GeneratorCache For(string[] sources) => s_caches.GetOrAdd(string.Join('|', sources), _ => new GeneratorCache(
        Folder,
        [.. sources.SelectMany(source => CodeAt(Path.Combine(App.projectPath ?? "", source)))],
        Directory.EnumerateFiles(App.dataPath, "*.dll").Max(File.GetLastWriteTimeUtc)));

    private static IEnumerable<FileInfo> CodeAt(string path) => Directory.Exists(path)
        ? new DirectoryInfo(path).EnumerateFiles("*.cs", SearchOption.AllDirectories).OrderBy(file => file.FullName, StringComparer.Ordinal)
        : File.Exists(path) ? [new FileInfo(path)] : [];

    private static byte[] Join(IReadOnlyDictionary<string, byte[]> files)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        foreach ((string name, byte[] bytes) in files)
        {
            writer.Write(name);
            writer.Write(bytes.Length);
            writer.Write(bytes);
        }
        return stream.ToArray();
    }

    private void Store(string file, byte[] result)
    {
        try
        {
            SafeFile.Folder(m_folder);
            SafeFile.Write(file, result);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Without a cache the build is slower, and no less right.
        }
    }
}
