namespace Game.UI;

/// <summary>Says that the server can't be reached. Its button asks once more; the window closes when an answer comes through.</summary>
[StaysOnBack]
public sealed class OfflineWindow : Window
{
    [Serialize] private UIButton2 m_okButtonObj = null!;
    [Serialize] private SceneObject m_spinner = null!;

    private NetMessage? m_message;

    public OfflineWindow() => m_zLayer = 80;

    public void SetContent(Action? okHandler)
    {
        m_okButtonObj.OnAction = okHandler;
        ResetState();
    }

    /// <summary>Follows the network code's own account of whether it is asking.</summary>
    public void SetContent(NetMessage message)
    {
        m_message = message;
        SetContent(message.OnClick);
    }

    /// <summary>A question is under way.</summary>
    public void StartPing() => SetWaiting(true);

    /// <summary>The player may try again.</summary>
    public void ResetState() => SetWaiting(false);

    protected override void OnAwake() => BindInputEvent(InputEvent.ButtonBack, m_okButtonObj);

    protected override void OnFill() { }

    protected override void OnWindowUpdate()
    {
        if (m_message is { } message && message.IsWaiting != m_spinner.activeSelf)
            SetWaiting(message.IsWaiting);
    }

    protected override void OnAfterHide() => m_message = null;

    private void SetWaiting(bool waits)
    {
        m_okButtonObj.obj.SetActive(!waits);
        m_spinner.SetActive(waits);
    }

    [Sample]
    private static void Typical(OfflineWindow window) => window.SetContent(window.StartPing);
}
