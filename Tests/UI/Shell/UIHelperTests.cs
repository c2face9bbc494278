/*
 * Checks the rules by which the interface writes durations, shortens text, reads colours, finds
 * rank rewards and picks texture bundles. The helpers are called directly, without a player or a
 * window, so the arguments of the cases hold the whole situation.
 */
namespace Tests;

/// <summary>The helpers' small rules.</summary>
public sealed class UIHelperTests
{
    /// <summary>
    /// 93784 seconds are 86400 + 7200 + 180 + 4. With days that is 01:02:03:04; without them the
    /// day is folded into the hours as 26, and hours may grow to three digits.
    /// </summary>
    [TestCase(0, false, ExpectedResult = "00:00:00")]
    [TestCase(93784, true, ExpectedResult = "01:02:03:04")]
    [TestCase(93784, false, ExpectedResult = "26:03:04")]
    [TestCase(123 * 3600, false, ExpectedResult = "123:00:00")]
    public string Durations(int seconds, bool withDays) => UIHelper.TimeSpanToString(TimeSpan.FromSeconds(seconds), withDays);

    /// <summary>
    /// A line break cuts the text even below the limit, and a text exactly as long as the limit
    /// gets no dots.
    /// </summary>
    [TestCase("abc\r\ndef", 10, ExpectedResult = "abc...")]
    [TestCase("abcdef", 3, ExpectedResult = "abc...")]
    [TestCase("abc", 3, ExpectedResult = "abc")]
    public string Shortening(string text, int limit) => UIHelper.GetTextShortened(text, limit);

    /// <summary>
    /// Colour names, the three-digit form and null fall back to white instead of throwing.
    /// </summary>
    [TestCase("ff8000", ExpectedResult = "FF8000")]
    [TestCase("orange", ExpectedResult = "FFFFFF")]
    [TestCase("f80", ExpectedResult = "FFFFFF")]
    [TestCase(null, ExpectedResult = "FFFFFF")]
    public string WhatIsNoColourIsWhite(string? text) => PlexiText.EncodeColor(PlexiText.ParseColor(text, 0));

    /// <summary>
    /// Counts of 1, 2 and 10 cover rank 0, ranks 1 to 2 and ranks 3 to 12. Rank 13 lies behind
    /// them: no reward, and the start is the sum of the counts, 13.
    /// </summary>
    [TestCase(0, 1, 0)]
    [TestCase(2, 2, 1)]
    [TestCase(3, 10, 3)]
    [TestCase(13, null, 13)]
    public void ARankFindsItsBracket(int rank, int? size, int start)
    {
        UIHelper.GetRewardByRank([new() { count = 1 }, new() { count = 2 }, new() { count = 10 }], rank,
            out ArenaLeagueReward? reward, out int first);
        Assert.That((reward?.count, first), Is.EqualTo((size, start)));
    }

    /// <summary>
    /// Upper and lower case of the folder make no difference, and "remote" matters beneath offers
    /// but not beneath bg.
    /// </summary>
    [TestCase("Offers/Remote/x", ExpectedResult = BundleType.UI_RemoteOfferTextures)]
    [TestCase("offers/summer", ExpectedResult = BundleType.UI_OfferTextures)]
    [TestCase("incredible_ship/Vesperal", ExpectedResult = BundleType.UI_OfferTextures,
        TestName = "an event's ship shares its picture with the offers")]
    [TestCase("bg/remote/lobby", ExpectedResult = BundleType.UI_Textures)]
    public BundleType APictureLiesInTheBundleOfItsFolder(string name) => UITexture.GetTextureBundle(name);
}
