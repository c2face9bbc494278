using System.Text.RegularExpressions;

namespace Builder;

/// <summary>Whatever the game pays with can be spent, and whatever a price asks for can be earned.</summary>
public sealed partial class CurrencyUseCheck : IContentCheck
{
    /// <summary>Tries, points and materials that code hands out or uses up without a price in any table.</summary>
    private static readonly HashSet<CurrencyType> s_ofCode =
    [
        CurrencyType.Stamina, CurrencyType.ModuleUpgradePoints, CurrencyType.RaidTicket, CurrencyType.Monocrystal, CurrencyType.CrewExp,
        CurrencyType.VipPoints, CurrencyType.BattlepassExp, CurrencyType.DestroyerExp, CurrencyType.DestroyerShipsExp,
        CurrencyType.DestroyerTry, CurrencyType.TitanLife, CurrencyType.ClanBossLife, CurrencyType.InfernoKey,
    ];

    /// <summary>Shops that no window opens: one has no tab, the other's flagship doesn't fly.</summary>
    private static readonly HashSet<string> s_closed = [nameof(GeneralData.BlueprintsStore), nameof(GeneralData.DreadnoughtVendorStore)];

    public void Run(ContentBuild build)
    {
        string tables = string.Join('\n', new[] { "remote", "data", "missions" }.SelectMany(folder => build.Files(folder))
            .Where(file => !file.Path.StartsWith("data/items/currency_data/")).Select(file => Comment.Replace(file.Text, "")));

        // A ranking that counts a currency is worth gathering it for, and pays none of it.
        HashSet<string> counted = [.. Counted.Matches(tables).Select(match => match.Groups[1].Value)];
        HashSet<string> paid = [.. ItemId.Matches(Counted.Replace(tables, "")).Select(match => match.Value)];
        HashSet<CurrencyType> asked = [.. Prices(build).OfType<ResourcePrice>().Select(price => price.Resource)];
        HashSet<CurrencyType> ofEvents = [.. GeneralData.Current.DynamicCurrencyConfig.Schedule.Select(period => period.Currency)];

        foreach (CurrencyData currency in CurrencyStorage.Instance.Items)
        {
            if (!Enum.TryParse(currency.InternalName, out CurrencyType type) || s_ofCode.Contains(type) || ofEvents.Contains(type))
                continue;

            bool isPaid = paid.Contains($"{currency.Id}"), isAsked = asked.Contains(type) || counted.Contains($"{currency.Id}");
            if (isPaid && !isAsked)
                build.Error(currency, $"players earn {type}, and nothing takes it: give it a price in an open shop, or a ranking");
            else if (isAsked && !isPaid)
                build.Error(currency, $"{type} is asked for, and nothing pays it");
        }
    }

    private static IEnumerable<SyncPriceBase?> Prices(ContentBuild build) =>
        from section in ServedRecords.PropertiesOf(typeof(GeneralData))
        where section.Name != nameof(GeneralData.ItemStorage) && !s_closed.Contains(section.Name)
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
    [GeneratedRegex(@"\b\d{5}\b")] private static partial Regex ItemId { get; }
}
