using System.Text.RegularExpressions;

namespace Tests;

public sealed class DocumentTests
{
    [Test]
    public void EveryLinkLeadsToAFile()
    {
        IEnumerable<string> broken =
            from folder in Directory.GetDirectories(App.projectPath!)
                .Where(folder => Path.GetFileName(folder) is not ("artifacts" or ".git")).Append(null)
            from page in Directory.GetFiles(folder ?? App.projectPath!, "*.md", folder is null ? SearchOption.TopDirectoryOnly
                : SearchOption.AllDirectories)
            from link in Regex.Matches(File.ReadAllText(page), @"\]\((?!https?:)([^)#\s]+)[^)]*\)")
            where !Path.Exists(Path.Combine(Path.GetDirectoryName(page)!, link.Groups[1].Value))
            select $"{Path.GetRelativePath(App.projectPath!, page)}: {link.Groups[1].Value}";
        Assert.That(broken.ToList(), Is.Empty);
    }
}
