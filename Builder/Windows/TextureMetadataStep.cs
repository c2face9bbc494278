using System.Text.Json;
using SkiaSharp;

namespace Builder;

/// <summary>Lists the sizes of the interface's pictures, for texts that show one.</summary>
public sealed class TextureMetadataStep : IBuildStep
{
    private const string FOLDER = "ui/textures/";

    // After the drawings among them have been baked.
    public BuildStage Stage => BuildStage.Last;

    public void Run(ContentBuild build)
    {
        var sizes =
            from file in build.Files(FOLDER, ".png").Concat(build.Files(FOLDER, ".jpg"))
            let size = SKBitmap.DecodeBounds(file.Bytes)
            where !size.IsEmpty
            select new { Texture = file.Path[FOLDER.Length..^file.Extension.Length], size.Width, size.Height };
        build.Emit("builtin/data/ui_tex_metadata.asset",
            JsonSerializer.Serialize(new { type = nameof(UITextureMetadataContainer), m_list = sizes }));
    }
}
