using System.Security.Cryptography;
using SkiaSharp;

namespace Builder;

/// <summary>
/// Bakes each folder of <c>ui/atlases</c> into an atlas, and the drawings and WebP pictures of <c>ui/textures</c> into textures.
/// </summary>
public sealed class AtlasStep : IBuildStep
{
    /// <summary>These alternate in every window, so they share a page and with it their draw calls.</summary>
    private static readonly string[] s_shared = ["kit", "icons", "battle"];

    // Other steps emit pictures into atlases, some of them from the tables.
    public BuildStage Stage => BuildStage.Last;

    public void Run(ContentBuild build)
    {
        build.ForEach(
            "atlases", build.Take(Atlas.FOLDER).GroupBy(file => s_shared.Contains(AtlasOf(file)) ? s_shared[0] : AtlasOf(file)).ToList(),
            page => Emit(build, page.Key, [.. page]));

        SourceFile[] single =
            [.. build.Take("ui/textures", ".svg"), .. build.Take("ui/textures", ".webp"), .. build.Take("builtin", ".svg")];
        build.ForEach("drawings", single, file =>
        {
            if (Guard(build, file, () => build.Cache().Get(file.Bytes, () => ToTexture(file))) is { } texture)
                build.Emit(Path.ChangeExtension(file.Path, Photograph.ExtensionOf(texture)), texture, file);
        });
    }

    private static string AtlasOf(SourceFile file) => file.Path[Atlas.FOLDER.Length..].Split('/')[0];

    private static void Emit(ContentBuild build, string page, List<SourceFile> files)
    {
        // A sprite that can't be read is left out, and its fault is told at every build.
        List<SourceFile> sound =
            files.FindAll(file => Guard(build, file, () => build.Cache().Get([1, .. file.Bytes], () => Probe(file))) is not null);
        foreach (SourceFile twin in sound.Except(sound.DistinctBy(file => $"{AtlasOf(file)}/{file.Name}".ToLowerInvariant())).ToList())
        {
            build.Report.Error(twin.At(), $"the atlas has a sprite \"{twin.Name}\" already");
            sound.Remove(twin);
        }
        if (sound.Count == 0)
            return;

        string recipe = string.Join('\n', sound.Select(file => $"{file.Path} {Convert.ToHexString(SHA256.HashData(file.Bytes))}"));
        foreach ((string path, byte[] bytes) in Guard(build, sound[0],
            () => build.Cache(["Engine/UI/Sprites/Atlas.cs"]).GetFiles(recipe, () => Bake(page, sound))) ?? [])
            build.Emit($"builtin/{path}", bytes, sound[0]);
    }

    private static byte[] Probe(SourceFile file)
    {
        SpriteSource.Read(file, 0.1f).Pixels.Dispose();
        return [];
    }

    /// <summary>
    /// A page with drawings comes in two sizes, and pictures on it are made for the larger; a page of pictures comes as it is.
    /// </summary>
    private static Dictionary<string, byte[]> Bake(string name, List<SourceFile> files)
    {
        Dictionary<string, byte[]> baked = [];
        bool drawn = files.Exists(file => file.Extension == ".svg");
        Bake(name, "",
            files.ToDictionary(file => file, file => SpriteSource.Read(file, drawn && file.Extension != ".svg" ? 0.5f : 1)), 1, baked);
        if (drawn)
            Bake(name, Atlas.LARGE,
                files.ToDictionary(file => file, file => SpriteSource.Read(file, file.Extension == ".svg" ? 2 : 1)), 0.5f, baked);
        return baked;
    }

    private static void Bake(string name, string suffix, Dictionary<SourceFile, SpriteSource> sprites, float unitsPerPixel,
        Dictionary<string, byte[]> into)
    {
        var page = new AtlasPage(sprites.Values);
        byte[] picture = page.Encode(isPhotograph: sprites.All(sprite => Photograph.Is(sprite.Key, sprite.Value.Pixels)));
        string pagePath = $"{Atlas.FOLDER}{name}-page{suffix}{Photograph.ExtensionOf(picture)}";
        into[pagePath] = picture;
        foreach (IGrouping<string, SpriteData> atlas in sprites.GroupBy(sprite => AtlasOf(sprite.Key), sprite => page.DataOf(sprite.Value)))
            into[$"{Atlas.FOLDER}{atlas.Key}{suffix}.atlas"] = Atlas.Pack(pagePath, unitsPerPixel, [.. atlas]);
        foreach (SpriteSource sprite in sprites.Values)
            sprite.Pixels.Dispose();
    }

    private static byte[] ToTexture(SourceFile file)
    {
        using SKBitmap pixels = SpriteSource.Read(file, 1).Pixels;
        if (Photograph.Is(file, pixels))
            return Photograph.Encode(pixels);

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
