namespace Game.Content;

/// <summary>Opens web addresses, many of which come from the server.</summary>
public static class ApplicationEx
{
    public static bool isVersionBuilding { get; set; }

    /// <summary>The engine opens absolute http and https addresses only, and never through a shell.</summary>
    public static void OpenURL(string? url) => App.OpenUrl(url ?? "");
}
