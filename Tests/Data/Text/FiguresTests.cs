/*
 * Checks the forms in which numbers are shown: shortened with k, m or b, grouped by thousands, or
 * set into a text. NumberFormatHelper is tested on bare amounts, and Figures on whole texts, where
 * a placeholder's own format, the count and the language have a say.
 */
namespace Tests;

public sealed class FiguresTests : EngineTest
{
    /// <summary>
    /// Shortened amounts are cut and not rounded: 999999 gives 999.99k. The wide form begins to
    /// shorten at a million, the usual one at 10000, and b is the largest unit, so 1234567890123
    /// stays at 1234b.
    /// </summary>
    [TestCase(-12345, "-12345", "-12345", "-12 345")]
    [TestCase(-123, "-123", "-123", "-123")]
    [TestCase(0, "0", "0", "0")]
    [TestCase(9999, "9999", "9999", "9 999")]
    [TestCase(10000, "10000", "10k", "10 000")]
    [TestCase(19990, "19990", "19.99k", "19 990")]
    [TestCase(1150000, "1150k", "1.15m", "1 150 000")]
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

    /// <summary>
    /// Here fractions are rounded, 3.46 to 3.5. A format such as 00 switches grouping off, and a
    /// pair of words is chosen by the number.
    /// </summary>
    [TestCase("{0} / {1}", "9 / 12 500", 9, 12_500L)]
    [TestCase("{0}, {1}", "3.5, 1 200", 3.46f, 1200.0)]
    [TestCase("{0:0.00}, {1:00}:{2:00}", "1.50, 07:05", 1.5, 7, 5)]
    [TestCase("{0} {1}", "Gunship -4 000", "Gunship", -4000)]
    [TestCase("{0} {0:ship|ships}, {1} {1:ship|ships}", "1 ship, 2 ships", 1, 2)]
    public void NumbersInATextHaveTheUsualFormUnlessItAsksForAnother(string text, string expected, params object[] values) =>
        Assert.That(Figures.Fill(text, values), Is.EqualTo(expected));

    [TestCase("First time +6500, then 800", ExpectedResult = "First time +6 500, then 800")]
    [TestCase("0.12345", ExpectedResult = "0.12345")]
    public string Regroups(string text) => Figures.Regroup(text);

    [TestCase(Language.English, ExpectedResult = "+1 200.50%")]
    [TestCase(Language.French, ExpectedResult = "+1 200.50 %")]
    public string APercentSignStandsAsInTheLanguagesTexts(Language language)
    {
        // Has to be set before the text is made, as the language decides whether a space stands
        // before the percent sign.
        TextStorage.ChosenLanguage = language;
        return Figures.Text($"+{1200.5:N2}%");
    }
}
