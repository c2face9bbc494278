namespace Game.Services;

/// <summary>The other apps of the device. A platform that has some sets both members; on a desktop there are none.</summary>
public static class InstalledApps
{
    /// <summary>Answers the version code of a package, and may fail for one that isn't there.</summary>
    public static Func<string, int>? VersionCodeOf { get; set; }

    /// <summary>Follows a link of an app's own kind, which no browser knows.</summary>
    public static Action<string>? OpenLink { get; set; }

    public static bool HasNewerThan(string package, int versionCode)
    {
        try
        {
            return VersionCodeOf?.Invoke(package) > versionCode;
        }
        catch (Exception exception)
        {
            KzLog.Info($"{package} counts as not installed: {exception.Message}");
            return false;
        }
    }
}
