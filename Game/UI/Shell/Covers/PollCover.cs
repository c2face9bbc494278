namespace Game.UI;

/// <summary>Blocks a window while the server is asked for what it shows.</summary>
internal static class PollCover
{
    /// <summary>For a window's routine: waits behind the spinner, and has the window redrawn if it is still there.</summary>
    /// <param name="cause">A question that is repeated by the clock covers nothing.</param>
    public static IEnumerator Behind(Window window, RequestTask request, Action redraw, UpdateCause? cause = null)
    {
        TaskBase awaited = cause == UpdateCause.Refresh ? request : ModalWindowManager.Instance.AddModalTask(new SpinnerTask(request));
        yield return Wait.While(() => !awaited.HasFinished);
        if (!window.IsIdle())
            redraw();
    }
}
