/*
 * Opens each sample of the gallery twice, reads its labels after the first frames and again two
 * steps later, and reports each label whose time has jumped. The clock moves on three hours
 * between the two openings, so a text left over from the first is far outside the tolerance.
 * Labels are paired by object, and SecondsOf turns their texts into seconds.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>A page that waits for its first tick would show no time at all, or the one that was right when it closed.</summary>
public sealed partial class CountdownTests : UITest
{
    private const int HOUR = 3600, TOLERANCE = 5;

    [Test]
    public void EveryCountdownIsRightInTheFirstPicture()
    {
        PlayerStart.Begin();
        List<string> wrong = [];
        foreach (string entry in WindowGallery.Entries)
        {
            Window window = WindowGallery.TaskFor(entry).Window;
            foreach (string opening in (string[])["first", "second"])
            {
                WindowGallery.Open(entry);
                Frames();
                Dictionary<Label, string> before = Read(window);
                App.Step(1);
                App.Step(1);
                foreach ((Label label, string after) in Read(window))
                {
                    // A label that appears only later has nothing to be compared with and is
                    // passed over.
                    if (before.TryGetValue(label, out string? text) && !IsSameTime(text, after))
                        wrong.Add($"{entry}, {opening} opening, {label.name}: \"{text}\", then \"{after}\"");
                }

                WindowStack.DestroyWindowStack();
                UI.HideAllWindows();
                Until(window.IsIdle);
                TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + (3 * HOUR));

                // What has run out meanwhile is noticed before anybody opens a page.
                Seconds(1.1f);
            }

            // The clock goes back to its start, so the six hours added here do not run out the
            // events of the next sample.
            TimeManager.SetTime(START_TIME);
        }

        Assert.That(string.Join('\n', wrong), Is.Empty);
    }

    private static Dictionary<Label, string> Read(Window window) =>
        window.All<Label>().ToDictionary(label => label, label => TextEngine.Strip(label.text));

    /// <summary>What is told in days and hours may lose an hour at once.</summary>
    private static bool IsSameTime(string before, string after) => (SecondsOf(before), SecondsOf(after)) switch
    {
        (null, null) => true,
        ({ } left, { } rest) => Math.Abs(left - rest) <= (Days().IsMatch(before) ? HOUR : TOLERANCE),
        _ => false,
    };

    /// <summary>
    /// Days are tried first: "1d 2h" is (24 + 2) * 3600 = 93600, and "01:02:03" is 3600 + 120 + 3 =
    /// 3723. A text without either form gives null, and a label that changes between a time and
    /// none counts as wrong.
    /// </summary>
    private static int? SecondsOf(string text)
    {
        if (Days().Match(text) is { Success: true } days)
            return ((Number(days, 1) * 24) + Number(days, 2)) * HOUR;

        return Clock().Match(text) is { Success: true } clock
            ? (Number(clock, 1) * HOUR) + (Number(clock, 2) * 60) + Number(clock, 3)
            : null;
    }

    private static int Number(Match match, int group) => int.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"(\d+):(\d\d):(\d\d)")]
    private static partial Regex Clock();

    [GeneratedRegex(@"(\d+)d (\d+)h")]
    private static partial Regex Days();
}
