using System.Text;

namespace Game.Core;

/// <summary>Small records of this device, each stored whole: in a file of the profile, or among the preferences.</summary>
public static class LocalData
{
    public const string AuthDataFile = "uad";
    public const string MusicStateDataFile = "music";
    public const string TAnalyticsDataFile = "tanal";
    public const string SettingsDataFile = "settings";

    // Files that would not open. What they hold may be sound, so the defaults that stood in must not be saved over it.
    private static readonly HashSet<string> s_unread = [];

    /// <summary>Null deletes the file.</summary>
    public static void Save<T>(T? data, string fileName) where T : class
    {
        string path = PathOf(fileName);
        if (s_unread.Contains(path) && File.Exists(path))
            File.Move(path, path + ".old", overwrite: true);
        s_unread.Remove(path);

        if (data == null)
            File.Delete(path);
        else
            SafeFile.Write(path, Rududa.Serialize(data));
    }

    /// <summary>Null when the file is missing, unreadable or damaged; a damaged one is deleted.</summary>
    public static T? Load<T>(string fileName) where T : class
    {
        string path = PathOf(fileName);
        try
        {
            if (!File.Exists(path))
                return null;

            T? data = Decode<T>(File.ReadAllBytes(path), path);
            if (data == null)
                File.Delete(path);
            s_unread.Remove(path);
            return data;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KzLog.Error($"Cannot read {path}: {error.Message}");
            s_unread.Add(path);
            return null;
        }
    }

    public static string GetPrefsKey(string? prefix, string fileName) =>
        string.IsNullOrEmpty(prefix) ? $"LocalData-{fileName}" : $"LocalData-{prefix}-{fileName}";

    /// <summary>Stores one character for each byte; null deletes the entry.</summary>
    public static void SaveToPrefs<T>(T? data, string? prefix, string fileName) where T : class
    {
        if (data == null)
            Prefs.Delete(GetPrefsKey(prefix, fileName));
        else
            Prefs.Set(GetPrefsKey(prefix, fileName), Encoding.Latin1.GetString(Rududa.Serialize(data)));
        Prefs.Save();
    }

    public static T? LoadFromPrefs<T>(string? prefix, string fileName) where T : class
    {
        string key = GetPrefsKey(prefix, fileName);
        return Decode<T>([.. Prefs.Get(key, "").Select(letter => (byte)letter)], key);
    }

    private static string PathOf(string fileName) => Path.Combine(GameCore.PersistentDataPath, fileName);

    private static T? Decode<T>(byte[] bytes, string source) where T : class
    {
        try
        {
            return Rududa.Deserialize<T>(bytes);
        }
        catch (Exception error)
        {
            KzLog.Error($"{source} is damaged: {error.Message}");
            return null;
        }
    }
}
