/*
 * Builds the content and opens its bundles before it exports, since the table is written from
 * TextStorage and not from the sources; the first argument is the table's path.
 */
namespace Builder;

/// <summary>Writes the table that translators work in.</summary>
public sealed class TextsExportVerb : IVerb
{
    public string Name => "texts export";
    public string Help => "FILE  writes all texts as a table for a spreadsheet: English, then its translations";

    public int Run(string[] arguments)
    {
        if (arguments is not [var file, ..])
            return Verb.Fail($"Usage: {Name} {Help}");

        new BuildVerb().Run(arguments);
        Verb.OpenBundles(arguments);
        TextStorage.ExportToCsv(file, Language.English, TextStorage.ActiveLanguagesExcept(Language.English));
        return 0;
    }
}
