/*
 * Checks functions that turn plain input into a result: purchase limits in conditions, gaps in the
 * card grid, time until new packs, the place and text of a tooltip, and texts by language. Most
 * are tables of cases in which the expected value is returned by the test method.
 */
using System.Globalization;
using Game.UI.Vip;

namespace Tests;

/// <summary>The store's rules that need no window.</summary>
public sealed class VipStoreRulesTests
{
    /// <summary>
    /// The number behind the first "purchaseCount &lt;" is the limit, with or without the prefix
    /// and with leading zeros allowed. 99999999999 exceeds an int and gives no limit; -1 is only
    /// this test's sign for that.
    /// </summary>
    [TestCase("t_purchaseCount < 3", ExpectedResult = 3)]
    [TestCase("purchaseCount < 2 && purchaseCount < 7", ExpectedResult = 2, TestName = "the first limit counts")]
    [TestCase("t_purchaseCount < 007", ExpectedResult = 7)]
    [TestCase("level > 3", ExpectedResult = -1)]
    [TestCase("t_purchaseCount", ExpectedResult = -1)]
    [TestCase("t_purchaseCount < 99999999999", ExpectedResult = -1, TestName = "a number that is too large is none")]
    [TestCase(null, ExpectedResult = -1)]
    public int ALimitStandsBehindItsWord(string? condition) => SlotChecker.TryGetLimit(condition, out int limit) ? limit : -1;

    /// <summary>
    /// A column has two cells, and a high card (1) needs both. In "01001" the first low card leaves
    /// the cell below it empty before the high card, hence the gap at the second place; the next
    /// two low cards fill a column, so the last high card needs none.
    /// </summary>
    [TestCase("11", ExpectedResult = "00", TestName = "two high cards fill a column each")]
    [TestCase("01", ExpectedResult = "01", TestName = "a high card begins a column of its own")]
    [TestCase("0011", ExpectedResult = "0000")]
    [TestCase("01001", ExpectedResult = "01000")]
    [TestCase("010101", ExpectedResult = "010101")]
    public string CellsStayEmptyBeforeHighCards(string cards) =>
        string.Concat(SubCategory.FindGaps([.. cards.Select(card => card == '1')]).Select(gap => gap ? '1' : '0'));

    /// <summary>
    /// At Monday 00:00 the weekly packs have just changed, so the answer is seven days and not
    /// zero. A type without timed packs gives zero.
    /// </summary>
    [TestCase(VipStoreSubCategoryTypes.DailySpecialPacks, "2026-01-05 22:30", ExpectedResult = "0.01:30")]
    [TestCase(VipStoreSubCategoryTypes.WeeklySpecialPacks, "2026-01-04 23:00", ExpectedResult = "0.01:00",
        TestName = "a week ends with its Sunday")]
    [TestCase(VipStoreSubCategoryTypes.WeeklySpecialPacks, "2026-01-05 00:00", ExpectedResult = "7.00:00",
        TestName = "Monday begins a whole week")]
    [TestCase(VipStoreSubCategoryTypes.Default, "2026-01-05 12:00", ExpectedResult = "0.00:00")]
    public string NewPacksComeAtMidnight(VipStoreSubCategoryTypes type, string now) =>
        VIPStore.GetTimeUntilNewPacks(type, DateTime.Parse(now, CultureInfo.InvariantCulture))
            .ToString(@"d\.hh\:mm", CultureInfo.InvariantCulture);

    /// <summary>
    /// Positions are centres measured from the middle of the window. For a card at 0, x is 50 + 300
    /// = 350 and y is 50 - 100 = -50. At 700 the right side would end at 1350, beyond 800, so x
    /// becomes 700 - 350. At -450 the tooltip would reach down to -600, below -500, so y becomes
    /// -500 + 100.
    /// </summary>
    [TestCase(0, 0, ExpectedResult = "350 -50", TestName = "to the right of the card, with their tops aligned")]
    [TestCase(700, 0, ExpectedResult = "350 -50", TestName = "at the right edge to the left")]
    [TestCase(0, -450, ExpectedResult = "350 -400", TestName = "at the lower edge with their feet aligned")]
    public string ATooltipStaysInItsWindow(float x, float y)
    {
        Vector2 place =
            UGUIItemTooltip.PlaceBeside(new Vector2(x, y), new Vector2(100, 100), new Vector2(600, 200), new Vector2(1600, 1000));
        return $"{place.x} {place.y}";
    }

    /// <summary>
    /// The doubled backslash puts a backslash and an n into the input, which must become a real
    /// line break.
    /// </summary>
    [TestCase("a [FF0000]red[-] word", ExpectedResult = "a <color=#ff0000>red</color> word")]
    [TestCase("[B]fat[/b]\\nnext", ExpectedResult = "<b>fat</b>\nnext")]
    public string DesignTextsGetTheTagsOfTheCanvas(string text) => UGUIItemTooltip.ConvertPlexiText(text);

    [Test]
    public void ATextAnswersOnlyInItsOwnLanguages()
    {
        var text = new VipStoreData.Locale { Values = [new(Language.English, "one"), new(Language.English, "two")] };
        // On a hit the first entry of the language wins. On a miss the result is false, yet the
        // out value still carries the last entry.
        Assert.That((text.TryGetValue(Language.English, out string first), first), Is.EqualTo((true, "one")));
        Assert.That((text.TryGetValue(Language.German, out string none), none), Is.EqualTo((false, "two")),
            "the last one, for whoever asks");
        Assert.That(VipStoreData.CreateColor([1, 1, 1]), Is.EqualTo(Color.clear));
    }
}
