using System.Security.Cryptography;
using System.Text;

namespace Builder;

/// <summary>
/// The copy of client and server that <c>./play</c> starts. A build could not replace the files of a running game on every system, and on
/// the others it would give that game new code half-way.
/// Each build has a folder of its own, and the next build deletes the note that names it.
/// </summary>
internal sealed class GameCopy(string artifacts, string configuration)
{
    private const string CURRENT = "current";

    /// <summary>A game that was started from an older one may still want to load from it.</summary>
    private const int OLDER_ONES_KEPT = 2;

    private static readonly string[] s_programs = ["Client", "Server"];

    private readonly string m_folder = Path.Combine(artifacts, "game");

    /// <summary>Does nothing when the last build has its copy.</summary>
    /// <param name="compiler">Null where there is none.</param>
    public void Make(Precompiler? compiler)
    {
        string name = NameOfBuild(compiler), copy = Path.Combine(m_folder, name);
        if (!Directory.Exists(copy))
        {
            string unfinished = $"{copy}.{Environment.ProcessId}.tmp";
            foreach (string file in Files())
            {
                string target = Path.Combine(unfinished, Path.GetRelativePath(Path.Combine(artifacts, "bin"), file));
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Copy(file, target);
            }

            compiler?.Apply(s_programs.Select(program => Path.Combine(unfinished, program, configuration)));

            // Another start may have been faster, and a build may have come between.
            if (Directory.Exists(copy) || NameOfBuild(compiler) != name)
                Directory.Delete(unfinished, recursive: true);
            else
                Directory.Move(unfinished, copy);
        }

        if (NameOfBuild(compiler) == name)
            File.WriteAllText(Path.Combine(m_folder, CURRENT), name);
        DeleteOlder(than: copy);
    }

    private IEnumerable<string> Files() => s_programs.SelectMany(program =>
        Directory.EnumerateFiles(Path.Combine(artifacts, "bin", program, configuration), "*", SearchOption.AllDirectories));

    private string NameOfBuild(Precompiler? compiler)
    {
        IEnumerable<string> files = Files().Order(StringComparer.Ordinal)
            .Select(file => new FileInfo(file)).Select(file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc.Ticks}");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', files) + (compiler != null))).AsSpan(0, 8));
    }

    private void DeleteOlder(string than)
    {
        foreach (DirectoryInfo old in new DirectoryInfo(m_folder).GetDirectories().Where(folder => folder.FullName != than)
            .OrderByDescending(folder => folder.CreationTimeUtc).Skip(OLDER_ONES_KEPT))
        {
            try
            {
                old.Delete(recursive: true);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // A game that was started from it still runs.
            }
        }
    }
}
