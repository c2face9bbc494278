/*
 * Holds the ids among the currency constants against the currency table and a few fixed numbers,
 * then looks for a label symbol for each currency that bundle entries are priced in. An empty
 * currency table ends Run before either step.
 */
using System.Reflection;

namespace Builder;

/// <summary>Each currency that code names is an item of its own, and those in prices can be drawn in a label.</summary>
public sealed class CurrenciesCheck : IContentCheck
{
    // Built-in rewards and result windows pay these by number.
    private static readonly Dictionary<string, int> s_fixedIds = new()
    {
        [nameof(CurrencyStorage.Constants.SilverId)] = 11490,
        [nameof(CurrencyStorage.Constants.GoldId)] = 11456,
        [nameof(CurrencyStorage.Constants.TeamExpId_Tooltip)] = 14727,
    };

    public void Run(ContentBuild build)
    {
        if (CurrencyStorage.Instance.Count == 0)
            return;

        CheckConstants(build, CurrencyStorage.Const);
        CheckSymbols(build);
    }

    private static void CheckConstants(ContentBuild build, CurrencyStorage.Constants constants)
    {
        // Maps an id to the first constant that claimed it, so that a clash can name both.
        Dictionary<int, string> owners = [];
        foreach (PropertyInfo constant in typeof(CurrencyStorage.Constants).GetProperties())
        {
            // The cast needs each public property of Constants to be an int; one of another type
            // would throw here.
            int id = (int)constant.GetValue(constants)!;
            // A constant gets one report at most, as the first failing test ends the chain. One
            // without a fixed number is compared with its own id and passes the last test.
            if (!CurrencyData.Exist(id))
                build.Error(constants, $"{constant.Name} is {id}, which is no currency");
            else if (!owners.TryAdd(id, constant.Name))
                build.Error(constants, $"{constant.Name} and {owners[id]} are both {id}");
            else if (s_fixedIds.GetValueOrDefault(constant.Name, id) != id)
                build.Error(constants, $"{constant.Name} must be {s_fixedIds[constant.Name]}");
        }
    }

    private static void CheckSymbols(ContentBuild build)
    {
        if (build.Find("builtin/data/label_symbols.table") is not { } symbols)
            return;

        IEnumerable<CurrencyType> inBundles = ItemBundleStorage.Instance.Items.SelectMany(bundle => bundle.Items)
            .Select(entry => entry.Price).OfType<ResourcePrice>().Select(price => price.Resource);
        // Silver and gold are tested even where no bundle asks for them.
        foreach (CurrencyType currency in inBundles.Union([CurrencyType.Silver, CurrencyType.Gold]))
        {
            if (currency != CurrencyType.DynamicCurrency && !symbols.Text.Contains($"Symbol_{currency}"))
                build.Report.Error(symbols.At(1), $"prices in {currency} need the symbol [Symbol_{currency}]");
        }
    }
}
