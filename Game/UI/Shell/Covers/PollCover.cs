namespace Game.UI;

/// <summary>Blocks a window while the player waits for what it is to show.</summary>
internal static class PollCover
{
    /// <summary>For a window's routine: waits for the answer, and has the window redrawn if it is still there.</summary>
    /// <param name="isAwaited">If not, no spinner is shown, and the player may go on pressing.</param>
    public static IEnumerator Behind(Window window, RequestTask request, Action redraw, bool isAwaited)
    {
        bool isPaidFor = isAwaited && PressGate.IsPaymentFresh;
        TaskBase awaited = isAwaited ? ModalWindowManager.Instance.AddModalTask(new SpinnerTask(request)) : request;
        yield return Wait.While(() => !awaited.HasFinished);
        if (window.IsIdle())
            yield break;

        redraw();
        if (isPaidFor)
            PressGate.NoteDelivery();
    }
}
