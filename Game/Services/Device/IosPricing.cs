using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Services;

/// <summary>
/// The prices that a mobile store allows, by currency. A table that can't be read is empty, and prices are then whole numbers.
/// </summary>
public sealed partial class IosPricing
{
    private const string RESOURCE = "data/ios_pricing_csv";

    private static IosPricing? s_instance;

    private readonly Dictionary<string, List<Locale>> m_currencyToLocales = [];

    /// <param name="table">One column for each country, whose first cell names it: <c>"Germany (EUR)"</c>.</param>
    internal IosPricing(string? table)
    {
        try
        {
            Read(table ?? "");
        }
        catch (ArgumentOutOfRangeException)
        {
            KzLog.Error("The table of store prices has a row that is too short");
            m_currencyToLocales.Clear();
        }
    }

    static IosPricing() => App.reset += () => s_instance = null;

    public static IosPricing Instance => s_instance ??= new IosPricing(Assets.BuiltIn<TextAsset>(RESOURCE)?.text);

    /// <summary>The allowed price that is nearest; of two equally near ones the lower.</summary>
    public decimal GetNearestValue(string currencyCode, decimal value)
    {
        if (m_currencyToLocales.GetValueOrDefault(currencyCode) is not [{ Prices: { Count: > 0 } prices }, ..])
            return Math.Round(value, MidpointRounding.ToEven);

        int index = prices.BinarySearch(value);
        if (index >= 0)
            return prices[index];

        int next = ~index;
        return next == 0 ? prices[0]
            : next == prices.Count ? prices[^1]
            : prices[next] - value < value - prices[next - 1] ? prices[next]
            : prices[next - 1];
    }

    [GeneratedRegex("\"(.+)\\((.+)\\)\"")]
    private static partial Regex Header();

    private void Read(string table)
    {
        string[] lines = table.Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        List<string>[] rows = [.. lines.Select(line => line.Split(',').ToList())];
        for (int column = 0; column < rows.FirstOrDefault()?.Count; column++)
        {
            if (Header().Match(rows[0][column]) is not { Success: true, Groups: var names })
                continue;

            List<decimal> prices = [];
            foreach (List<string> row in rows.Skip(1))
            {
                if (decimal.TryParse(row[column].Trim('"'), NumberStyles.Number, CultureInfo.InvariantCulture, out decimal price))
                    prices.Add(price);
            }

            prices.Sort();
            string currency = names[2].Value;
            if (!m_currencyToLocales.TryGetValue(currency, out List<Locale>? locales))
                m_currencyToLocales[currency] = locales = [];
            locales.Add(new Locale(names[1].Value, prices));
        }
    }

    /// <param name="Prices">The lowest first.</param>
    public sealed record Locale(string Country, List<decimal> Prices);
}
