namespace Game.Net;

/// <summary>Where the chat is, and who joins it.</summary>
public readonly record struct ChatClientCredentials(ChatConnectionStrings ConnectionStrings, int ClientId, string ClientLanguage);

/// <param name="SocketAddress">Host, colon and port.</param>
/// <param name="WebsocketUrl">For the web build.</param>
public readonly record struct ChatConnectionStrings(string? SocketAddress, string? WebsocketUrl);

/// <summary>
/// One connection to the chat server. It is never opened twice: each attempt takes a new one. Callbacks may come on another thread.
/// </summary>
public interface IChatConnector
{
    bool Connecting { get; }
    bool Connected { get; }

    /// <summary>New bytes wait to be read.</summary>
    bool CanReceive { get; }

    /// <summary>False when no attempt was begun.</summary>
    bool Connect(ChatClientCredentials credentials, Action onConnected, Action<Exception> onFailed);

    bool Disconnect();

    /// <param name="callback">Hears whether the bytes went out.</param>
    /// <returns>False when nothing was begun.</returns>
    bool Send(byte[] buffer, int bufferLength, Action<bool> callback);

    /// <summary>All unread bytes.</summary>
    Stream BeginReceive();

    void EndReceive();
}

/// <summary>Makes a connector for each attempt.</summary>
public interface IChatFactory
{
    IChatConnector GetConnector();
}

public sealed class ClientChatFactory : IChatFactory
{
    public IChatConnector GetConnector() => OperatingSystem.IsBrowser() ? new WebsocketChatConnector() : new SocketChatConnector();
}

public sealed class ServerChatFactory : IChatFactory
{
    public IChatConnector GetConnector() => new SocketChatConnector();
}
