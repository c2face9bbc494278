/*
 * Compares the Markdown pages of the project with its files. Files and Pages walk the folders
 * below App.projectPath, and the regular expressions pick links, examples and quoted names out of
 * the text. One test follows relative links, one looks for quoted names in the sources, and one
 * asks whether a page mentions the code folders beneath it. Each collects its findings as "page:
 * name" and expects none, so a failure lists them together.
 */
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>What the pages name is there, and what is there is named.</summary>
[Category("Guard")]
public sealed partial class DocumentTests
{
    /// <summary>
    /// A name counts as known if it occurs in a file with one of these endings. Pages are not among
    /// them, or they would vouch for themselves.
    /// </summary>
    private static readonly string[] s_sources = [".cs", ".xml", ".table", ".hull", ".txt"];

    /// <summary>All but what builds leave behind.</summary>
    private static IEnumerable<string> Files =>
        from folder in Directory.GetDirectories(App.projectPath!).Where(folder => Path.GetFileName(folder) is not ("artifacts" or ".git"))
        from file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
        select file;

    /// <summary>
    /// The README at the top is added by hand because Files only enters subfolders.
    /// </summary>
    private static string[] Pages =>
        [Path.Combine(App.projectPath!, "README.md"), .. Files.Where(file => file.EndsWith(".md", StringComparison.Ordinal))];

    [Test]
    public void EveryLinkLeadsToAFile()
    {
        // A link is resolved from the folder of its page, not from the project's. Path.Exists
        // accepts folders as well.
        IEnumerable<string> broken =
            from page in Pages
            from link in Links.Matches(File.ReadAllText(page))
            where !Path.Exists(Path.Combine(Path.GetDirectoryName(page)!, link.Groups[1].Value))
            select $"{Short(page)}: {link.Groups[1].Value}";
        Assert.That(broken, Is.Empty);
    }

    /// <summary>An example may name what it has made up itself.</summary>
    [Test]
    public void EveryNameIsInTheSources()
    {
        // Words from the page's own examples are collected first, then the examples are cut out,
        // so that their fences cannot be mistaken for quotes. The lookup keeps the pages of each
        // name for the message.
        ILookup<string, string> pagesByName = (
            from page in Pages
            let text = File.ReadAllText(page)
            let made = Examples.Matches(text).SelectMany(example => Words.Matches(example.Value)).Select(word => word.Value).ToHashSet()
            from quoted in Quoted.Matches(Examples.Replace(text, ""))
            from name in Names.Matches(quoted.Value)
            where !made.Contains(name.Value)
            select (name.Value, Page: Short(page))).Distinct().ToLookup(found => found.Value, found => found.Page);
        // Begins with all names found and shrinks file by file; what remains occurs nowhere.
        HashSet<string> missing = [.. pagesByName.Select(name => name.Key)];
        foreach (string file in Files.Where(file => s_sources.Contains(Path.GetExtension(file))))
        {
            // The path counts too, so a page may name a file or folder that no source mentions.
            missing.ExceptWith(Words.Matches(Short(file)).Select(word => word.Value));
            missing.ExceptWith(Words.Matches(File.ReadAllText(file)).Select(word => word.Value));
        }

        Assert.That(missing.Select(name => $"{string.Join(", ", pagesByName[name])}: {name}"), Is.Empty);
    }

    /// <summary>Those of the tests and benchmarks mirror the others.</summary>
    [Test]
    public void EveryFolderOfCodeIsNamedOnThePageAboveIt()
    {
        string[] folders = [.. Files.Where(file => file.EndsWith(".cs", StringComparison.Ordinal))
            .Select(file => Path.GetDirectoryName(file)!).Distinct()];
        // Only the first folder below the page is asked for: code in A/B/C requires A on the page
        // above A, and B on a page inside A. The page at the top has its own file name as first
        // part and is therefore not skipped.
        IEnumerable<string> unnamed =
            from page in Pages
            where Short(page).Split(Path.DirectorySeparatorChar)[0] is not (nameof(Tests) or "Bench")
            let above = Path.GetDirectoryName(page)!
            let text = File.ReadAllText(page)
            from name in folders.Where(folder => folder.StartsWith(above + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                .Select(folder => Path.GetRelativePath(above, folder).Split(Path.DirectorySeparatorChar)[0]).Distinct()
            where !Regex.IsMatch(text, $@"\b{name}\b")
            select $"{Short(page)}: {name}";
        Assert.That(unnamed, Is.Empty);
    }

    private static string Short(string page) => Path.GetRelativePath(App.projectPath!, page);

    /// <summary>
    /// The group ends before "#", so "](a.md#b)" yields "a.md". Web addresses and links within the
    /// page do not match.
    /// </summary>
    [GeneratedRegex(@"\]\((?!https?:)([^)#\s]+)[^)]*\)")]
    private static partial Regex Links { get; }

    /// <summary>
    /// Multiline lets ^ match at each line, Singleline lets the dot cross lines, and the lazy .*?
    /// stops at the next fence instead of the last.
    /// </summary>
    [GeneratedRegex("^```.*?^```", RegexOptions.Multiline | RegexOptions.Singleline)]
    private static partial Regex Examples { get; }

    [GeneratedRegex("`[^`\n]+`")]
    private static partial Regex Quoted { get; }

    /// <summary>With a capital letter inside, or a prefix: no ordinary word looks like that.</summary>
    [GeneratedRegex(@"\b([A-Z][a-z0-9]+([A-Z]\w*)+|m_\w+)\b")]
    private static partial Regex Names { get; }

    /// <summary>
    /// Underscores belong to \w, so a name such as m_level stays one word and can be compared
    /// whole.
    /// </summary>
    [GeneratedRegex(@"\w+")]
    private static partial Regex Words { get; }
}
