namespace Game.UI;

/// <summary>Blocks a window while the server is asked for what it shows.</summary>
internal static class PollCover
{
    /// <summary>For a window's routine: waits behind the spinner, and has the window redrawn if it is still there.</summary>
    public static IEnumerator Behind(Window window, RequestTask request, Action redraw)
    {
        var spinner = new SpinnerTask(request);
        ModalWindowManager.Instance.AddModalTask(spinner);
        yield return Wait.While(() => !spinner.HasFinished);
        if (!window.IsIdle())
            redraw();
    }
}
