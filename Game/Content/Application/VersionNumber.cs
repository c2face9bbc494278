using System.Globalization;

namespace Game.Content;

/// <summary>Which build this is and which environment it belongs to, from three small built-in texts.</summary>
public static class VersionNumber
{
    private const int SERVER_LETTER_INDEX = 10;

    // Read at first use and not with the class, which the builder touches before the built-in resources exist.
    private static readonly Lazy<Build> s_build = new(() => Parse(Read("bundleversion"), Read("additionalversion"), Read("buildtarget")));

    public enum AppSignType { Local = 0, Dev = 1, Stable = 2, Approve = 3, Prod = 4 }

    public static int ClientVersion => s_build.Value.Client;

    /// <summary>The build number of the protocol, which a client that was only mended shares with an older one.</summary>
    public static int ServerVersion => s_build.Value.Server;

    public static bool Complex => ClientVersion != ServerVersion;
    public static string VersonPrefix => s_build.Value.Prefix;
    public static AppSignType AppSign => s_build.Value.Sign;
    public static string ClientVersionString => $"{VersonPrefix}.{ClientVersion}";
    public static string ServerVersionString => $"{VersonPrefix}.{ServerVersion}";
    public static string DebugVersionString => Complex ? $"{ServerVersionString}_{ClientVersion}" : ServerVersionString;

    /// <summary>What players see and tell support: client, protocol with a letter of the server's address, and content.</summary>
    public static string AppVersionString => $"{ClientVersionString}/{ServerVersion}{ServerLetter(ServerAddress)}/{GetGameDataVersion()}";

    private static string ServerAddress => RemoteWebServerConfig.BaseUrl;

    public static string GetGameDataVersion() => GameConfig.Current.bundleVersion.ToString(CultureInfo.InvariantCulture);
    public static string GetRateUsUrl() => "";
    public static string GetUpdateUrl() => AppSign is AppSignType.Local or AppSignType.Dev ? NetConfig.Instance.UpdatePage : "";

    internal static char ServerLetter(string? address) =>
        address?.Length > SERVER_LETTER_INDEX ? char.ToUpperInvariant(address[SERVER_LETTER_INDEX]) : 'Z';

    /// <summary>Each text may be missing. Without a readable version the build is 1.2.3.4, which means "unknown" everywhere.</summary>
    public static Build Parse(string? version, string? additionalVersion, string? target)
    {
        var unknown = new Build("1.2.3", 4, 4, ParseTarget(target?.Trim()));
        if (version?.Trim() is not { } text)
            return unknown;

        int dot = text.LastIndexOf('.');
        if (dot < 0 || !int.TryParse(text.AsSpan(dot + 1), CultureInfo.InvariantCulture, out int server))
        {
            KzLog.Error($"version parse failed. Exception '{text}' does not end in a build number");
            return unknown;
        }

        int client = server;
        if (additionalVersion is not null && !int.TryParse(additionalVersion, CultureInfo.InvariantCulture, out client))
        {
            KzLog.Error($"additional version parse failed failed. Exception '{additionalVersion.Trim()}' is no build number");
            client = server;
        }
        return unknown with { Prefix = text[..dot], Client = client, Server = server };
    }

    private static string? Read(string resource) => Assets.BuiltIn<TextAsset>(resource)?.text;

    private static AppSignType ParseTarget(string? target)
    {
        int index = Array.IndexOf(["local", "work_version", "stable", "approve", "prod"], target);
        if (index < 0 && target is not null)
            KzLog.Error("Unknown build target: " + target);
        return index < 0 ? AppSignType.Dev : (AppSignType)index;
    }

    /// <summary>What the three texts say.</summary>
    public sealed record Build(string Prefix, int Client, int Server, AppSignType Sign);
}
