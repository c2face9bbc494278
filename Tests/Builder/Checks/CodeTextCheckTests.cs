/*
 * Passes snippets of C# to CodeTextCheck and compares the keys it finds, joined with spaces, so
 * their order counts and an empty result means none.
 */
using Builder;

namespace Tests;

public sealed class CodeTextCheckTests
{
    /// <summary>
    /// Both branches of a conditional count, but not the "Tallow" that a condition compares with.
    /// An interpolated key is cut after its first brace: $"Rank_{rank}_Name" gives "Rank_{".
    /// </summary>
    [TestCase("""m_title.text = TextStorage.GetText("Arena_Title");""", ExpectedResult = "Arena_Title")]
    [TestCase("""m_text.SetTextById("Arena_Cost", Format("0 gold"), price);""", ExpectedResult = "Arena_Cost")]
    [TestCase("""m_text.SetTextById(won ? "Arena_Won" : "Arena_Lost");""", ExpectedResult = "Arena_Won Arena_Lost")]
    [TestCase("""SetTextByIdIfNotNull(m_hint, name == "Tallow" ? "Hint_Own" : "Hint_Other", name);""",
        ExpectedResult = "Hint_Own Hint_Other")]
    [TestCase("""new WindowTask<MessageWindow>(window => window.MessageKey = "Arena_Closed").Run();""", ExpectedResult = "Arena_Closed")]
    [TestCase("""TextStorage.GetText($"Rank_{rank}_Name", "plain")""", ExpectedResult = "Rank_{")]
    [TestCase("""private const string KEY = "prefs"; m_name.text = "Tallow"; Add("Key", "value");""", ExpectedResult = "")]
    public string FindsTheKeysThatCodeSpellsOut(string code) => string.Join(' ', CodeTextCheck.KeysIn(code));

    /// <summary>
    /// Arguments of Event.Get and Named are passed over although they look like keys.
    /// </summary>
    [TestCase("""(GameMode.Arena, "LobbyWindow_Arena_title"), ("arena_opened", 3)""", ExpectedResult = "LobbyWindow_Arena_title")]
    [TestCase("""Event.Get("DeckWindow_Transition"); Named("DeckWindow_Slot"); $"Rank_{rank}";""", ExpectedResult = "")]
    public string FindsWhatLooksLikeAKey(string code) => string.Join(' ', CodeTextCheck.LikelyKeysIn(code));
}
