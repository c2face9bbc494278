/*
 * Answers each call at once on the caller's thread, so callbacks run before Connect and Send
 * return.
 */
namespace Game.Net;

/// <summary>A chat without a server: always connected, and silent.</summary>
public sealed class StubChatConnector : IChatConnector
{
    /// <summary>
    /// Shared by all instances. Nothing here writes to it, so it starts empty and CanReceive is
    /// false.
    /// </summary>
    private static readonly MemoryStream s_stream = new();

    public bool Connecting => false;
    public bool Connected => true;
    public bool CanReceive => s_stream.Position < s_stream.Length;

    public bool Connect(ChatClientCredentials credentials, Action onConnected, Action<Exception> onFailed)
    {
        onConnected();
        return true;
    }

    public bool Disconnect() => true;

    public bool Send(byte[] buffer, int bufferLength, Action<bool> callback)
    {
        // Reports success without looking at the bytes, so a CommandSender counts the command as
        // sent.
        callback(true);
        return true;
    }

    public Stream BeginReceive() => s_stream;

    public void EndReceive() => s_stream.Position = 0;
}
