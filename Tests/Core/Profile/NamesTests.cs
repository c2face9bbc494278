/*
 * Checks that text typed by players can't break the mark-up of the labels that show it:
 * Names.GetInputTextValidated cleans what was typed, and Names.GetMessageFormatted keeps tags in a
 * message readable as text.
 */
namespace Tests;

/// <summary>What players have typed, on its way into a label.</summary>
public sealed class NamesTests
{
    /// <summary>
    /// A limit of 0 means none. The nested case needs repeated removal, as taking out the inner tag
    /// joins the rest into a new one. With a limit of 10, "ab[/sen]cdef" is cut to "ab[/sen]cd"
    /// before the tag goes. The rocket takes two UTF-16 units, so a limit of 3 would split it.
    /// </summary>
    [TestCase("a\tb\r\nc", 0, ExpectedResult = "abc")]
    [TestCase("a[/sen]b", 0, ExpectedResult = "ab")]
    [TestCase("a[/s[/s[/sen]en]en]b", 0, ExpectedResult = "ab", TestName = "pieces don't join into a closing tag")]
    [TestCase("[/s\nen]x", 0, ExpectedResult = "x", TestName = "nor does a line break hide one")]
    [TestCase("ab[/sen]cdef", 10, ExpectedResult = "abcd", TestName = "the cut comes first")]
    [TestCase("ab🚀", 3, ExpectedResult = "ab", TestName = "half a character is dropped")]
    [TestCase("ab🚀c", 4, ExpectedResult = "ab🚀")]
    public string Cleaning(string typed, int limit) => Names.GetInputTextValidated(typed, limit);

    /// <summary>
    /// Stripping removes the tags that a label would obey, so getting the typed text back shows
    /// that none of its own tags took effect.
    /// </summary>
    [TestCase("[b]x")]
    [TestCase("[FF0000]red[-]")]
    [TestCase("[sen][url=a]b")]
    public void MarkUpInAMessageShowsAsItWasTyped(string typed) =>
        Assert.That(PlexiText.StripSymbols(Names.GetMessageFormatted(typed)), Is.EqualTo(typed));
}
