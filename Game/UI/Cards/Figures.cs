using System.Globalization;

namespace Game.UI;

/// <summary>Numbers as cards and results show them.</summary>
public static class Figures
{
    private static readonly string[] s_small =
        [.. Enumerable.Range(0, 256).Select(number => number.ToString(CultureInfo.InvariantCulture))];

    /// <summary>A share from 0 to 1. Nothing is no share of anything, so a whole of 0 gives 0.</summary>
    public static float Share(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;

    /// <summary>A fraction in whole percent, cut. A difference is often a hair short, and 0.5 - 0.4 still gives 10.</summary>
    public static int Percent(float fraction) => (int)MathF.Floor(fraction * 100 + 0.001f);

    /// <summary>With digit groups: 48,200.</summary>
    public static string Grouped(long number) => number.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>Grouped up to six digits, and abbreviated from there on.</summary>
    public static string Short(long number) => number < 1_000_000 ? Grouped(number) : NumberFormatHelper.Format(number);

    /// <summary>With its sign: +12, -5, 0.</summary>
    public static string Signed(long number) => number > 0 ? "+" + Grouped(number) : Grouped(number);

    /// <summary>The bare digits. Small numbers are made once, so that a countdown leaves no garbage.</summary>
    public static string Plain(int number) =>
        (uint)number < s_small.Length ? s_small[number] : number.ToString(CultureInfo.InvariantCulture);

    /// <summary>A power as a whole number, halves to even. That of an empty fleet is far below 0, and counts as 0.</summary>
    public static long Rounded(float power) => (long)MathF.Round(MathF.Max(0, power));

    /// <summary>One ship's power, the same wherever it stands: cut, so that nothing claims a point more than another.</summary>
    public static long Whole(float power) => (long)MathF.Floor(MathF.Max(0, power));
}
