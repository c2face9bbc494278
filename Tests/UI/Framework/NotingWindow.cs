namespace Tests;

/// <summary>Notes each hook with the state in which it ran, and closes on the back key.</summary>
internal class NotingWindow : Window
{
    public List<string> Notes { get; } = [];
    public Action? WhenShown { get; set; }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        Note("init");
    }

    protected override void OnShow()
    {
        Note("show");
        WhenShown?.Invoke();
    }

    protected override void OnAfterShow() => Note("shown");

    protected override void OnHide() => Note("hide");

    protected override void OnAfterHide() => Note("hidden");

    private void Note(string hook) => Notes.Add($"{hook}:{CWindowState}");
}

/// <summary>A second class, since there is one window of each.</summary>
internal sealed class OtherWindow : NotingWindow;
