using System.Buffers.Binary;
using System.Text.Json;

namespace Builder;

/// <summary>Lists the sizes of the interface's pictures, for texts that show one.</summary>
public sealed class TextureMetadataStep : IBuildStep
{
    private const string FOLDER = "ui/textures/", EXTENSION = ".png";
    private const int WIDTH_AT = 16, HEIGHT_AT = 20;

    // After the drawings among them have been baked.
    public BuildStage Stage => BuildStage.Last;

    public void Run(ContentBuild build)
    {
        var sizes = build.Files(FOLDER, EXTENSION).Where(file => file.Bytes.Length >= HEIGHT_AT + sizeof(int)).Select(file => new
        {
            Texture = file.Path[FOLDER.Length..^EXTENSION.Length],
            Width = BinaryPrimitives.ReadInt32BigEndian(file.Bytes.AsSpan(WIDTH_AT)),
            Height = BinaryPrimitives.ReadInt32BigEndian(file.Bytes.AsSpan(HEIGHT_AT)),
        });
        build.Emit("builtin/data/ui_tex_metadata.asset",
            JsonSerializer.Serialize(new { type = nameof(UITextureMetadataContainer), m_list = sizes }));
    }
}
