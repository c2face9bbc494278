using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.AspNetCore.Server.Kestrel.Core;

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

    /// <summary>Hears one line for each request.</summary>
    public Action<string>? Log { get; init; }

    public static ContentFiles OfThisBuild(Action<string>? log = null) =>
        new(ContentLayout.PublishedFolder, App.bundlePath, VersionNumber.ClientVersion) { Log = log };

    /// <summary>The downloader sends absolute addresses with a host header that has no port, which Kestrel would refuse.</summary>
    public static void Configure(KestrelServerOptions options) => options.AllowHostHeaderOverride = true;

    public void Map(IEndpointRouteBuilder routes)
    {
        string[] methods = [HttpMethods.Get, HttpMethods.Head];
        routes.MapMethods(ROOT + "/{platform}/{version:int}/{name}", methods, context => Serve(context, isPatch: false));
        routes.MapMethods(ROOT + "/{platform}/{version:int}/patch/{name}", methods, context => Serve(context, isPatch: true));
    }

    private async Task Serve(HttpContext context, bool isPatch)
    {
        RouteValueDictionary address = context.Request.RouteValues;
        string? file = Find((string)address["platform"]!, int.Parse((string)address["version"]!), isPatch, (string)address["name"]!);

        // Opened once: a file that is replaced meanwhile must not give the length of one version and the bytes of another.
        IResult reply = file is null
            ? Results.NotFound()
            : Results.Stream(File.Open(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete), enableRangeProcessing: true);
        await reply.ExecuteAsync(context);
        Log?.Invoke($"{context.Response.StatusCode} {context.Request.Method} {context.Request.Path} {context.Request.Headers.Range}".TrimEnd());
    }

    private string? Find(string platform, int version, bool isPatch, string name)
    {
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
