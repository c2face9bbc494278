using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>
/// Serves bundles and their side files, whole or in ranges. An address only ever selects a row of the bundle table and a version
/// number, so no part of it reaches the file system.
/// </summary>
/// <param name="published">What <c>publish</c> has written.</param>
/// <param name="built">The bundles of the last build, which stand for the client's own version until that is published.</param>
public sealed class ContentFiles(string published, string built, int builtVersion)
{
    public const string ROOT = "/assetbundles";

    /// <summary>
    /// Each download keeps a file open beside its connection. Some systems allow a process a thousand, and end one that needs more, so the
    /// others wait. Nobody can take all of them from one address.
    /// </summary>
    public const int MOST_AT_ONCE = 200, MOST_OF_ADDRESS = 50;

    private readonly Turns m_turns = new(MOST_AT_ONCE);
    private readonly ConcurrentDictionary<IPAddress, Turns> m_turnsOfAddress = new();

    /// <summary>Hears one line for each request.</summary>
    public Action<string>? Log { get; init; }

    public static ContentFiles OfThisBuild(Action<string>? log = null) =>
        new(ContentLayout.PublishedFolder, App.bundlePath, VersionNumber.ClientVersion) { Log = log };

    public async Task Serve(HttpContext context)
    {
        IPAddress from = context.Connection.RemoteIpAddress!;
        using Turns.Turn own = await m_turnsOfAddress.GetOrAdd(from, _ => new Turns(MOST_OF_ADDRESS)).Take(context.RequestAborted);
        using Turns.Turn turn = await m_turns.Take(context.RequestAborted);
        string? file = context.Request.Method is "GET" or "HEAD" ? Find(context.Request.Path) : null;

        // Opened once: a file that is replaced meanwhile must not give the length of one version and the bytes of another.
        IResult reply = file is null
            ? Results.NotFound()
            : Results.Stream(File.Open(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete),
                enableRangeProcessing: true);
        await reply.ExecuteAsync(context);
        Log?.Invoke(
            $"{context.Response.StatusCode} {context.Request.Method} {context.Request.Path} {context.Request.Headers.Range}".TrimEnd());
    }

    private string? Find(PathString path) => !path.StartsWithSegments(ROOT, out PathString below) ? null : below.Value?.Split('/') switch
    {
        ["", var platform, var version, var name] => Find(platform, version, isPatch: false, name),
        ["", var platform, var version, "patch", var name] => Find(platform, version, isPatch: true, name),
        _ => null,
    };

    private string? Find(string platform, string versionText, bool isPatch, string name)
    {
        if (!int.TryParse(versionText, NumberStyles.None, CultureInfo.InvariantCulture, out int version))
            return null;

        string side = name.EndsWith(SideFile.EXTENSION, StringComparison.Ordinal) ? SideFile.EXTENSION : "";
        BundleManager.BundleData? bundle = BundleManager.GetBundleDataByName(name[..^side.Length]);
        if (platform != ContentLayout.Platform || bundle is null || bundle.Patchable != isPatch)
            return null;

        string file = Path.Combine(published, ContentLayout.PathOf(bundle, version));
        if (!File.Exists(file) && version == builtVersion)
            file = Path.Combine(built, bundle.Name);
        return File.Exists(file + side) ? file + side : null;
    }
}
