/*
 * Checks that a mistyped command line switch is noticed and shown to the player.
 * UnknownSwitch.Find returns the first word it cannot place exactly as typed, or null. A second
 * test collects the switch names from the source code and feeds them back, so that a switch in use
 * cannot be missing from the known ones. The last test looks at the message window.
 */
using System.Text.RegularExpressions;

namespace Tests;

public sealed partial class UnknownSwitchTests : EngineTest
{
    private static string Message => ((CanvasText)Dev.Find($"{nameof(ContentDownloadingWindow)}.m_messageBoxText")!).text;

    [TestCase("--server", "there:1337/word", "--plain-login", ExpectedResult = null)]
    [TestCase("--look", "-0.8", "-.5", "1", "--play", "-", "--clock", "-3600", ExpectedResult = null, TestName = "numbers may be negative")]
    [TestCase("--effect", "ormund_gravity", ExpectedResult = null, TestName = "a method's switch")]
    [TestCase("—server", "there:1337/word", "—plain-login", ExpectedResult = "—server")]
    [TestCase("--plain-login", "––server", "there:1337/word", ExpectedResult = "––server", TestName = "behind another switch")]
    [TestCase("-server", "there:1337/word", ExpectedResult = "-server")]
    [TestCase("--Server", "there:1337/word", ExpectedResult = "--Server")]
    [TestCase("--server=there:1337/word", ExpectedResult = "--server=there:1337/word")]
    [TestCase("server", "there:1337/word", ExpectedResult = "server")]
    public string? IsFound(params string[] line)
    {
        // The cases cover long dashes, a single dash, a capital letter, a value joined by "=" and
        // missing dashes. A minus before a number or on its own belongs to the value.
        Switches.Set(line);
        return UnknownSwitch.Find();
    }

    /// <summary>Whoever uses a new switch adds it to the list.</summary>
    [Test]
    public void EverySwitchThatIsAskedForIsKnown()
    {
        string[] asked = [.. ((string[])["Engine", "Game", "Client"])
            .SelectMany(folder => Directory.GetFiles(Path.Combine(App.projectPath!, folder), "*.cs", SearchOption.AllDirectories))
            .SelectMany(file => Question().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).Distinct()];
        // Without this a wrong folder or pattern would find nothing, and the test would pass
        // without having checked anything.
        Assert.That(asked, Has.Length.GreaterThan(30));

        Switches.Set([.. asked.Select(name => $"--{name}")]);
        Assert.That(UnknownSwitch.Find(), Is.Null);
    }

    [Test]
    public void ThePlayerReadsItInHisLanguageAndCanOnlyLeave()
    {
        // The language is set before the refusal, because the text is chosen when the message is
        // shown.
        LocalSettings.Instance.CurrentLanguage = Language.German;
        GameStart.Refuse("Start_UnknownSwitch", "—server");

        Assert.That(EarlyTexts.TryGet(Language.German, "Start_UnknownSwitch", out string? expected));
        Assert.That(Message, Is.EqualTo(string.Format(expected!, "—server")));
    }

    /// <summary>
    /// Group 1 holds the name between the quotes. Names that are not written as a literal in the
    /// call are not found.
    /// </summary>
    [GeneratedRegex("""Switches\.(?:Has|Value|Values|Number)\("([^"]+)""")]
    private static partial Regex Question();
}
