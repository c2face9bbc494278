// Shell: opening the window and waiting for it.
namespace Game.UI;

/// <summary>Opens a window and ends when it has closed.</summary>
public class WindowTask : TaskBase
{
    public Window? Window => null;

    protected override IEnumerator? Routine() => null;
}

/// <summary>The same for one class of window, which the opener fills before it shows.</summary>
public class WindowTask<T> : WindowTask where T : Window
{
    public WindowTask(Action<T>? onShow = null, Action<T>? onAfterShow = null)
    {
    }
}
