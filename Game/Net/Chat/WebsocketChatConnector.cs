/*
 * Carries chat bytes between a caller that polls and a WebSocket served by pool threads. Connect
 * starts Run, which opens the socket, reports it and stays in Receive until the connection ends.
 * Receive puts incoming pieces into a concurrent queue, and BeginReceive moves them into the
 * buffer that the caller reads and then releases with EndReceive. Sends form a chain of tasks,
 * each waiting for the one before. A null m_websocket means that no connection is current;
 * Disconnect only clears it and aborts the socket, while Run disposes it.
 */
using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;

namespace Game.Net;

/// <summary>The chat over a WebSocket, for the web build, which has no other connections. Each send is one binary message.</summary>
public sealed class WebsocketChatConnector : IChatConnector
{
    /// <summary>
    /// Limits one read, not a message: 10000 bytes take at least three pieces, such as 4096, 4096
    /// and 1808, each queued on its own.
    /// </summary>
    private const int LONGEST_PIECE = 4096;

    /// <summary>How long the last words may take to go out.</summary>
    private static readonly TimeSpan s_longestFarewell = TimeSpan.FromSeconds(1);

    private readonly ConcurrentQueue<byte[]> m_messages = new();
    private readonly ChatReceiveBuffer m_received = new();
    private readonly Lock m_order = new();
    /// <summary>
    /// The end of the chain of sends. Read and replace it only under m_order, or two sends could
    /// follow the same task and overlap.
    /// </summary>
    private Task m_lastWrite = Task.CompletedTask;
    private volatile ClientWebSocket? m_websocket;
    private volatile bool m_connecting;

    public bool Connecting => m_connecting;
    public bool Connected => m_websocket?.State == WebSocketState.Open;
    public bool CanReceive => !m_messages.IsEmpty;

    /// <summary>
    /// False means that nothing was started and neither callback will come: a socket is still
    /// current or opening, or the URL is not an absolute ws or wss address. After true, the
    /// callbacks come on a pool thread.
    /// </summary>
    public bool Connect(ChatClientCredentials credentials, Action onConnected, Action<Exception> onFailed)
    {
        if (m_connecting || m_websocket != null
            || !Uri.TryCreate(credentials.ConnectionStrings.WebsocketUrl, UriKind.Absolute, out Uri? address)
            || (address.Scheme != Uri.UriSchemeWs && address.Scheme != Uri.UriSchemeWss))
            return false;

        var websocket = new ClientWebSocket();
        // Set before Run starts, since Run clears it; set afterwards, it could stay true for good.
        m_connecting = true;
        m_websocket = websocket;
        Task.Run(() => Run(websocket, address, onConnected, onFailed));
        return true;
    }

    public bool Disconnect()
    {
        if (m_websocket is not { } websocket)
            return false;

        // Cleared at once, so Send refuses from here on, while the socket itself may live a little
        // longer for its last writes.
        m_websocket = null;
        lock (m_order)
            _ = Leave(m_lastWrite, websocket);
        return true;
    }

    /// <summary>
    /// True means only that the bytes are queued; the callback tells whether they went out. The
    /// buffer is not copied, so it must stay unchanged until then. Without a socket the callback
    /// runs at once, on the caller's thread.
    /// </summary>
    public bool Send(byte[] buffer, int bufferLength, Action<bool> callback)
    {
        if (m_websocket is not { } websocket)
        {
            callback(false);
            return false;
        }

        // A WebSocket allows one send at a time.
        lock (m_order)
            m_lastWrite = Write(m_lastWrite, websocket, buffer.AsMemory(0, bufferLength), callback);
        return true;
    }

    public Stream BeginReceive()
    {
        // Pieces are joined in order of arrival, without marks between them, so the reader must
        // find the ends of messages in the bytes themselves.
        while (m_messages.TryDequeue(out byte[]? message))
            m_received.Append(message);
        return m_received.Stream;
    }

    public void EndReceive() => m_received.DropRead();

    private static async Task Leave(Task lastWrite, ClientWebSocket websocket)
    {
        // Every write waits for its predecessor, so the last one stands for all that were queued.
        // The abort also ends the pending receive, which lets Run finish.
        await Task.WhenAny(lastWrite, Task.Delay(s_longestFarewell));
        websocket.Abort();
    }

    private static async Task Write(Task earlier, ClientWebSocket websocket, ReadOnlyMemory<byte> bytes, Action<bool> callback)
    {
        // Yields even when the earlier write is done, so the send and its callback never run
        // inside the caller's lock.
        await earlier.ConfigureAwait(ConfigureAwaitOptions.ForceYielding);
        bool isSent = false;
        try
        {
            await websocket.SendAsync(bytes, WebSocketMessageType.Binary, endOfMessage: true, CancellationToken.None);
            isSent = true;
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or InvalidOperationException)
        {
            KzLog.Info($"OnWebsocketError: {error.Message}");
        }

        callback(isSent);
    }

    private async Task Run(ClientWebSocket websocket, Uri address, Action onConnected, Action<Exception> onFailed)
    {
        bool hasOpened = false;
        try
        {
            await websocket.ConnectAsync(Invitation.Present(address), CancellationToken.None);
            KzLog.Info("OnWebsocketOpen: websocket was opened");
            hasOpened = true;
            // Cleared before the callback, which therefore no longer sees a connection in
            // progress.
            m_connecting = false;
            onConnected();
            await Receive(websocket);
            KzLog.Info($"OnWebsocketOpen: websocket was closed, code={websocket.CloseStatus}, message={websocket.CloseStatusDescription}");
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or InvalidOperationException)
        {
            KzLog.Info($"OnWebsocketError: {error.Message}");
            if (!hasOpened)
            {
                m_connecting = false;

                // One that was closed before it opened has not failed.
                if (m_websocket == websocket)
                    onFailed(error);
            }
        }

        // Another may have taken its place.
        Interlocked.CompareExchange(ref m_websocket, null, websocket);
        websocket.Dispose();
    }

    private async Task Receive(ClientWebSocket websocket)
    {
        byte[] piece = new byte[LONGEST_PIECE];
        while (await websocket.ReceiveAsync(piece, CancellationToken.None) is { MessageType: not WebSocketMessageType.Close } result)
        {
            if (result.MessageType == WebSocketMessageType.Binary)
                m_messages.Enqueue(piece[..result.Count]);
            else
                KzLog.Info($"OnWebsocketBinary: strange text data {Encoding.UTF8.GetString(piece, 0, result.Count)}");
        }
    }
}
