namespace Game.Core;

/// <summary>How the entries of a bundle are chosen.</summary>
public enum ItemDropType { Chance = 0, Weight = 1, All = 2 }

/// <summary>Which items a roll lets through.</summary>
public enum DropType { Regular = 0, OnlyBlueprints = 1, ExceptBlueprints = 2 }

[Flags]
public enum ItemSource { Drop = 2, Craft = 4 }

/// <summary>An item that stands for a roll over other items, which may be bundles again.</summary>
public sealed class ItemBundleData : ItemData
{
    /// <summary>How deep bundles may nest. The server's bundles pass no content check and may contain themselves.</summary>
    public const int MAX_DEPTH = 16;

    private ItemBundleData? m_lender;

    [Member(1), Key("items")] public List<ItemDropData> Items { get; set; } = [];
    [Member(2), Key("dropType")] public ItemDropType DropType { get; set; }

    /// <summary>By chance: the most entries that drop, or any number if negative. By weight: the number of picks.</summary>
    [Member(3), Key("limit")] public int Limit { get; set; } = -1;

    /// <summary>Whether previews list the content rather than the bundle itself.</summary>
    [Member(4), Key("expandPreview")] public bool ExpandPreview { get; set; } = true;

    /// <summary>The server's bundle to which this one lends its texts and icon.</summary>
    [Member(5), Key("toolBundleId")] public int ToolBundleId { get; set; } = ItemStorage.INVALID_ID;

    public bool IsEmpty => Items.Count == 0;

    public override string Name => Text?.Name ?? "";
    public override string Desc => Text?.Desc ?? "";

    private ItemBundleText? Text => Id == ItemStorage.INVALID_ID ? null : TextStorage.Items_Bundle.Item((m_lender ?? this).Id);

    public static new ItemBundleData? Get(int id) => ItemData.Get(id) as ItemBundleData;

    public static new bool Exist(int id) => Get(id) != null;

    public override string GetIconPath() => "Bundles/";

    /// <summary>A nameless bundle that rolls like this one and may be changed freely. Missing entries are left out.</summary>
    public ItemBundleData Clone() =>
        new() { Items = [.. Items.OfType<ItemDropData>().Select(entry => entry.Clone())], DropType = DropType, Limit = Limit };

    public List<SecureItemPack> RollDrop(bool stackSameItems = true, bool randomOrder = false, DropType dropType = Core.DropType.Regular)
    {
        List<ItemPackWithPrice> drop = [];
        RollDrop(drop, stackSameItems, randomOrder, null, dropType);
        return drop.ConvertAll(pack => pack.Clone());
    }

    public ItemPack? RollDropTakeFirst(bool stackSameItems = true, bool randomOrder = false, DropType dropType = Core.DropType.Regular) =>
        RollDrop(stackSameItems, randomOrder, dropType).FirstOrDefault();

    public List<ItemPackWithPrice> RollDropWithPrice(bool stackSameItems)
    {
        List<ItemPackWithPrice> drop = [];
        RollDrop(drop, stackSameItems, randomOrder: true, null, Core.DropType.Regular);
        return drop;
    }

    /// <summary>Appends one roll to <paramref name="drop"/>; <paramref name="parentPrice"/> replaces the entries' prices.</summary>
    public void RollDrop(
        List<ItemPackWithPrice> drop, bool stackSameItems, bool randomOrder, SyncPriceBase? parentPrice, DropType dropType) =>
        new BundleRoll(stackSameItems, randomOrder, dropType).Roll(this, drop, parentPrice);

    /// <summary>The chance of each plain item in one pick, nested bundles opened. <see cref="Limit"/> is not applied.</summary>
    public List<DropRate> GetNormalizedDropData()
    {
        List<DropRate> rates = [];
        AddRates(rates, 1, 0);
        return rates;
    }

    /// <inheritdoc cref="ItemHelper.GetPossibleItems"/>
    public IEnumerable<int> GetPossibleItems() => GetNormalizedDropData().Where(drop => drop.Chance > 0).Select(drop => drop.ItemId);

    /// <summary>
    /// The entries as a page promises them, with how many one roll brings: none at the least where an entry may not come at all, and at the
    /// most as many as if every pick by weight fell on it.
    /// </summary>
    public List<ItemDropData> GetPromised()
    {
        int picks = DropType == ItemDropType.Weight ? Math.Max(Limit, 0) : 1;
        return Items.ConvertAll(entry =>
        {
            ItemDropData promised = entry.Clone();
            promised.MinCount = IsCertain(entry) ? Saturating.Multiply(entry.MinCount, picks) : 0;
            promised.MaxCount = Saturating.Multiply(entry.MaxCount, picks);
            return promised;
        });
    }

    /// <summary>The entries that a preview lists, nested bundles opened unless they keep their content to themselves.</summary>
    public List<ItemDropData> GetAllItems()
    {
        List<ItemDropData> entries = [];
        AddPreview(entries, 0);
        return entries;
    }

    /// <summary>Whether no bundle occurs twice in the whole tree, which also rules out cycles.</summary>
    public bool IsValid() => IsValid(ItemBundleStorage.Instance.Contains(Id) ? [Id] : []);

    public bool IsValid(HashSet<int> ids)
    {
        foreach (ItemDropData entry in Items.Distinct())
        {
            if (ids.Contains(entry.ItemId))
                return false;
            if (entry.ItemData is ItemBundleData nested && ids.Add(nested.Id) && !nested.IsValid(ids))
                return false;
        }

        return true;
    }

    internal void BorrowLooks(ItemBundleData? lender)
    {
        m_lender = lender;
        Icon = lender?.Icon ?? Icon;
    }

    /// <summary>False, with an error logged, where a walk over nested bundles has to give up.</summary>
    internal bool CanOpenAt(int depth)
    {
        if (depth < MAX_DEPTH)
            return true;

        KzLog.Error($"Bundle {Id} is nested more than {MAX_DEPTH} levels deep; does it contain itself?");
        return false;
    }

    private bool IsCertain(ItemDropData entry) => DropType switch
    {
        ItemDropType.All => true,
        ItemDropType.Weight => Items.Count == 1,
        _ => entry.Chance >= 100 && (Limit < 0 || Items.IndexOf(entry) < Limit),
    };

    private bool AddRates(List<DropRate> rates, float parentRate, int depth)
    {
        if (!CanOpenAt(depth))
            return false;

        float whole = DropType == ItemDropType.Weight ? Items.Sum(entry => (float)entry.Chance) : 100;
        foreach (ItemDropData entry in Items)
        {
            float rate = whole > 0 ? parentRate * entry.Chance / whole : 0;
            ItemData? item = entry.ItemData;
            if (item is ItemBundleData nested && !nested.AddRates(rates, rate, depth + 1))
                return false;
            if (item is not (null or ItemBundleData))
                rates.Add(new DropRate(entry.ItemId, rate));
        }

        return true;
    }

    private bool AddPreview(List<ItemDropData> entries, int depth)
    {
        if (!ExpandPreview)
        {
            entries.Add(new ItemDropData { ItemId = Id });
            return true;
        }

        if (!CanOpenAt(depth))
            return false;

        foreach (ItemDropData entry in Items)
        {
            ItemData? item = entry.ItemData;
            if (item is ItemBundleData nested && !nested.AddPreview(entries, depth + 1))
                return false;
            if (item is not (null or ItemBundleData))
                entries.Add(entry);
        }

        return true;
    }

    /// <summary>How likely an item drops, from 0 to 1.</summary>
    public readonly record struct DropRate(int ItemId, float Chance);
}
