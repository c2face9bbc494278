/*
 * Pins the three number formats of NumberFormatHelper side by side, so that a change to one shows
 * in the same row as the others.
 */
namespace Tests;

public sealed class NumberFormatTests
{
    /// <summary>
    /// Digits are cut, not rounded: 999999 gives "999.99k" in the usual form. That form shortens
    /// from 10000 on, while the wide one still writes 999999 in full and turns to "1000k" at
    /// 1000000.
    /// </summary>
    [TestCase(-12345, "-12345", "-12345", "-12 345")]
    [TestCase(-123, "-123", "-123", "-123")]
    [TestCase(0, "0", "0", "0")]
    [TestCase(9999, "9999", "9999", "9 999")]
    [TestCase(10000, "10000", "10k", "10 000")]
    [TestCase(999999, "999999", "999.99k", "999 999")]
    [TestCase(1000000, "1000k", "1m", "1 000 000")]
    [TestCase(1234567, "1234.5k", "1.23m", "1 234 567")]
    [TestCase(12345678, "12345k", "12.34m", "12 345 678")]
    [TestCase(123456789, "123.45m", "123.4m", "123 456 789")]
    [TestCase(1234567890, "1234.5m", "1.23b", "1 234 567 890")]
    [TestCase(12345678901, "12345m", "12.34b", "12 345 678 901")]
    [TestCase(123456789012, "123.45b", "123.4b", "123 456 789 012")]
    [TestCase(1234567890123, "1234.56b", "1234b", "1 234 567 890 123")]
    public void Formats(long amount, string wide, string usual, string grouped) => Assert.That(
        (NumberFormatHelper.Format(amount), NumberFormatHelper.BaseFormat(amount), NumberFormatHelper.DividedFormat(amount)),
        Is.EqualTo((wide, usual, grouped)));
}
