namespace Engine;

public static partial class App
{
    // Where a run that must not touch the player's own data keeps its files.
    private static string? s_scratch;
    private static bool s_usesScratch;

    // Open until the process ends, however it ends.
    private static FileStream? s_profileLock;

    /// <summary>The folder of the program.</summary>
    public static string dataPath => AppContext.BaseDirectory;

    /// <summary>The working copy that this program was built in, if it still stands there.</summary>
    public static string? projectPath { get; } = FindProject();

    /// <summary>Tests put a folder of their own in its place.</summary>
    public static string bundlePath { get; internal set; } =
        projectPath is null ? Path.Combine(dataPath, "bundles") : Path.Combine(projectPath, "artifacts", "bundles");

    /// <summary>The profile's own folder: saves, settings, logs.</summary>
    public static string savePath => SafeFile.Folder(Path.Combine(SafeFile.Folder(Home("data", UserDataFolder())), profile));

    /// <summary>The profile's folder for what can be fetched again.</summary>
    public static string cachePath => SafeFile.Folder(Path.Combine(SafeFile.Folder(Home("cache", UserCacheFolder())), profile));

    /// <summary>The user's own cache folder, for tools whose results belong to no profile.</summary>
    public static string userCachePath => UserCacheFolder();

    /// <summary>
    /// The profile's folder while another game plays it; null in every other run. This one can only say so to the player, and has a scratch
    /// profile.
    /// </summary>
    public static string? takenPath { get; private set; }

    /// <summary>The name of the folders of all profiles. The client sets it before <see cref="Run"/>.</summary>
    public static string product { get; set; } = "game";

    /// <summary>This run has the player's own folder, which no command may fill with what was made up.</summary>
    public static bool isOwnProfile => !s_usesScratch && !Switches.Has("profile") && !Switches.Has("home");

    private static string profile => Switches.Value("profile") is not { } name ? "default"
        : name.Length > 0 && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_') ? name
        : throw new FormatException($"--profile takes letters, digits, '-' and '_', not \"{name}\"");

    /// <summary>False while another game runs on this profile: each would save over what the other has won.</summary>
    private static bool ClaimProfile()
    {
        if (s_usesScratch && !Switches.Has("home"))
            return true;

        try
        {
            s_profileLock ??= SafeFile.Open(Path.Combine(savePath, "lock"), FileMode.OpenOrCreate, FileShare.None);
            SafeFile.Sweep(savePath);
            SafeFile.Sweep(cachePath);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, nothing can be written over.
            return !SafeFile.IsTaken(error);
        }
    }

    private static string Home(string kind, string userFolder) =>
        Switches.Value("home") is { } home && takenPath is null ? Path.Combine(home, kind)
        : s_usesScratch ? Path.Combine(s_scratch ??= Directory.CreateTempSubdirectory(product + "-").FullName, kind)
        : Path.Combine(userFolder, product);

    private static string UserDataFolder() =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    private static string UserCacheFolder()
    {
        string user = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return OperatingSystem.IsWindows() ? Path.Combine(UserDataFolder(), "Cache")
            : OperatingSystem.IsMacOS() ? Path.Combine(user, "Library", "Caches")
            : Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set ? set
            : Path.Combine(user, ".cache");
    }

    private static string? FindProject()
    {
        for (DirectoryInfo? folder = new(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (folder.Name == "artifacts")
                return folder.Parent?.FullName;
        }

        return null;
    }

    private static void DropScratch()
    {
        if (s_scratch is null)
            return;

        try
        {
            Log.Raise(droppingScratch);
            Directory.Delete(s_scratch, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Something still holds a file there; the system clears the folder in time.
        }

        s_scratch = null;
    }
}
