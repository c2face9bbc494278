using System.Text.RegularExpressions;

namespace Builder;

/// <summary>Whatever the game pays with can be spent, and whatever a price asks for can be earned, not only bought.</summary>
public sealed partial class CurrencyUseCheck : IContentCheck
{
    /// <summary>Tries, points and materials that code hands out or uses up without a price in any table.</summary>
    private static readonly HashSet<CurrencyType> s_ofCode =
    [
        CurrencyType.Stamina, CurrencyType.ModuleUpgradePoints, CurrencyType.RaidTicket, CurrencyType.Monocrystal, CurrencyType.CrewExp,
        CurrencyType.VipPoints, CurrencyType.BattlepassExp, CurrencyType.DestroyerExp, CurrencyType.DestroyerShipsExp,
        CurrencyType.DestroyerTry, CurrencyType.TitanLife, CurrencyType.ClanBossLife,
    ];

    /// <summary>What only code takes, and tables pay.</summary>
    private static readonly HashSet<CurrencyType> s_takenByCode = [CurrencyType.InfernoKey];

    /// <summary>What the real-money store sells, and the bundles, of which each counts where somebody names it.</summary>
    private static readonly string[] s_sold = ["remote/IAPStore/", "remote/ItemStorage.table", "data/items/bundle_data/"];

    public void Run(ContentBuild build)
    {
        // The page of events holds the presents of the winter.
        List<SourceFile> files = [.. new[] { "remote", "data", "missions", "ui/windows/Live" }.SelectMany(folder => build.Files(folder))
            .Where(file => !file.Path.StartsWith("data/items/currency_data/"))];
        string tables = Join(files);

        // A ranking that counts a currency is worth gathering it for, and pays none of it.
        HashSet<string> counted = [.. Counted.Matches(tables).Select(match => match.Groups[1].Value)];
        HashSet<int> paid = FindItems(tables);
        HashSet<int> earned = FindItems(Join(files.Where(file => !s_sold.Any(file.Path.StartsWith))));
        HashSet<CurrencyType> asked = [.. Prices(build).OfType<ResourcePrice>().Select(price => price.Resource)];
        HashSet<CurrencyType> ofEvents = [.. GeneralData.Current.DynamicCurrencyConfig.Schedule.Select(period => period.Currency)];

        foreach (CurrencyData currency in CurrencyStorage.Instance.Items)
        {
            if (!Enum.TryParse(currency.InternalName, out CurrencyType type) || s_ofCode.Contains(type) || ofEvents.Contains(type))
                continue;

            bool isAsked = asked.Contains(type) || s_takenByCode.Contains(type) || counted.Contains($"{currency.Id}");
            if (paid.Contains(currency.Id) && !isAsked)
                build.Error(currency, $"players earn {type}, and nothing takes it: give it a price in an open shop, or a ranking");
            else if (isAsked && !earned.Contains(currency.Id))
                build.Error(currency, $"{type} is asked for, and {(paid.Contains(currency.Id) ? "only money buys" : "nothing pays")} it");
        }
    }

    private static string Join(IEnumerable<SourceFile> files) => string.Join('\n', files.Select(file => Comment.Replace(file.Text, "")));

    /// <summary>All that the tables name, with what lies in it.</summary>
    private static HashSet<int> FindItems(string tables)
    {
        HashSet<int> found = [];
        var open = new Stack<int>(ItemId.Matches(Counted.Replace(tables, "")).Select(match => int.Parse(match.Value)));
        while (open.TryPop(out int id))
        {
            if (found.Add(id))
                ItemBundleData.Get(id)?.Items.ForEach(entry => open.Push(entry.ItemId));
        }

        return found;
    }

    /// <summary>The shop of blueprints has no tab, so nobody can pay there.</summary>
    private static IEnumerable<SyncPriceBase?> Prices(ContentBuild build) =>
        from section in ServedRecords.PropertiesOf(typeof(GeneralData))
        where section.Name is not (nameof(GeneralData.ItemStorage) or nameof(GeneralData.BlueprintsStore))
        let value = section.GetValue(GeneralData.Current)
        where value is not null
        from found in ServedRecords.Walk(build, value)
        from price in found.Record switch
        {
            StoreSlot slot => ItemBundleData.Get(slot.ItemBundleId)?.Items.Select(entry => entry.Price) ?? [],
            SyncPriceBase own => [own],
            _ => [],
        }
        select price;

    [GeneratedRegex(@"(?m)(^|\s)# .*$")] private static partial Regex Comment { get; }
    [GeneratedRegex(@"(?:CurrencyGain *\| *|currencyId: *)(\d+)")] private static partial Regex Counted { get; }
    [GeneratedRegex(@"\b\d{5,7}\b")] private static partial Regex ItemId { get; }
}
