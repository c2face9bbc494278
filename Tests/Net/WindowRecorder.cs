namespace Tests;

/// <summary>Stands in for the screen, and notes which messages open and close.</summary>
public sealed class WindowRecorder : INetWindows
{
    private readonly List<(NetMessage Message, TaskBase Window)> m_shown = [];

    public WindowRecorder() => NetWindowTask.Windows = this;

    public bool IsInTransition { get; set; }

    /// <summary>Every message so far, by its text key; one that has closed stands in brackets.</summary>
    public string History =>
        string.Join(' ', m_shown.Select(shown => shown.Window.HasFinished ? $"({shown.Message.Key})" : shown.Message.Key));

    public NetMessage Last => m_shown[^1].Message;

    public TaskBase Open(NetMessage message)
    {
        m_shown.Add((message, new TriggerTask().Run()));
        return m_shown[^1].Window;
    }

    public void Click()
    {
        (NetMessage message, TaskBase window) = m_shown[^1];
        message.OnClick?.Invoke();
        if (!message.IsPermanent)
            window.Stop();
    }
}
