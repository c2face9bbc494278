using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Game.Data;

/// <summary>
/// The pictures of all items by id, and the grounds of their cards by name. The build lists them from the item tables. Blueprints have
/// none of their own: they show their ship.
/// </summary>
public sealed partial class IconsData : Asset
{
    public const string ICONS_PATH = "data/Icons/IconsData";

    private List<Picture> m_icons = [];
    private List<Picture> m_backgrounds = [];
    private Dictionary<string, SpriteAsset>? m_iconsByName;

    /// <summary>Each has the id of its item for a name.</summary>
    public SpriteAsset[] Icons => [.. IconsByName.Values];

    public SpriteAsset[] Backgrounds => [.. m_backgrounds.Select(MakeSprite).OfType<SpriteAsset>()];

    // Looked up once the interface's atlases are open: cards ask many times a second.
    private Dictionary<string, SpriteAsset> IconsByName => m_iconsByName ??= m_icons
        .Select(MakeSprite).OfType<SpriteAsset>().DistinctBy(sprite => sprite.name).ToDictionary(sprite => sprite.name);

    public static IconsData? Load(string path) => Assets.BuiltIn<IconsData>(path);

    public static bool TryGetSpriteById(int id, [NotNullWhen(true)] out SpriteAsset? sprite) =>
        TryGetSprite(Load(ICONS_PATH), id, out sprite);

    public static SpriteAsset? GetSpriteById(int id) => TryGetSpriteById(id, out SpriteAsset? sprite) ? sprite : null;

    public static bool TryGetSprite(IconsData? data, int id, [NotNullWhen(true)] out SpriteAsset? sprite)
    {
        sprite = data?.IconsByName.GetValueOrDefault(id.ToString(CultureInfo.InvariantCulture));
        return sprite is not null;
    }

    public static bool TryGetBackgroundByName(string name, [NotNullWhen(true)] out SpriteAsset? sprite) =>
        TryGetBackground(Load(ICONS_PATH), name, out sprite);

    public static bool TryGetBackground(IconsData? data, string name, [NotNullWhen(true)] out SpriteAsset? sprite)
    {
        sprite = data?.m_backgrounds.Find(picture => picture.Name == name) is { } found ? MakeSprite(found) : null;
        return sprite is not null;
    }

    /// <param name="Icon">As design tables name it, or "atlas/sprite".</param>
    private sealed record Picture(string Name, string Icon)
    {
        public Picture() : this("", "")
        {
        }
    }
}
