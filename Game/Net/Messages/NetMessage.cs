namespace Game.Net;

public enum NetMessageKind
{
    /// <summary>The server has stopped answering; the button probes it.</summary>
    Offline,

    Maintenance,

    /// <summary>A step of the start has failed; the button takes it again.</summary>
    Repeat,

    Important,
}

/// <summary>Something about the connection that the player must be told.</summary>
public sealed class NetMessage(NetMessageKind kind, string key, params object[] arguments)
{
    public NetMessageKind Kind => kind;
    public string Key => key;
    public string Text => TextStorage.GetText(key, arguments);

    public string ButtonKey { get; init; } = "Button_Repeat";
    public Action? OnClick { get; init; }

    /// <summary>The button leaves the window open.</summary>
    public bool IsPermanent { get; init; }

    /// <summary>What the button started is still under way.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>Nothing that the player can do in the game would help, so the button ends it.</summary>
    public static NetMessage BeforeTheEnd(string key, params object[] arguments) =>
        new(NetMessageKind.Important, key, arguments) { ButtonKey = "version_mismatch_button_key", OnClick = static () => App.Quit() };
}

/// <summary>The only way from the network code to the screen.</summary>
public interface INetWindows
{
    /// <summary>One screen is giving way to another.</summary>
    bool IsInTransition { get; }

    /// <summary>Shows the message. The task ends when its window has closed, and stopping it closes the window.</summary>
    TaskBase Open(NetMessage message);
}
