/*
 * Keeps the skin table together with an index from ship id to skins. OnEnable builds that index
 * from the table's items and GetByHeroId answers from it, while the search by skin part walks the
 * items themselves.
 */
namespace Game.Core;

/// <summary>The table of ship skins.</summary>
[StoragePath("data/items/hero_skin_data")]
public sealed class HeroSkinStorage : ItemStorageBase<HeroSkinData>
{
    private Dictionary<int, HeroSkinData[]> m_byHeroId = [];

    public static HeroSkinStorage Instance => (HeroSkinStorage)GetInstance<HeroSkinStorage>()!;

    public override StorageType StorageType => StorageType.Items_HeroSkin;

    /// <summary>The skins of a ship, in table order.</summary>
    public static IReadOnlyList<HeroSkinData> GetByHeroId(int heroId) => Instance.m_byHeroId.GetValueOrDefault(heroId, []);

    public static HeroSkinData? GetSkinDataBySkinPartId(int skinPartId) =>
        Instance.Items.FirstOrDefault(skin => skin.SkinBlueprintId == skinPartId);

    protected override void OnEnable()
    {
        // A snapshot: skins added to Items later stay out of GetByHeroId until this runs again.
        // Grouping keeps table order within each ship.
        m_byHeroId = Items.OfType<HeroSkinData>().GroupBy(skin => skin.HeroId).ToDictionary(skins => skins.Key, skins => skins.ToArray());
        base.OnEnable();
    }
}
