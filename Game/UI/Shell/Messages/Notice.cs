namespace Game.UI;

/// <summary>Tells the player something in a message window, after those that are waiting.</summary>
public static class Notice
{
    /// <summary>Why he doesn't get what he has asked for.</summary>
    public static void Queue(string key, params object[] parameters) => Queue(key, isRefusal: true, parameters);

    /// <summary>What has been done for him.</summary>
    public static void Confirm(string key, params object[] parameters) => Queue(key, isRefusal: false, parameters);

    private static void Queue(string key, bool isRefusal, object[] parameters) =>
        ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
        {
            message.MessageKey = key;
            message.IsRefusal = isRefusal;
            message.SetParams(parameters);
        });
}
