namespace Game.UI;

/// <summary>Shows what the network code has to say in plain message windows.</summary>
public sealed class NetMessageWindows : INetWindows
{
    public bool IsInTransition => !UICore.IsLoaded || UILocationMonitor.CurrentLocation == UILocation.Transition;

    public TaskBase Open(NetMessage message)
    {
        var task = new WindowTask<ImportantMessageWindow>(window =>
            (window.Text, window.ButtonKey, window.Permanent, window.OnClick) = (message.Text, message.ButtonKey, message.IsPermanent, message.OnClick));
        TaskManager.AddToUI(task);
        return task;
    }
}
