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
    /// thing, so they share a card, the plainest first.
    /// </summary>
    internal static List<List<ItemDropData>> GetPreview(ContainerPosition position)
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
                    .GroupBy(static entry => (entry.ItemData as ItemBundleData)?.Icon ?? (object)entry.ItemId)
                    .Select(static alike => alike.DistinctBy(entry => entry.ItemId).OrderBy(entry => entry.ItemId).ToList())];
            default:
                return [[new ItemDropData { ItemId = itemId }]];
        }
    }

    private IEnumerator BundleRotationRoutine()
    {
        List<List<ItemDropData>> items = GetPreview(Position);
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
                List<ItemDropData> alike = items[(next + i) % items.Count];
                int least = alike.Min(item => item.MinCount);
                m_allItems[i].SetContent(alike[0].ItemId, least);
                m_allItems[i].ShowCount(least, alike.Max(item => item.MaxCount));
                m_allItems[i].Alike = [.. alike.Skip(1).Select(item => item.ItemData).OfType<ItemData>()];
            }

            yield return new WaitForRealTime(SECONDS_PER_VIEW);
            m_itemForm.PlayAnimation(Event.Custom2);
        }
    }
}
