/*
 * Spreads the offered items over one row of large widgets or two rows of others, by their count.
 */
namespace Game.UI;

/// <summary>The same question for many items: from six on they stand in two rows.</summary>
public sealed class LargeShipAutoUpgradeWindow : ShipAutoUpgradeWindow
{
    private const int MOST_IN_ONE_ROW = 5;

    [Serialize] private List<ItemWidget> m_topItems = [];
    [Serialize] private List<ItemWidget> m_bottomItems = [];
    [Serialize] private List<ItemWidget> m_largeItems = [];

    public override void SetItems(IReadOnlyList<ItemPack> items)
    {
        // Five items still share the large row; seven split by index, 0, 2, 4 and 6 above and 1, 3
        // and 5 below. Rows not in use get an empty list.
        bool isSplit = items.Count > MOST_IN_ONE_ROW;
        ShowRow(m_topItems, isSplit ? [.. items.Where((_, index) => index % 2 == 0)] : []);
        ShowRow(m_bottomItems, isSplit ? [.. items.Where((_, index) => index % 2 == 1)] : []);
        ShowRow(m_largeItems, isSplit ? [] : items);
    }

    [Sample]
    private static void FewItems(LargeShipAutoUpgradeWindow window) => Ask(window, items: 3);

    [Sample]
    private static void ManyItems(LargeShipAutoUpgradeWindow window) => Ask(window, items: 11);
}
