using System.Security.Cryptography;
using SkiaSharp;

namespace Builder;

/// <summary>Bakes each folder of <c>ui/atlases</c> into an atlas, and the drawings and WebP pictures of <c>ui/textures</c> into textures.</summary>
public sealed class AtlasStep : IBuildStep
{
    /// <summary>Drawings are baked at twice their size: sharp on a 4K display, and the next smaller copy is exact at 1920 × 1080.</summary>
    private const float DRAWING_SCALE = 2;

    /// <summary>These alternate in every window, so they share a page and with it their draw calls.</summary>
    private static readonly string[] s_shared = ["kit", "icons"];

    // Other steps emit pictures into atlases, some of them from the tables.
    public BuildStage Stage => BuildStage.Last;

    public void Run(ContentBuild build)
    {
        foreach (var page in build.Take(Atlas.FOLDER).GroupBy(file => s_shared.Contains(AtlasOf(file)) ? s_shared[0] : AtlasOf(file)))
            Emit(build, page.Key, [.. page]);

        foreach (SourceFile file in build.Take("ui/textures", ".svg").Concat(build.Take("ui/textures", ".webp")))
        {
            if (Guard(build, file, () => build.Cache().Get(file.Bytes, () => ToPng(file))) is { } png)
                build.Emit(Path.ChangeExtension(file.Path, ".png"), png, file);
        }
    }

    private static string AtlasOf(SourceFile file) => file.Path[Atlas.FOLDER.Length..].Split('/')[0];

    private static void Emit(ContentBuild build, string page, List<SourceFile> files)
    {
        // A sprite that can't be read is left out, and its fault is told at every build.
        List<SourceFile> sound = files.FindAll(file => Guard(build, file, () => build.Cache().Get([1, .. file.Bytes], () => Probe(file))) is not null);
        foreach (SourceFile twin in sound.Except(sound.DistinctBy(file => $"{AtlasOf(file)}/{file.Name}".ToLowerInvariant())).ToList())
        {
            build.Report.Error(twin.At(), $"the atlas has a sprite \"{twin.Name}\" already");
            sound.Remove(twin);
        }
        if (sound.Count == 0)
            return;

        string recipe = string.Join('\n', sound.Select(file => $"{file.Path} {Convert.ToHexString(SHA256.HashData(file.Bytes))}"));
        foreach ((string path, byte[] bytes) in Guard(build, sound[0], () => build.Cache(["Engine/UI/Sprites/Atlas.cs"]).GetFiles(recipe, () => Bake(page, sound))) ?? [])
            build.Emit($"builtin/{path}", bytes, sound[0]);
    }

    private static byte[] Probe(SourceFile file)
    {
        SpriteSource.Read(file, 0.1f).Pixels.Dispose();
        return [];
    }

    private static Dictionary<string, byte[]> Bake(string name, List<SourceFile> files)
    {
        Dictionary<SourceFile, SpriteSource> sprites = files.ToDictionary(file => file, file => SpriteSource.Read(file, DRAWING_SCALE));
        var page = new AtlasPage(sprites.Values);
        string pagePath = $"{Atlas.FOLDER}{name}-page.png";
        Dictionary<string, byte[]> baked = new() { [pagePath] = page.Encode() };
        foreach (var atlas in files.GroupBy(AtlasOf))
        {
            float unitsPerPixel = atlas.Any(file => file.Extension == ".svg") ? 1 / DRAWING_SCALE : 1;
            baked[$"{Atlas.FOLDER}{atlas.Key}.atlas"] = Atlas.Pack(pagePath, unitsPerPixel, [.. atlas.Select(file => page.DataOf(sprites[file]))]);
        }
        foreach (SpriteSource sprite in sprites.Values)
            sprite.Pixels.Dispose();
        return baked;
    }

    private static byte[] ToPng(SourceFile file)
    {
        using SKBitmap pixels = SpriteSource.Read(file, 1).Pixels;
        using SKData png = pixels.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    private static T? Guard<T>(ContentBuild build, SourceFile file, Func<T> make) where T : class
    {
        try
        {
            return make();
        }
        catch (InvalidDataException error)
        {
            build.Report.Error(file.At(), error.Message);
            return null;
        }
    }
}
