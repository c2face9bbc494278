namespace Builder;

/// <summary>
/// The filter of bad words also finds them inside others. No ship and no name that the game gives a new player may hold one, in any
/// language.
/// </summary>
public sealed class HarmlessNamesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        if (build.Find("builtin/config/chineseProfanityDic.txt") is not { } chinese
            || build.Find("builtin/config/foulDic.txt") is not { } foul)
            return;

        // The number behind a new player's name can only complete a word that has digits.
        if (foul.Text.Any(char.IsDigit) || chinese.Text.Any(char.IsDigit))
            build.Report.Error(foul.At(), "a bad word must have no digits");

        StringUtils.UseDictionaries(chinese.Text, foul.Text);
        foreach (TextLine line in build.Texts
            .Where(line => line.Key.StartsWith("hero_", StringComparison.Ordinal) && line.Key.Contains("_name_")))
            Judge(build, line, line.Value);

        ILookup<Language, TextLine> firsts = Lists(build, "RandomName_PartOne"), seconds = Lists(build, "RandomName_PartTwo");
        foreach (TextLine first in firsts.SelectMany(lines => lines))
        {
            foreach (string name in seconds[first.Language].SelectMany(second => Names.WordsOf(second.Value).SelectMany(
                end => Names.WordsOf(first.Value).Select(beginning => beginning + end))))
                Judge(build, first, name);
        }
    }

    private static ILookup<Language, TextLine> Lists(ContentBuild build, string key) =>
        build.Texts.Where(line => line.Key == key).ToLookup(line => line.Language);

    private static void Judge(ContentBuild build, TextLine line, string name)
    {
        string masked = name;
        StringUtils.ReplaceDirtyWords(ref masked);
        if (masked != name)
        {
            build.Report.Error(
                line.Place, $"players would read \"{masked}\" for \"{name}\"; change the name or the dictionary of bad words");
        }
    }
}
