using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Data;

/// <summary>
/// Masks bad words in what players write, and tells whether a name holds one. A word of the dictionary is also found inside other words, so
/// it must not be part of a harmless one; a content check holds the names of ships and players against it.
/// </summary>
public static class StringUtils
{
    private const string CHINESE_DICTIONARY = "config/chineseProfanityDic";
    private const string DICTIONARY = "config/foulDic";
    private const string s_badWordsFilterPatternEng = @"\b({0})(s?)\b";

    /// <summary>Finds Russian obscenities also in letters that only look alike.</summary>
    private const string s_badWordsFilterPatternRus =
        @"\w{0,5}[хx]([хx\s\!@#\$%\^&*+\-\|\/]{0,6})[уy]([уy\s\!@#\$%\^&*+\-\|\/]{0,6})[ёiлeеюийя]\w{0,7}" +
        @"|\w{0,6}[пp]([пp\s\!@#\$%\^&*+\-\|\/]{0,6})[iие]([iие\s\!@#\$%\^&*+\-\|\/]{0,6})[3зс]([3зс\s\!@#\$%\^&*+\-\|\/]{0,6})" +
        @"[дd]\w{0,10}|[сcs][уy]([уy\!@#\$%\^&*+\-\|\/]{0,6})[4чkк]\w{1,3}|\w{0,4}[bб]([bб\s\!@#\$%\^&*+\-\|\/]{0,6})" +
        @"[lл]([lл\s\!@#\$%\^&*+\-\|\/]{0,6})[yя]\w{0,10}|\w{0,8}[её][bб][лске@eыиаa][наи@йвл]\w{0,8}" +
        @"|\w{0,4}[еe]([еe\s\!@#\$%\^&*+\-\|\/]{0,6})[бb]([бb\s\!@#\$%\^&*+\-\|\/]{0,6})[uу]([uу\s\!@#\$%\^&*+\-\|\/]{0,6})" +
        @"[н4ч]\w{0,4}|\w{0,4}[еeё]([еeё\s\!@#\$%\^&*+\-\|\/]{0,6})[бb]([бb\s\!@#\$%\^&*+\-\|\/]{0,6})" +
        @"[нn]([нn\s\!@#\$%\^&*+\-\|\/]{0,6})[уy]\w{0,4}|\w{0,4}[еe]([еe\s\!@#\$%\^&*+\-\|\/]{0,6})" +
        @"[бb]([бb\s\!@#\$%\^&*+\-\|\/]{0,6})[оoаa@]([оoаa@\s\!@#\$%\^&*+\-\|\/]{0,6})[тnнt]\w{0,4}" +
        @"|\w{0,10}[ё]([ё\!@#\$%\^&*+\-\|\/]{0,6})[б]\w{0,6}|\w{0,4}[pп]([pп\s\!@#\$%\^&*+\-\|\/]{0,6})" +
        @"[иeеi]([иeеi\s\!@#\$%\^&*+\-\|\/]{0,6})[дd]([дd\s\!@#\$%\^&*+\-\|\/]{0,6})" +
        @"[oоаa@еeиi]([oоаa@еeиi\s\!@#\$%\^&*+\-\|\/]{0,6})[рr]\w{0,12}";

    /// <summary>
    /// A text that keeps an expression busy for longer counts as clean. Nobody's message may stop the game. The longest ones take a few
    /// milliseconds; the rest is for a machine that has other work, on which bad words would otherwise slip through.
    /// </summary>
    private static readonly TimeSpan s_longestMatch = TimeSpan.FromSeconds(1);

    private static readonly Regex[] s_badWordMatchersEng =
    [
        .. new[] { "fuck", "asshole", "dildo", "whore", "ass", "dick" }
            .Select(word => Expression(string.Format(CultureInfo.InvariantCulture, s_badWordsFilterPatternEng, word))),
    ];

    private static readonly Regex s_matFilterRegExpRus = Expression(s_badWordsFilterPatternRus);
    private static readonly char[] s_charList = [.. " \t.,!?%*-+=_()/0123456789"];
    private static readonly char[] s_separatorsList = [' ', '*', '\t', '\r', '\n'];

    private static HashSet<string>? s_foulDictionary;
    private static int s_longestWord;

    static StringUtils() => App.reset += () => s_foulDictionary = null;

    private static HashSet<string> FoulDictionary => s_foulDictionary ??= LoadDictionaries();

    /// <summary>
    /// Replaces the dictionaries of the built-in content: one has a word in each line, the other has blanks between lower-case words.
    /// </summary>
    public static void UseDictionaries(string chinese, string foul) => s_foulDictionary = AddWords(ReadChinese(chinese), foul);

    /// <summary>Puts a star for each letter of a bad word, or nothing at all.</summary>
    public static void ReplaceDirtyWords(ref string userMessage, bool replaceWithEmptyString = false)
    {
        FilterByFoulDic(ref userMessage, replaceWithEmptyString);
        foreach (Regex matcher in s_badWordMatchersEng)
        {
            try
            {
                userMessage = matcher.Replace(userMessage, static match => new string('*', match.Length));
            }
            catch (RegexMatchTimeoutException)
            {
                KzLog.Warning($"A message of {userMessage.Length} letters took too long to filter");
            }
        }
    }

    public static void FilterByFoulDic(ref string userMessage, bool replaceWithEmptyString) =>
        SearchDictionary(ref userMessage, piece => replaceWithEmptyString ? "" : new string('*', piece.Length));

    public static bool IsWordInFoulDic(string userMessage) => SearchDictionary(ref userMessage, mask: null);

    /// <param name="locale">Null looks for the words of every language; any but <c>en</c> and <c>ru</c> for none.</param>
    public static bool ContainsDirtyWord(string userMessage, string? locale = null) => locale switch
    {
        null => IsWordInFoulDic(userMessage) || IsDirtyEnglish(userMessage) || IsMatch(s_matFilterRegExpRus, userMessage),
        "en" => IsWordInFoulDic(userMessage) || IsDirtyEnglish(userMessage),
        "ru" => IsWordInFoulDic(userMessage) || IsMatch(s_matFilterRegExpRus, userMessage),
        _ => false,
    };

    private static bool IsDirtyEnglish(string text) => Array.Exists(s_badWordMatchersEng, matcher => IsMatch(matcher, text));

    private static bool IsMatch(Regex expression, string text)
    {
        try
        {
            return expression.IsMatch(text);
        }
        catch (RegexMatchTimeoutException)
        {
            return false;
        }
    }

    /// <summary>
    /// Looks at every place of the text, and then at its words as two sets of separators part them: taking a piece out may have joined
    /// others.
    /// </summary>
    /// <param name="mask">Null stops at the first word found.</param>
    private static bool SearchDictionary(ref string text, Func<string, string>? mask)
    {
        bool isFound = false;
        for (int start = 0; start < text.Length; start++)
        {
            if (FindAt(text, start) is not { } piece)
                continue;
            if (mask == null)
                return true;

            text = text.Replace(piece, mask(piece), StringComparison.Ordinal);
            isFound = true;
            start += piece.Length - 1;
        }

        foreach (char[] separators in new[] { s_separatorsList, s_charList })
        {
            foreach (string word in text.Split(separators, StringSplitOptions.RemoveEmptyEntries).Where(IsFoul))
            {
                if (mask == null)
                    return true;

                text = text.Replace(word, mask(word), StringComparison.Ordinal);
                isFound = true;
            }
        }

        return isFound;
    }

    /// <summary>The shortest bad word that begins here.</summary>
    private static string? FindAt(string text, int start)
    {
        HashSet<string>.AlternateLookup<ReadOnlySpan<char>> words = FoulDictionary.GetAlternateLookup<ReadOnlySpan<char>>();
        ReadOnlySpan<char> lower = text.Substring(start, Math.Min(text.Length - start, s_longestWord)).ToLowerInvariant();
        for (int length = 1; length <= lower.Length; length++)
        {
            if (words.Contains(lower[..length]))
                return text.Substring(start, length);
        }

        return null;
    }

    private static bool IsFoul(string piece) => FoulDictionary.Contains(piece.ToLowerInvariant());

    private static Regex Expression(string pattern) =>
        new(pattern, RegexOptions.IgnoreCase | RegexOptions.CultureInvariant, s_longestMatch);

    private static HashSet<string> LoadDictionaries()
    {
        long start = Stopwatch.GetTimestamp();
        HashSet<string> words = ReadChinese(Load(CHINESE_DICTIONARY));
        if (words.Count > 0)
            KzLog.Info(string.Create(CultureInfo.InvariantCulture,
                $"Chinese profanity dictionary loaded in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.000} sec"));
        return AddWords(words, Load(DICTIONARY));
    }

    private static string Load(string path)
    {
        if (Assets.BuiltIn<TextAsset>(path) is { } asset)
            return asset.text;

        KzLog.Error($"Load asset '{path}' failed");
        return "";
    }

    /// <summary>Lines that hold an expression are left out: only whole texts are looked up.</summary>
    private static HashSet<string> ReadChinese(string dictionary) =>
    [
        .. dictionary.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries)
            .Where(line => !line.Contains(@"\b") && !line.Contains(@"\x") && line.IndexOfAny(['*', '?', '(', ')', '[', ']']) < 0)
            .Select(line => line.ToLowerInvariant()),
    ];

    private static HashSet<string> AddWords(HashSet<string> words, string dictionary)
    {
        words.UnionWith(dictionary.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        s_longestWord = words.Max(word => (int?)word.Length) ?? 0;
        return words;
    }
}
