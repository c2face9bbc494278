namespace Game.UI;

/// <summary>
/// Runs a task with the input blocked, and shows the busy sign if it takes long. Its result is read from the wrapped task.
/// </summary>
public sealed class SpinnerTask(ITask? wrappedTask) : TaskBase
{
    public const float s_delayBeforeSpinner = 0.5f;

    // All tasks share the two windows, which stay until the last one has ended.
    private static int s_running;

    protected override IEnumerator Routine()
    {
        if (wrappedTask is null)
            yield break;

        double signDue = Time.real + s_delayBeforeSpinner;
        s_running++;
        try
        {
            KeepShown<ColliderWindow>();
            wrappedTask.Run();
            while (!wrappedTask.HasFinished)
            {
                KeepShown<ColliderWindow>();
                if (Time.real >= signDue)
                    KeepShown<SpinnerWindow>();
                yield return null;
            }

            // The last task keeps the input blocked until the sign has faded.
            while (s_running == 1 && UICore.IsLoaded && UICore.Instance.WindowIsActive<SpinnerWindow>())
            {
                if (UICore.Instance.GetWindow<SpinnerWindow>() is { CWindowState: not Window.WindowState.HideAnimation } sign)
                    sign.Hide();
                yield return null;
            }
        }
        finally
        {
            if (--s_running == 0 && UICore.IsLoaded)
            {
                UICore.Instance.HideWindow<SpinnerWindow>();
                UICore.Instance.HideWindow<ColliderWindow>();
            }
        }
    }

    /// <summary>Every frame: the window may still have been fading after an earlier task, or been closed by a change of state.</summary>
    private static void KeepShown<T>() where T : Window
    {
        if (UICore.IsLoaded)
            UICore.Instance.GetWindow<T>().Show();
    }
}
