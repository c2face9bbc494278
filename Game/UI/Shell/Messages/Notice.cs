namespace Game.UI;

/// <summary>Tells the player something in a message window, after those that are waiting.</summary>
public static class Notice
{
    /// <summary>Why he doesn't get what he has asked for.</summary>
    public static void Queue(string key, params object[] parameters) => Queue<MessageWindow>(key, isRefusal: true, parameters);

    /// <summary>The same, but a tap beside it closes it, too, since it may cover the very thing that it speaks of.</summary>
    public static void Advise(string key) => Queue<CallToActionMessageWindow>(key, isRefusal: true, []);

    /// <summary>What has been done for him.</summary>
    public static void Confirm(string key, params object[] parameters) => Queue<MessageWindow>(key, isRefusal: false, parameters);

    private static void Queue<T>(string key, bool isRefusal, object[] parameters) where T : MessageWindow =>
        ModalWindowManager.Instance.AddModalTask<T>(message =>
        {
            message.MessageKey = key;
            message.IsRefusal = isRefusal;
            message.SetParams(parameters);
        });
}
