namespace Game.Core;

/// <summary>
/// The counts of everything a player owns. Bundles are stacked like any item: whoever pays a reward opens it first,
/// with <see cref="ItemHelper.Process(IEnumerable{IItemPack}, bool)"/>.
/// </summary>
public sealed partial class Inventory
{
    // Sorted by id. An id has several stacks, side by side, only when one cannot hold its count.
    [Member(3), Key("items")] private List<ItemStack> m_items = [];

    public static event Action? OnChanged;

    /// <summary>A gain has reached its item's cap; carries the pack as it was offered.</summary>
    public static event Action<ItemPack>? OnCapped;

    /// <summary>Rises with every change of a stack, so that callers can keep answers such as <see cref="CanCraft(int, int)"/>.</summary>
    public int ChangeCount { get; private set; }

    /// <summary>When something was last taken away, by the real time.</summary>
    public double LastTakenAt { get; private set; } = double.NegativeInfinity;

    public int StacksCount => m_items.Count;

    public IItemStack this[int index] => m_items[index];

    /// <summary>The stacks that hold a pack. No count is larger than a stack, so there is one at most.</summary>
    public static ItemStack[] GetStacks(ItemPack item) => item.Count > 0 ? [new ItemStack(item.Id, item.Count)] : [];

    public void Add(ItemPack? newItem, bool ignoreCap = false, bool notify = true)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (newItem is not { Count: > 0, ItemData: { } item })
            return;

        ItemPack pack = ignoreCap ? newItem : ClipToCap(newItem, item);
        if (pack.Count < 1)
            return;

        GameEventManager.SendEvent(new ItemCollectedEvent(pack.Id, pack.Count));
        if (!RunAddHandlers(item, pack, notify))
            return;

        Stack(pack);
        NotifyChangedIf(notify);
    }

    /// <summary>Gains the packs with equal ids merged, and notifies once.</summary>
    public void AddRange(IEnumerable<IItemPack>? items, bool ignoreCap = false, bool notify = true)
    {
        if (items == null)
            return;

        foreach (SecureItemPack pack in ItemHelper.Merge(items))
            Add(pack, ignoreCap, notify: false);
        NotifyChangedIf(notify);
    }

    /// <summary>Takes up to <paramref name="count"/> and answers how many that were: look before giving anything for them.</summary>
    public int Remove(int itemId, int count, bool notify = true)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (count <= 0)
            return 0;

        LastTakenAt = Time.real;
        if (FindHandler(itemId, handler => handler.OnRemove != null) is { OnRemove: { } remove })
            return remove(new ItemPack(itemId, count), notify);

        int removed = Unstack(itemId, count);
        if (removed == 0)
            return 0;

        NotifyChangedIf(notify);
        GameEventManager.SendEvent(new ItemRemovedEvent(itemId, removed));
        if (CurrencyStorage.GetResourceType(itemId, out CurrencyType currency))
            PlayerSession.ReportToChannel($"consume_{itemId}_type_{currency}");
        return removed;
    }

    public int GetCount(int itemId)
    {
        if (FindHandler(itemId, handler => handler.OnGetCount != null) is { OnGetCount: { } getCount })
            return getCount(itemId);

        (int first, int end) = FindRun(itemId);
        int count = 0;
        for (int i = first; i < end; i++)
            count = Saturating.Add(count, m_items[i].Count);
        return count;
    }

    /// <summary>Whether an item's cap leaves room for the whole pack.</summary>
    public bool HasRoomFor(IItemPack pack) =>
        pack.ItemData is { } item && (item.InventoryCap <= 0 || pack.Count <= item.InventoryCap - GetCount(pack.Id));

    public int GetResource(CurrencyType currType) => GetCount(CurrencyStorage.GetResourceId(currType));

    public void AddResource(CurrencyType currType, int count, bool ignoreCap = false, bool notify = true) =>
        Add(new ItemPack(CurrencyStorage.GetResourceId(currType), count), ignoreCap, notify);

    public int ReduceResource(CurrencyType currType, int count, bool notify = true) =>
        Remove(CurrencyStorage.GetResourceId(currType), count, notify);

    public void SetResource(CurrencyType currType, int count, bool ignoreCap = false)
    {
        if (count < 0)
            return;

        RemoveAll(currType);
        AddResource(currType, count, ignoreCap);
    }

    public void RemoveAll(CurrencyType currType) => ReduceResource(currType, GetResource(currType));

    /// <summary>Drops an item without asking its kind's handler and without a removal event.</summary>
    public void RemoveAll(int itemId)
    {
        (int first, int end) = FindRun(itemId);
        if (first == end)
            return;

        m_items.RemoveRange(first, end - first);
        ChangeCount++;
        NotifyChanged();
    }

    /// <summary>How many different items are held.</summary>
    public int GetItemsCount() => m_items.DistinctBy(stack => stack.Id).Count();

    public int GetStackCount(int itemId)
    {
        (int first, int end) = FindRun(itemId);
        return end - first;
    }

    /// <summary>The id of every stack, ascending.</summary>
    public List<int> GetItems() => m_items.ConvertAll(stack => stack.Id);

    public List<int> GetItems(int startId, int endId) =>
        [.. m_items.Where(stack => stack.Id >= startId && stack.Id <= endId && stack.Count > 0).Select(stack => stack.Id)];

    public List<int> GetItems(IStorageBase storage) => GetItems(storage.MinId, storage.MaxId);

    /// <summary>Whether the held material suffices, missing ingredients being crafted in turn. Silver is not considered.</summary>
    public bool CanCraft(int itemId, int count = 1) => CanCraft(itemId, count, []);

    /// <param name="usedItemsCountById">What other branches of the recipe tree have booked, so that nothing counts twice.</param>
    public bool CanCraft(int itemId, int count, Dictionary<int, int> usedItemsCountById)
    {
        if (count < 1 || Craft.GetRecipe(itemId) is not { } recipe)
            return false;

        for (int i = 0; i < recipe.Ingredients.Count; i++)
        {
            ItemPack ingredient = recipe.Ingredients[i];
            int missing = Book(ingredient.Id, Saturating.Multiply(count, ingredient.Count), usedItemsCountById);
            if (missing > 0 && !CanCraft(ingredient.Id, missing, usedItemsCountById))
                return false;
        }

        return true;
    }

    public void NotifyChanged() => Listeners.Tell(OnChanged);

    /// <summary>Books as much of the need as is held and not yet booked; answers the rest.</summary>
    internal int Book(int itemId, int needed, Dictionary<int, int> booked)
    {
        int used = booked.GetValueOrDefault(itemId);
        int taken = Math.Min(needed, Math.Max(GetCount(itemId) - used, 0));
        booked[itemId] = used + taken;
        return needed - taken;
    }

    private void NotifyChangedIf(bool notify)
    {
        if (notify)
            NotifyChanged();
    }

    private ItemPack ClipToCap(ItemPack pack, ItemData item)
    {
        if (item.InventoryCap <= 0)
            return pack;

        int room = item.InventoryCap - GetCount(pack.Id);
        if (pack.Count >= room)
            Listeners.Tell(OnCapped, pack);
        return new ItemPack(pack.Id, Math.Min(pack.Count, room));
    }

    /// <summary>Where the stacks of an id begin and end; both are the place for a new one when there is none.</summary>
    private (int First, int End) FindRun(int itemId)
    {
        int first = ItemStack.BinarySearch(itemId, m_items);
        if (first < 0)
            return (~first, ~first);

        int end = first + 1;
        while (end < m_items.Count && m_items[end].Id == itemId)
            end++;
        return (first, end);
    }

    private void Stack(ItemPack pack)
    {
        (int first, int end) = FindRun(pack.Id);
        int left = pack.Count;
        for (int i = first; i < end; i++)
        {
            int placed = Math.Min(left, m_items[i].MaxCount - m_items[i].Count);
            m_items[i].Add(placed);
            left -= placed;
        }

        m_items.InsertRange(end, GetStacks(new ItemPack(pack.Id, left)));
        ChangeCount++;
    }

    private int Unstack(int itemId, int count)
    {
        (int first, int end) = FindRun(itemId);
        int left = count;
        for (int i = end - 1; i >= first && left > 0; i--)
        {
            int taken = Math.Min(left, m_items[i].Count);
            m_items[i].Remove(taken);
            left -= taken;
            if (m_items[i].Count == 0)
                m_items.RemoveAt(i);
            ChangeCount++;
        }

        return count - left;
    }
}
