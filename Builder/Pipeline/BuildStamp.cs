using System.Security.Cryptography;
using System.Text;

namespace Builder;

/// <summary>Remembers what the last build saw and said, so that an unchanged tree costs no more than a look at its files' dates.</summary>
internal sealed class BuildStamp(string content, string output, string extension = ".stamp")
{
    private readonly string m_file = output.TrimEnd('/', '\\') + extension;

    // Taken before the build: a file saved meanwhile must count as changed next time.
    private readonly string m_inputs = Fingerprint(content)
        + string.Concat(
            new[] { typeof(App), typeof(Rududa), typeof(GameStart), typeof(BuildStamp) }.Select(type => type.Module.ModuleVersionId));

    private string Current => m_inputs + Fingerprint(output);

    /// <summary>The lines that the last build reported; null when something has changed since.</summary>
    public string[]? Recall() =>
        File.Exists(m_file) && File.ReadAllLines(m_file) is [var seen, .. var lines] && seen == Current ? lines : null;

    /// <returns>False where nothing more can be written, as on a full disk. Bundles may be missing there, too.</returns>
    public bool Remember(IEnumerable<string> lines)
    {
        try
        {
            SafeFile.Write(m_file, Encoding.UTF8.GetBytes(string.Join('\n', lines.Prepend(Current))));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The build could not be finished: {error.Message}");
            return false;
        }
    }

    private static string Fingerprint(string folder)
    {
        IEnumerable<string> files = Directory.Exists(folder)
            ? new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)
                .Select(file => $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}")
            : [];
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', files.Order(StringComparer.Ordinal)))));
    }
}
