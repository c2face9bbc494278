namespace Game.UI;

/// <summary>Tells the player something in a message window, after those that are waiting.</summary>
public static class Notice
{
    public static void Queue(string key, params object[] parameters) => ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
    {
        message.MessageKey = key;
        message.SetParams(parameters);
    });
}
