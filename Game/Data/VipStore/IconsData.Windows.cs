namespace Game.Data;

public sealed partial class IconsData
{
    /// <summary>Most pictures lie in the atlases of the interface.</summary>
    private static SpriteAsset? MakeSprite(Picture picture) =>
        picture.Icon.Contains('/') && Atlas.Locate(picture.Icon) is var (known, sprite)
        ? new SpriteAsset(known, sprite.name) { name = picture.Name }
        : CardIcons.Find(picture.Icon) is var (atlas, data) ? new SpriteAsset(atlas, data.name) { name = picture.Name } : null;
}
