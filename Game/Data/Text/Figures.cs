using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Data;

/// <summary>
/// Writes the numbers that players read, alike in all languages: groups of three parted by a blank, and a point before decimals. A text's
/// line never ends inside a number.
/// </summary>
public static partial class Figures
{
    private static readonly NumberFormatInfo s_numbers = new() { NumberGroupSeparator = " ", PercentPositivePattern = 1 };
    private static readonly Writer s_writer = new();
    private static readonly string[] s_small = [.. Enumerable.Range(0, 256).Select(number => number.ToString(s_numbers))];

    private static string PercentSign => TextStorage.ChosenLanguage is Language.English or Language.Polish ? "%" : " %";

    /// <summary>All digits: 48 200. Small numbers are made once, so that a countdown leaves no garbage.</summary>
    public static string Grouped(long number) =>
        (ulong)number < (ulong)s_small.Length ? s_small[number] : NumberFormatHelper.DividedFormat(number);

    /// <summary>Only the damage to an event's boss has commas, in the battle and in its result: 48,200.</summary>
    public static string WithCommas(long number) => NumberFormatHelper.DividedFormat(number, ",");

    /// <summary>The bare digits of what a number only names, such as a player.</summary>
    public static string Id(int number) => number.ToString(s_numbers);

    /// <summary>With its sign: +12, -5, 0.</summary>
    public static string Signed(long number) => number > 0 ? "+" + Grouped(number) : Grouped(number);

    /// <summary>For counters in a narrow place: all digits below ten thousand, and 12.34k from there on.</summary>
    public static string Short(long number) => Math.Abs(number) < 10_000 ? Grouped(number) : NumberFormatHelper.BaseFormat(number);

    /// <summary>As <see cref="Short"/>, for places that hold five digits beside the letter.</summary>
    public static string Wide(long number) => Math.Abs(number) < 1_000_000 ? Grouped(number) : NumberFormatHelper.Format(number);

    /// <summary>With the decimals that it has, but not more than asked for: 3, 3.5.</summary>
    public static string Decimal<T>(T number, int most = 1) where T : IFormattable =>
        number.ToString("#,0." + new string('#', most), s_numbers);

    /// <summary>Always with as many decimals, as columns of small gains want it: 25.00.</summary>
    public static string Exact<T>(T number, int decimals = 2) where T : IFormattable => number.ToString($"N{decimals}", s_numbers);

    /// <summary>
    /// Numbers amid other signs: <c>Text($"{held} / {needed}")</c>. A percent sign keeps the distance that the language's texts give it.
    /// </summary>
    public static string Text(FormattableString text) => text.ToString(s_writer).Replace("%", PercentSign);

    /// <summary>
    /// Fills the placeholders of a text. <c>{0} {0:ship|ships}</c> chooses the word by the number: the first stands only after 1, so the
    /// second has to suit all others that occur.
    /// </summary>
    public static string Fill(string text, params object?[] values) => string.Format(s_writer, text, values);

    /// <summary>Groups the digits of a text that was put together elsewhere, as by a formula.</summary>
    public static string Regroup(string text) => Digits().Replace(text, digits => Grouped(long.Parse(digits.ValueSpan, s_numbers)));

    /// <summary>A share from 0 to 1. Nothing is no share of anything, so a whole of 0 gives 0.</summary>
    public static float Share(double part, double whole) => whole > 0 ? (float)Math.Clamp(part / whole, 0, 1) : 0;

    /// <summary>A fraction in whole percent, cut. A difference is often a hair short, and 0.5 - 0.4 still gives 10.</summary>
    public static int Percent(float fraction) => (int)MathF.Floor(fraction * 100 + 0.001f);

    /// <summary>A power as a whole number, halves to even. That of an empty fleet is far below 0, and counts as 0.</summary>
    public static long Rounded(float power) => (long)MathF.Round(MathF.Max(0, power));

    /// <summary>One ship's power, the same wherever it stands: cut, so that nothing claims a point more than another.</summary>
    public static long Whole(float power) => (long)MathF.Floor(MathF.Max(0, power));

    [GeneratedRegex(@"(?<![\d.])\d{4,18}(?!\d)")]
    private static partial Regex Digits();

    /// <summary>Gives numbers that stand in a placeholder without a format of its own the usual one.</summary>
    private sealed class Writer : IFormatProvider, ICustomFormatter
    {
        public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : s_numbers;

        public string Format(string? format, object? arg, IFormatProvider? formatProvider) => arg switch
        {
            _ when format?.Split('|') is [var one, var several] => arg is 1 or 1L ? one : several,
            int or long or uint or short or byte when format is null => Grouped(Convert.ToInt64(arg, s_numbers)),
            float or double or decimal when format is null => Decimal((IFormattable)arg),
            IFormattable value => value.ToString(format, s_numbers),
            _ => $"{arg}",
        };
    }
}
