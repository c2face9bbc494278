namespace Server;

/// <summary>Lines for simulated players to say, in each language that a real one may write in.</summary>
public sealed class Phrasebook
{
    private const string FALLBACK = "en";

    // Letters that only this one of our languages has, in the order in which they settle it.
    private static readonly (string Language, string Letters)[] s_letters =
    [
        ("ua", "іїєґ"),
        ("ru", "абвгдежзийклмнопрстуфхцчшщыьэюя"),
        ("pl", "ąćęłńśźż"),
        ("de", "äöüß"),
        ("fr", "éèêëàâçùûîïôœ"),
    ];

    private static readonly (string Language, string[] Words)[] s_words =
    [
        ("de", ["und", "ich", "nicht", "ist", "hallo", "danke", "wie", "du"]),
        ("fr", ["je", "tu", "est", "pas", "salut", "bonjour", "merci", "et"]),
        ("pl", ["nie", "jest", "hej", "witaj", "jak", "czy", "dzieki", "mam"]),
    ];

    private readonly Dictionary<string, List<string>> m_lines = [];

    /// <param name="resource">The name of a language, then its lines, and so on.</param>
    public Phrasebook(string resource)
    {
        using var reader = new StreamReader(typeof(Phrasebook).Assembly.GetManifestResourceStream(resource)!);
        List<string> lines = [];
        foreach (string line in reader.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.Length == FALLBACK.Length)
                m_lines[line] = lines = [];
            else if (!line.StartsWith('#'))
                lines.Add(line);
        }
    }

    public static string LanguageOf(string text)
    {
        string lower = text.ToLowerInvariant();
        if (Array.Find(s_letters, entry => lower.AsSpan().ContainsAny(entry.Letters)) is { Language: { } byLetter })
            return byLetter;

        string[] words = lower.Split([' ', ',', '.', '!', '?', '\n'], StringSplitOptions.RemoveEmptyEntries);
        return Array.Find(s_words, entry => words.Intersect(entry.Words).Any()).Language ?? FALLBACK;
    }

    /// <summary>In the language of what it answers.</summary>
    public IReadOnlyList<string> AnswersTo(string text) => m_lines.GetValueOrDefault(LanguageOf(text)) ?? m_lines[FALLBACK];
}
