/*
 * Keeps a second index over the recipes, by the item they make, which OnEnable rebuilds from the
 * loaded rows.
 */
namespace Game.Core;

/// <summary>The table of recipes.</summary>
[StoragePath("data/items/craft_data")]
public sealed class CraftStorage : StorageBase<CraftData>
{
    private readonly Dictionary<int, CraftData> m_craftDataByItemId = [];

    public static CraftStorage Instance => (CraftStorage)GetInstance<CraftStorage>()!;

    public override StorageType StorageType => StorageType.Craft;

    public CraftData? GetByItemId(int itemId) => m_craftDataByItemId.GetValueOrDefault(itemId);

    protected override void OnEnable()
    {
        // Emptied first, so that enabling again leaves no stale recipes and reports no false
        // duplicates.
        m_craftDataByItemId.Clear();
        foreach (CraftData recipe in Items.OfType<CraftData>())
        {
            // The first recipe for an item wins; a later one is only logged.
            if (!m_craftDataByItemId.TryAdd(recipe.ItemId, recipe))
                KzLog.Error($"OnEnable: already registered itemId={recipe.ItemId}");
        }

        base.OnEnable();
    }
}
