namespace Game.Core;

/// <summary>A stack as the inventory shows it to others.</summary>
public interface IItemStack
{
    int Id { get; }
    int Count { get; }
    int MaxCount { get; }
}

/// <summary>A number of one item inside an <see cref="Inventory"/>.</summary>
public sealed class ItemStack(int id, int count) : IItemStack, IComparable<ItemStack>
{
    public ItemStack() : this(ItemStorage.INVALID_ID, 1)
    {
    }

    [Member(1), Key("Id")] public int Id { get; private set; } = id;
    [Member(2), Key("Count")] public int Count { get; private set; } = count;

    public int MaxCount => ItemStorage.GetMaxStack(Id);

    /// <summary>The index of the id's first stack in a sorted list, or the complement of the index where it belongs.</summary>
    public static int BinarySearch(int id, List<ItemStack> items)
    {
        int low = 0;
        int high = items.Count;
        while (low < high)
        {
            int middle = (low + high) >>> 1;
            if (items[middle].Id < id)
                low = middle + 1;
            else
                high = middle;
        }

        return low < items.Count && items[low].Id == id ? low : ~low;
    }

    public void Add(int count) => Count = Saturating.Add(Count, count);

    public void Remove(int count)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(count, Count);
        Count -= count;
    }

    public IItemStack AsReadOnly() => this;

    public int CompareTo(ItemStack? other) => other == null ? 1 : Id.CompareTo(other.Id);
}
