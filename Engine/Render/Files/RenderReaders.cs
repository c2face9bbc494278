/*
 * Builds textures, cubes, shaders and meshes from file bytes, and renews them in place when their
 * files change. Decoding gives a plain object; the sealed Make and Reload of the base cast it to
 * TDecoded and pass it to the typed Make or Renew. Pictures can also go through DecodeLater, which
 * gives a LatePicture when the header tells the size, so Make has to accept both forms.
 */
using System.Text;

namespace Engine;

/// <summary>Reads an asset in two steps, and renews a living one by the second.</summary>
internal abstract class RenewingReader<TAsset, TDecoded>(AssetKind kind) : AssetReader(kind, typeof(TAsset)) where TAsset : Asset
{
    public sealed override EngineObject Make(object decoded, string path, ContentReport report) => Make((TDecoded)decoded, path);

    /// <summary>
    /// The living object stays and only its content changes, so references to it remain good.
    /// Exceptions from Renew pass through to the caller.
    /// </summary>
    public sealed override bool Reload(EngineObject living, object decoded, string path, ContentReport report)
    {
        Renew((TAsset)living, (TDecoded)decoded);
        return true;
    }

    protected static Picture32 Picture(byte[] file) =>
        Backend.codec.Decode(file) ?? throw new InvalidDataException("it is no PNG or JPEG file");

    /// <summary>
    /// Without a readable size the picture is decoded at once; both flags then go unused, and Make
    /// gets a Picture32.
    /// </summary>
    protected static object PictureLater(byte[] file, string path, bool bottomRowFirst, bool mipmaps) =>
        (object?)LatePicture.Begin(file, path, bottomRowFirst, mipmaps) ?? Picture(file);

    protected abstract TAsset Make(TDecoded decoded, string path);

    protected abstract void Renew(TAsset living, TDecoded decoded);
}

/// <summary>Pictures in a folder "ui", "atlases" or "loading" are drawn as they are; those for the scene tile and shrink.</summary>
internal sealed class TextureReader() : RenewingReader<Texture, object>(AssetKind.Texture)
{
    public override object Decode(byte[] bytes) => Picture(bytes);

    // The page of an atlas keeps smaller copies, too, as the atlas will say.
    public override object DecodeLater(Func<byte[]> read, string path) =>
        PictureLater(read(), path, bottomRowFirst: true, mipmaps: IsForScenes(path) || path.Split('/').Contains("atlases"));

    protected override Texture Make(object picture, string path)
    {
        Texture texture = picture is LatePicture late ? new Texture(late) : Texture.Adopt((Picture32)picture);
        // Both settings follow the path alone: "ui/ok.png" gets neither, "hull/ok.png" gets both.
        texture.repeat = texture.mipmaps = IsForScenes(path);
        return texture;
    }

    /// <summary>
    /// Needs the Picture32 that Decode gives; a LatePicture would fail the cast.
    /// </summary>
    protected override void Renew(Texture living, object picture) => living.Write((Picture32)picture);

    /// <summary>
    /// Compares whole parts of the path, case included, so "gui/a.png" and "ui.png" still count as
    /// for scenes.
    /// </summary>
    private static bool IsForScenes(string path) => !path.Split('/').Any(folder => folder is "ui" or "atlases" or "loading");
}

internal sealed class CubeReader() : RenewingReader<CubeTexture, object>(AssetKind.Cube)
{
    public override object Decode(byte[] bytes) => Picture(bytes);

    public override object DecodeLater(Func<byte[]> read, string path) =>
        PictureLater(read(), path, bottomRowFirst: false, mipmaps: false);

    protected override CubeTexture Make(object strip, string path)
    {
        if (strip is LatePicture late)
            return new CubeTexture(late);

        // The size of 1 is only a start; Write brings the content, by the same call as in Renew.
        var cube = new CubeTexture(1);
        cube.Write((Picture32)strip);
        return cube;
    }

    protected override void Renew(CubeTexture living, object strip) => living.Write((Picture32)strip);
}

/// <summary>
/// Keeps the text itself as the decoded form. Bytes that aren't valid UTF-8 become replacement
/// characters instead of an error.
/// </summary>
internal sealed class ShaderReader() : RenewingReader<Shader, string>(AssetKind.Shader)
{
    public override object Decode(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    protected override Shader Make(string text, string path) => new(text);

    protected override void Renew(Shader living, string text) => living.Replace(text);
}

internal sealed class MeshReader() : RenewingReader<Mesh, byte[]>(AssetKind.Mesh)
{
    protected override Mesh Make(byte[] file, string path) => MeshFile.Read(file);

    /// <summary>
    /// The file is read in full before CopyFrom starts, so a damaged one throws and leaves the
    /// living mesh as it was.
    /// </summary>
    protected override void Renew(Mesh living, byte[] file) => living.CopyFrom(MeshFile.Read(file));
}
