using System.Globalization;

namespace Game.Data;

/// <summary>Short and grouped forms of amounts. Digits are cut, never rounded up: 999,999 is not yet a million.</summary>
public static class NumberFormatHelper
{
    private const long THOUSAND = 1_000;
    private const long MILLION = 1_000_000;
    private const long BILLION = 1_000_000_000;

    /// <summary>The short form that keeps five digits, for wide places.</summary>
    public static string Format(long amount) => amount switch
    {
        >= 100 * BILLION => Shorten(amount, BILLION, 2, "b"),
        >= 10 * BILLION => Shorten(amount, MILLION, 0, "m"),
        >= BILLION => Shorten(amount, MILLION, 1, "m"),
        >= 100 * MILLION => Shorten(amount, MILLION, 2, "m"),
        >= 10 * MILLION => Shorten(amount, THOUSAND, 0, "k"),
        >= MILLION => Shorten(amount, THOUSAND, 1, "k"),
        _ => amount.ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>The short form of most counters.</summary>
    public static string BaseFormat(long amount) => amount switch
    {
        >= 1000 * BILLION => Shorten(amount, BILLION, 0, "b"),
        >= 100 * BILLION => Shorten(amount, BILLION, 1, "b"),
        >= BILLION => Shorten(amount, BILLION, 2, "b"),
        >= 100 * MILLION => Shorten(amount, MILLION, 1, "m"),
        >= MILLION => Shorten(amount, MILLION, 2, "m"),
        >= 10 * THOUSAND => Shorten(amount, THOUSAND, 2, "k"),
        _ => amount.ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>In double precision, where 1.15 lies a hair below itself and gives 1.14.</summary>
    public static double Truncate(double value, int digits)
    {
        double scale = Math.Pow(10, digits);
        return Math.Truncate(scale * value) / scale;
    }

    /// <summary>All digits, in groups of three.</summary>
    public static string DividedFormat(long amount, string divider = " ") =>
        amount.ToString("#,0", CultureInfo.InvariantCulture).Replace(",", divider);

    /// <summary>Cuts whole numbers: a purse of 19,990 holds 19.99k, which as a floating-point product would be a hair less.</summary>
    private static string Shorten(long amount, long unit, int digits, string suffix)
    {
        long step = unit / (long)Math.Pow(10, digits);
        return ((decimal)(amount / step * step) / unit).ToString("0.##", CultureInfo.InvariantCulture) + suffix;
    }
}
