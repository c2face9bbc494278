/*
 * Checks how StringUtils masks, removes and finds forbidden words. A small dictionary is put in
 * before each test, and every case then compares what comes back for one text. Masking and removal
 * change the message by reference, while finding only answers yes or no for a locale.
 */
namespace Tests;

public sealed class StringUtilsTests : EngineTest
{
    /// <summary>
    /// The first list is split by lines, the second by spaces. Both bl and blast are listed to show
    /// which one wins: bl does, so blast becomes **ast.
    /// </summary>
    [SetUp]
    public void LearnWords() => StringUtils.UseDictionaries("坏话\nDrat\n.*skipped\n", "blast drat bl  Upper");

    [TestCase("What a dick, two dicks!", "What a ****, two *****!", TestName = "whole words, also with an s")]
    [TestCase("first class", "first class", TestName = "but not inside others")]
    [TestCase("Oh DRAT it", "Oh **** it", TestName = "a word is found in any case, and masked as it was written")]
    [TestCase("undrated drat", "un****ed ****", TestName = "words of the dictionary are found inside others, everywhere")]
    [TestCase("blast", "**ast", TestName = "the shortest word wins")]
    [TestCase("这是坏话吗", "这是**吗")]
    [TestCase("upper skipped", "upper skipped", TestName = "entries with capitals and expressions find nothing")]
    public void Masks(string message, string masked)
    {
        StringUtils.ReplaceDirtyWords(ref message);

        Assert.That(message, Is.EqualTo(masked));
    }

    [Test]
    public void WhatIsLeftOfARemovedWordIsLookedAtAgain()
    {
        // Taking drat out of the middle joins dr and at into a new drat, so a single pass would
        // leave "drat x".
        string message = "drdratat x";
        StringUtils.FilterByFoulDic(ref message, replaceWithEmptyString: true);

        Assert.That(message, Is.EqualTo(" x"));
    }

    [TestCase("хуйня", null, ExpectedResult = true)]
    [TestCase("xyйня", "ru", ExpectedResult = true, TestName = "letters that only look alike")]
    [TestCase("хуйня", "en", ExpectedResult = false)]
    [TestCase("an ass", "ru", ExpectedResult = false)]
    [TestCase("an ass", "en", ExpectedResult = true)]
    [TestCase("drat", "cn", ExpectedResult = false, TestName = "no other language is looked at")]
    [TestCase("Pale Moon", null, ExpectedResult = false)]
    [TestCase("EmberCaptain", null, ExpectedResult = false, TestName = "names that the game gives out itself")]
    [TestCase("DeepRider", null, ExpectedResult = false, TestName = "all of them")]
    public bool Finds(string name, string? locale) => StringUtils.ContainsDirtyWord(name, locale);

    [Test]
    public void NoMessageStopsTheGame()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        // 30,000 letters, Cyrillic and Latin in turn. The answer is dropped; the time is compared
        // only once the call has returned.
        _ = StringUtils.ContainsDirtyWord(string.Concat(Enumerable.Repeat("пpеeбb", 5000)), "ru");

        Assert.That(watch.Elapsed.TotalSeconds, Is.LessThan(5));
    }
}
