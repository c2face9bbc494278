/*
 * Carries chat bytes over one TcpClient. Connect checks the address and leaves the rest to Open on
 * a pool thread, which reports through the callbacks. Send chains each write to the one before it
 * through m_lastWrite, guarded by m_order. For reading, BeginReceive adds what the socket has to
 * m_received, and EndReceive must follow once the caller has read, to drop what was used.
 */
using System.Globalization;
using System.Net.Sockets;

namespace Game.Net;

/// <summary>The chat over TCP.</summary>
public sealed class SocketChatConnector : IChatConnector
{
    /// <summary>How long the last words may take to go out. On a live connection they are gone at once.</summary>
    private static readonly TimeSpan s_longestFarewell = TimeSpan.FromSeconds(0.3);

    private readonly TcpClient m_client = new();
    /// <summary>
    /// Has no lock, so BeginReceive and EndReceive belong on one thread.
    /// </summary>
    private readonly ChatReceiveBuffer m_received = new();
    private readonly Lock m_order = new();
    private Task m_lastWrite = Task.CompletedTask;
    private volatile bool m_connecting;

    public bool Connecting => m_connecting;

    /// <summary>
    /// A socket that the other side has closed counts as connected until somebody looks: it is readable, and has nothing to read.
    /// </summary>
    public bool Connected =>
        !m_connecting && m_client.Connected && !(m_client.Client.Poll(0, SelectMode.SelectRead) && m_client.Available == 0);

    /// <summary>
    /// Looks at the socket alone: the rest of a cut-off command in m_received doesn't count until
    /// new bytes come.
    /// </summary>
    public bool CanReceive => m_client.Connected && m_client.Available > 0;

    public bool Connect(ChatClientCredentials credentials, Action onConnected, Action<Exception> onFailed)
    {
        if (m_connecting || credentials.ConnectionStrings.SocketAddress is not { } address)
            return false;
        // Exactly one colon is allowed, and the port must fit a ushort: "a:b:1" and "a:70000" are
        // both refused.
        if (address.Split(':') is not [{ Length: > 0 } host, var text]
            || !ushort.TryParse(text, CultureInfo.InvariantCulture, out ushort port))
        {
            KzLog.Error($"\"{address}\" is no address of a chat");
            return false;
        }

        // Set before the task starts, so a second call is refused even if Open has not begun.
        m_connecting = true;
        Task.Run(() => Open(host, port, onConnected, onFailed));
        return true;
    }

    public bool Disconnect()
    {
        // The last write ends after all earlier ones, so waiting for it covers them too, such as
        // the CL_LEAVE that ChatClient sends just before.
        lock (m_order)
            m_lastWrite.Wait(s_longestFarewell);
        m_client.Close();
        return true;
    }

    /// <summary>
    /// The buffer isn't copied, so it must stay unchanged until the callback. When this returns
    /// false, the callback isn't called.
    /// </summary>
    public bool Send(byte[] buffer, int bufferLength, Action<bool> callback)
    {
        if (!m_client.Connected)
            return false;

        // One after the other: two writes at once could mix their bytes.
        lock (m_order)
            m_lastWrite = Write(m_lastWrite, buffer.AsMemory(0, bufferLength), callback);
        return true;
    }

    public Stream BeginReceive()
    {
        // Read would block with nothing there, hence the check. It may also return fewer bytes
        // than asked for, so only those are appended.
        if (m_client.Available is > 0 and var count)
        {
            byte[] bytes = new byte[count];
            m_received.Append(bytes.AsSpan(0, m_client.GetStream().Read(bytes)));
        }

        return m_received.Stream;
    }

    /// <summary>
    /// With 10 bytes held and 7 read, the last 3 move to the front for the next time.
    /// </summary>
    public void EndReceive() => m_received.DropRead();

    private async Task Open(string host, int port, Action onConnected, Action<Exception> onFailed)
    {
        try
        {
            await m_client.ConnectAsync(host, port);
            m_client.NoDelay = true;
            // Cleared before the callback, as Connected is false while this is set.
            m_connecting = false;
            onConnected();
        }
        catch (Exception error) when (error is SocketException or IOException or ObjectDisposedException)
        {
            m_connecting = false;
            onFailed(error);
        }
    }

    private async Task Write(Task earlier, ReadOnlyMemory<byte> bytes, Action<bool> callback)
    {
        // Forced to yield, so that neither the write nor the callback runs inside Send's lock. A
        // failed write is caught below, and the next still gets its turn.
        await earlier.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
        bool isSent = false;
        try
        {
            await m_client.GetStream().WriteAsync(bytes);
            isSent = true;
        }
        catch (Exception error) when (error is SocketException or IOException or InvalidOperationException)
        {
            KzLog.Info($"A chat command was not sent: {error.Message}");
        }

        callback(isSent);
    }
}
