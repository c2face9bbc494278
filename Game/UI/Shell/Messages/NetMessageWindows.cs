/*
 * Open picks a window task by the kind of message, adds it to the UI tasks and returns that same
 * task to the caller. IsInTransition tells whether the UI is still loading or changing its
 * location.
 */
namespace Game.UI;

/// <summary>Shows what the network code has to say, each kind in its own window.</summary>
public sealed class NetMessageWindows : INetWindows
{
    public bool IsInTransition => !UICore.IsLoaded || UILocationMonitor.CurrentLocation == UILocation.Transition;

    public TaskBase Open(NetMessage message)
    {
        // Maintenance takes nothing from the message. Kinds without a case of their own end up in
        // the important message window, where a permanent message stays open after its button is
        // clicked.
        WindowTask task = message.Kind switch
        {
            NetMessageKind.Offline => new WindowTask<OfflineWindow>(window => window.SetContent(message)),
            NetMessageKind.Maintenance => new WindowTask<MaintenanceMessageWindow>(),
            _ => new WindowTask<ImportantMessageWindow>(window =>
            {
                window.MessageKey = message.Key;
                window.Text = message.Text;
                window.ButtonKey = message.ButtonKey;
                window.Permanent = message.IsPermanent;
                window.OnClick = message.OnClick;
            }),
        };
        TaskManager.AddToUI(task);
        return task;
    }
}
