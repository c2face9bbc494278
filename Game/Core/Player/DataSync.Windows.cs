namespace Game.Core;

// What the player is told of his record.
public sealed partial class DataSync
{
    private readonly HashSet<string> m_told = [];

    /// <summary>A window may note that it has been seen.</summary>
    private static void FollowWindows() => Window.OnAnyWindowShow += SaveSoon;

    private static void LeaveWindows() => Window.OnAnyWindowShow -= SaveSoon;

    /// <summary>Offers the player the server's copy, after two devices have gone different ways with one record.</summary>
    private static IEnumerator Resync()
    {
        if (!UICore.IsLoaded)
            yield break;

        TimeManager.ForceSync();
        if (UICore.Instance.GetWindow<ImportantMessageWindow>() is not { } window || window.IsActive())
            yield break;

        TaskManager.AddToUI(new WindowTask<ImportantMessageWindow>(message =>
        {
            message.MessageKey = "resync_window_key";
            message.ButtonKey = "";
            message.OnClick = () => GameCore.Instance?.Resync();
        }));
    }

    private void TellOfFailedSave()
    {
        if (PlayerData is { HasSaveFailed: true })
            TellOnce("Save_Failed");
        else if (PlayerData is { IsRefused: true })
            TellOnce("Save_Refused");
    }

    /// <summary>In a run, and not over a battle, which would go on behind the message.</summary>
    private void TellOnce(string message)
    {
        if (m_told.Add(message))
        {
            ModalWindowManager.Instance.AddModalTask<ImportantMessageWindow>(
                window => window.MessageKey = message, ModalWindowManager.s_exceptBattlePredicate);
        }
    }
}
