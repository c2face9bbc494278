namespace Game.UI;

// What may be in the chest: a few cards that take turns, and the exact chances.
public sealed partial class ContainerWidget
{
    private const float SECONDS_PER_VIEW = 5;

    [Serialize] private Form m_itemForm = null!;
    [Serialize] private List<ItemWidget> m_allItems = [];

    private DelegateTask? m_itemRotationTask;

    /// <summary>A line for each item. The chance stands first, where all are equally wide, so that the names stand in a column.</summary>
    public static string GetDropRatesInfo(ContainerPosition pos) => string.Join('\n', Containers.Instance.GetItemsWithDropRate(pos)
        .Select(item => $"[F3F8FF]{Figures.Text($"{item.Value:P3}")}[-]   {ItemData.Get(item.Key)?.Name}"));

    internal static void FillChances(ScrollMessageWindow window, ContainerPosition position, string title)
    {
        window.TextAlignment = TextAlign.Left;
        window.TitleText = title;
        window.MessageText = GetDropRatesInfo(position);
        window.ClosesOnBack = true;
    }

    public void StartItemRotation()
    {
        StopItemRotation();
        m_itemRotationTask = DelegateTask.Run(BundleRotationRoutine());
    }

    public void StopItemRotation()
    {
        m_itemRotationTask?.Stop();
        m_itemRotationTask = null;
    }

    /// <summary>
    /// The lesson's chests hold one thing each; the preview shows what the usual ones may hold. Pools with the same picture look like one
    /// thing, so only the likeliest of them is there, with the counts of all.
    /// </summary>
    internal static List<ItemDropData> GetPreview(ContainerPosition position)
    {
        int itemId = Containers.Instance.GetConfig(position, ignoreTutorial: true).ItemId;
        switch (ItemData.Get(itemId))
        {
            case null:
                return [];
            case ItemBundleData bundle:
                ItemBundleData offered = position == ContainerPosition.Skin
                    ? bundle
                    : GameplayEventHelper.ProcessItemDropEvents(ContainersData.GetActivity(position), bundle, isBundleCopied: true);
                return [.. offered.GetAllItems()
                    .Select(entry => offered.Items.Find(row => row.ItemId == entry.ItemId) ?? entry)
                    .OrderByDescending(static entry => entry.Chance)
                    .GroupBy(static entry => (entry.ItemData as ItemBundleData)?.Icon ?? (object)entry.ItemId)
                    .Select(ShowAsOne)];
            default:
                return [new ItemDropData { ItemId = itemId }];
        }
    }

    private static ItemDropData ShowAsOne(IEnumerable<ItemDropData> alike)
    {
        ItemDropData shown = alike.First().Clone();
        shown.MinCount = alike.Min(entry => entry.MinCount);
        shown.MaxCount = alike.Max(entry => entry.MaxCount);
        return shown;
    }

    private IEnumerator BundleRotationRoutine()
    {
        List<ItemDropData> items = GetPreview(Position);
        for (int i = 0; i < items.Count; i++)
        {
            int other = RandomStatic.Next(items.Count);
            (items[i], items[other]) = (items[other], items[i]);
        }

        for (int next = 0; ; next += m_allItems.Count)
        {
            if (items.Count == 0)
                KzLog.Error("BundleRotationRoutine: items.Count is null. Avoiding 'remainder by zero' exception");
            for (int i = 0; i < m_allItems.Count && items.Count > 0; i++)
            {
                ItemDropData item = items[(next + i) % items.Count];
                m_allItems[i].SetContent(item.ItemId, item.MinCount);
                m_allItems[i].ShowCount(item.MinCount, item.MaxCount);
            }

            yield return new WaitForRealTime(SECONDS_PER_VIEW);
            m_itemForm.PlayAnimation(Event.Custom2);
        }
    }
}
