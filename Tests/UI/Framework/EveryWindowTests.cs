using System.Text.RegularExpressions;

namespace Tests;

/// <summary>Opens each sample of each window, so that a broken one is found before a player finds it.</summary>
public sealed partial class EveryWindowTests : UITest
{
    private static readonly int[] s_widths = [1440, 2520, 1920];

    [TestCaseSource(typeof(WindowGallery), nameof(WindowGallery.Entries))]
    public void OpensWholeInEveryShapeAndCloses(string entry)
    {
        PlayerStart.Begin();
        WindowStack.Create();
        WindowTask task = WindowGallery.TaskFor(entry);
        Logged.Clear();
        task.Run();
        Until(() => task.Window.IsActive() || task.HasFinished, realSeconds: 3);

        foreach (int width in s_widths)
        {
            Backend.window.Resize(width, 1080);
            Frames(2);
            Assert.That(task.Window.All<Label>().Where(IsFaulty).Select(label => $"{label.name}: {label.text}"), Is.Empty, $"at a width of {width}");
        }

        if (task.Window is PlainWindow or MessageWindow or TooltipWindowBase or DialogWindow or Dialog3Window or ScrollMessageWindow)
            Dev.Play("key Escape");
        else
            task.Stop();
        Until(() => task.HasFinished, realSeconds: 3);
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    private static bool IsFaulty(Label label) => (!label.fits && label.overflow != Overflow.Clamp) || MissingKey().IsMatch(label.text);

    [GeneratedRegex(@"\[(?!Symbol_)[A-Z][A-Za-z]+_\w+\]")]
    private static partial Regex MissingKey();
}
