/*
 * Searches the font folders once, when wide is first read, and keeps the answer even if it is
 * null. Search lists the large font files in order of preference, and TryRead loads them one by
 * one until a face has every probe character.
 */
namespace Engine;

/// <summary>Finds an installed font for the scripts that our own faces lack: Chinese and Japanese.</summary>
internal static class SystemFonts
{
    // Thousands of ideographs never fit into less, which spares reading hundreds of files.
    private const long SMALLEST_FILE = 3_000_000;
    /// <summary>
    /// Each of these fits into one char, so TryRead can test them char by char.
    /// </summary>
    private const string PROBE = "中国战あ";

    private static readonly Lazy<FontFace?> s_wide = new(Search);

    public static FontFace? wide => s_wide.Value;

    private static FontFace? Search()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string[] folders =
        [
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts), "/usr/share/fonts", "/usr/local/share/fonts",
            Path.Combine(home, ".local/share/fonts"), "/System/Library/Fonts", "/Library/Fonts",
        ];
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true };
        // False sorts before true, so names with Serif or Bold come last. All files are listed and
        // sorted first, but Select is lazy: reading stops at the first face that fits.
        FontFace? found = folders.Where(Directory.Exists)
            .SelectMany(folder => new DirectoryInfo(folder).EnumerateFiles("*", everywhere))
            .Where(file => file.Extension.ToLowerInvariant() is ".ttf" or ".ttc" or ".otf" && file.Length >= SMALLEST_FILE)
            .OrderBy(file => file.Name.Contains("Serif") || file.Name.Contains("Bold"))
            .ThenBy(file => file.Name, StringComparer.Ordinal)
            .Select(TryRead)
            .FirstOrDefault(face => face is not null);
        if (found is null)
            Log.Write(LogKind.Warning, "No installed font has Chinese and Japanese; their characters show as boxes.");
        return found;
    }

    private static FontFace? TryRead(FileInfo file)
    {
        try
        {
            var face = new FontFace(File.ReadAllBytes(file.FullName)) { name = file.Name };
            return PROBE.All(character => face.Has(character)) ? face : null;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            // A file that can't be read or parsed only drops out; the search goes on with the
            // next.
            return null;
        }
    }
}
