namespace Game.Foundation;

/// <summary>An image as Base64 text, and back.</summary>
public static class TextureText
{
    public static Texture? ConvertToTexture(string? text) => text == null ? null : Texture.Decode(Convert.FromBase64String(text));

    public static string? ConvertToString(Texture? texture) => texture ? Convert.ToBase64String(texture.Encode(ImageKind.Png, 100)) : null;
}

/// <summary>Makes a sprite of a whole texture. How large it is shown is up to the widget that shows it.</summary>
public static class SpriteCreator
{
    public static SpriteAsset? ToSprite(this Texture? texture) => texture ? new SpriteAsset(texture) : null;
}
