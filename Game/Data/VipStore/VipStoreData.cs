using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>How the goods of a tab are laid out.</summary>
public enum VipStoreCategoryTypes { Default = 0, SpecialPacks = 1, Gold = 2 }

/// <summary>Packs on some shelves come back every day or every week.</summary>
public enum VipStoreSubCategoryTypes { Default = 0, DailySpecialPacks = 1, WeeklySpecialPacks = 2 }

/// <summary>
/// The VIP store as the game brings it along: tabs with sub-tabs with goods, and the pictures and texts that they name.
/// A server sends newer tabs, which then stand in <see cref="VIPStore.ItemCategoriesData"/>; pictures and texts always come from here.
/// </summary>
public sealed partial class VipStoreData : Asset
{
    public const string PATH = "data/Windows/VipStoreData";

    public Category[] Categories { get; set; } = [];
    public LocalesStorage Locales { get; private set; } = new();

    /// <summary>Named pictures.</summary>
    public SpritesStorage Sprites { get; private set; } = new();

    public static VipStoreData? Load() => Assets.BuiltIn<VipStoreData>(PATH);

    public static Loading<EngineObject>? LoadAsync() => Assets.builtIn?.LoadAsync(PATH, typeof(VipStoreData));

    /// <param name="data">Red, green, blue and alpha; any other number of values is no colour.</param>
    public static Color CreateColor(float[]? data) =>
        data is [var red, var green, var blue, var alpha] ? new Color(red, green, blue, alpha) : Color.clear;

    public static float[] CreateColor(float r, float g, float b, float a) => [r, g, b, a];

    /// <summary>Reads what <see cref="ToByteArray{T}"/> has written.</summary>
    /// <exception cref="Exception">The bytes are no such stream, or its root is no <typeparamref name="T"/>.</exception>
    public static T? FromByteArray<T>(byte[]? bytes) where T : class => bytes is null ? null : (T)VipStoreStream.Read(bytes, typeof(T));

    /// <summary>The store's records in the form in which servers send them, a stream after MS-NRBF.</summary>
    public static byte[]? ToByteArray<T>(T? value) where T : class => value is null ? null : VipStoreStream.Write(value);

    public SpriteAsset? GetSprite(string? spriteName) => Sprites.GetSprite(spriteName);

    public bool TryGetSprite(string? spriteName, [NotNullWhen(true)] out SpriteAsset? sprite) =>
        Sprites.TryGetSprite(spriteName, out sprite);

    public IEnumerable<string> GetSpriteNames() => Sprites.GetNames();

    public IEnumerable<string> GetSpriteNames(string tag) => Sprites.GetUnits(tag).Select(unit => unit.Name);
}
