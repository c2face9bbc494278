namespace Builder;

/// <summary>Nobody has to read much at once: a page is short in every language, and what is told around a mission has few pages.</summary>
public sealed class DialogsCheck : IContentCheck
{
    private const int MIN_PAGES = 2, MAX_PAGES = 5;
    private const int MAX_WORDS = 30;

    public void Run(ContentBuild build)
    {
        IEnumerable<int> told =
            MissionStorage.Instance.Items.SelectMany(mission => new[] { mission.DialogOnBriefing, mission.DialogOnVictory });
        foreach (DialogData dialog in told.Distinct().Where(DialogData.Exist).Select(id => DialogData.Get(id)!))
        {
            if (dialog.Entries.Count is < MIN_PAGES or > MAX_PAGES)
                build.Error(dialog, $"pages: {dialog.Entries.Count}; a mission's dialog has {MIN_PAGES} to {MAX_PAGES}");
        }

        foreach (TextLine line in build.Texts.Where(line => line.Family?.StorageType == StorageType.Dialogs))
        {
            // A dash between blanks is no word.
            int words = line.Value.Split(' ').Count(word => word.Any(char.IsLetterOrDigit));
            if (words > MAX_WORDS)
                build.Report.Error(line.Place, $"{words} words; a page has at most {MAX_WORDS}");
        }
    }
}
