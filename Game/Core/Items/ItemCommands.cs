using System.Globalization;

namespace Game.Core;

/// <summary>Commands for scripts and <c>--run</c>. Items and ships are given by id or by name.</summary>
public static class ItemCommands
{
    private static Inventory Inventory => PlayerData.Current.Inventory;

    /// <summary>Pays like a reward: a bundle is opened.</summary>
    [DevCommand("give")]
    public static string Give(string[] arguments)
    {
        (ItemData item, int count) = ReadItemAndCount(arguments, "give ITEM COUNT");
        List<SecureItemPack> packs = ItemHelper.Process(new SecureItemPack(item.Id, count));
        Inventory.AddRange(packs);
        DataSync.CommitAll();
        return string.Join('\n', packs.Select(pack => Holding(pack.ItemData!)));
    }

    [DevCommand("take")]
    public static string Take(string[] arguments)
    {
        (ItemData item, int count) = ReadItemAndCount(arguments, "take ITEM COUNT");
        int taken = Inventory.Remove(item.Id, count);
        DataSync.CommitAll();
        return $"took {taken}; {Holding(item)}";
    }

    /// <summary>For each item, the share of the rolls in which it dropped, beside what the preview promises.</summary>
    [DevCommand("roll")]
    public static string Roll(string[] arguments)
    {
        (ItemData item, int times) = ReadItemAndCount(arguments, "roll BUNDLE TIMES");
        ItemBundleData bundle = item as ItemBundleData ?? throw new ArgumentException($"{Label(item)} is no bundle");
        var hits = Enumerable.Range(0, times)
            .SelectMany(_ => bundle.RollDrop(stackSameItems: false)).CountBy(pack => pack.Id).ToDictionary();
        return string.Join('\n',
            from rate in bundle.GetNormalizedDropData()
            group rate.Chance by rate.ItemId into chances
            let share = (float)hits.GetValueOrDefault(chances.Key) / times
            select FormattableString.Invariant(
                $"{100 * share,6:0.00} % (expected {100 * chances.Sum():0.00}) {Label(ItemData.Get(chances.Key)!)}"));
    }

    /// <summary>By id, by the name on the screen, or by that of the tables, which holds in every language.</summary>
    internal static T Find<T>(string idOrName, Func<int, T?> get, IReadOnlyList<T> all, string kind) where T : class, IStorageData =>
        (int.TryParse(idOrName, out int id)
            ? get(id)
            : all.FirstOrDefault(record => IsName(idOrName, record.Name))
                ?? all.FirstOrDefault(record => IsName(idOrName, (record as ItemData)?.InternalName)))
        ?? throw new ArgumentException($"There is no {kind} {idOrName}");

    internal static string Label(IStorageData record) => $"{record.Id} {record.Name}".TrimEnd();

    private static bool IsName(string text, string? name) => text.Equals(name, StringComparison.OrdinalIgnoreCase);

    private static string Holding(ItemData item) => $"{Label(item)}: {Inventory.GetCount(item.Id)} held";

    private static (ItemData, int) ReadItemAndCount(string[] arguments, string usage)
    {
        if (arguments.Length < 2 || !int.TryParse(arguments[^1], CultureInfo.InvariantCulture, out int count) || count < 1)
            throw new ArgumentException(usage);

        // The tables call a ship's blueprint like the ship itself, which is more likely meant.
        ItemData[] all = [.. ItemStorage.KnownTypes.SelectMany(type => ItemStorage.Instance.GetStorageByItemType(type)!.Records)
            .Cast<ItemData>().OrderBy(known => known is HeroTicketData ? 0 : 1)];
        return (Find(string.Join(' ', arguments[..^1]), ItemData.Get, all, "item"), count);
    }
}
