namespace Game.UI;

/// <summary>Shows a window and ends when it has closed. Stopping the task closes the window, and is waited out likewise.</summary>
public class WindowTask : TaskBase
{
    private readonly Window? m_window;
    private readonly Action<Window>? m_prepare;
    private bool m_stopCalled;

    public WindowTask(Window window) : this(window.GetType()) => m_window = window;

    /// <param name="onShow">Fills the window before it shows.</param>
    public WindowTask(Type windowType, Action<Window>? onShow = null)
    {
        WindowType = windowType;
        m_prepare = onShow;
    }

    public Type WindowType { get; }

    /// <summary>Made when it is first asked for, so a task may be queued before the interface has loaded.</summary>
    public Window Window => m_window ?? UICore.Instance.GetWindow(WindowType);

    public TriggerTask CloseTrigger { get; } = new();

    /// <summary>The window has been told to show.</summary>
    public bool HasShown { get; private set; }

    /// <summary>The window is closing, or will never open.</summary>
    internal bool IsStopping => m_stopCalled;

    /// <summary>The page above this one was popped.</summary>
    internal bool IsReturn { get; set; }

    /// <summary>Shared by the copies of a page's task.</summary>
    internal PageMemory? Memory { get; set; }

    /// <summary>Before the interface has loaded, and after it has gone, only a window that was handed over can be there.</summary>
    private bool HasWindow => m_window.Alive() is not null || UICore.IsLoaded;

    /// <summary>A task runs once, so the stack runs a copy each time its page comes to the top.</summary>
    public virtual WindowTask GetCopy() => m_window is null ? new WindowTask(WindowType, m_prepare) : new WindowTask(m_window);

    public override void Stop()
    {
        if (HasFinished || m_stopCalled)
            return;

        // Whoever quits the game during a transition takes its windows along.
        m_stopCalled = true;
        if (HasShown && !CloseTrigger.Value && HasWindow)
            Window.Hide();
    }

    protected virtual void OnBeforeShow() => m_prepare?.Invoke(Window);

    /// <summary>Right after the show call, before any animation has played.</summary>
    protected virtual void OnAfterShow() { }

    protected override IEnumerator Routine()
    {
        while (!m_stopCalled && !(HasWindow && Window.IsIdle()))
            yield return null;

        if (!m_stopCalled)
            Window.Guard(OnBeforeShow);
        if (!m_stopCalled)
            Show();
        while (HasShown && !CloseTrigger.Value)
            yield return null;

        if (m_stopCalled)
            base.Stop();
    }

    private void Show()
    {
        Window.Reopen = () => GetCopy().Run();
        Window.IsReturning = IsReturn;
        Window.Memory = Memory;
        Window.Show(Window.WindowMode.Animated, CloseTrigger);
        HasShown = true;

        // The window itself may have pushed or popped a page while it was filled.
        if (m_stopCalled)
            Window.Hide();
        else
            Window.Guard(OnAfterShow);
    }
}

/// <summary>Shows the window of one class. <paramref name="onShow"/> fills it, anew for every copy of the task.</summary>
public class WindowTask<T>(Action<T>? onShow = null, Action<T>? onAfterShow = null) : WindowTask(typeof(T)) where T : Window
{
    public override WindowTask GetCopy() => new WindowTask<T>(onShow, onAfterShow);

    protected override void OnBeforeShow() => onShow?.Invoke((T)Window);

    protected override void OnAfterShow() => onAfterShow?.Invoke((T)Window);
}
