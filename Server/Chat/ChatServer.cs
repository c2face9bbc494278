/*
 * Takes games in by two entrances and runs a ChatConnection for each. The constructor starts a
 * loop that accepts TCP clients, while Serve turns an HTTP request into a WebSocket and wraps it
 * as a stream. Both paths meet in the Talk that takes a stream and a visitor. Dispose cancels the
 * one token that the loop and the talks share.
 */
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>Lets games into the chat, over TCP on its own port or over a WebSocket at <see cref="WEBSOCKET_PATH"/>.</summary>
public sealed class ChatServer : IDisposable
{
    public const string WEBSOCKET_PATH = "/chat";

    private readonly ServerState m_state;
    private readonly Door m_door;
    private readonly CancellationTokenSource m_end = new();

    public ChatServer(ServerState state, ServerSite site)
    {
        m_state = state;
        m_door = site.Door;
        // Not awaited, so the constructor returns while the loop goes on until the token is
        // cancelled.
        _ = Accept(site.Chat);
    }

    public async Task Serve(HttpContext http)
    {
        if (!http.WebSockets.IsWebSocketRequest)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        using WebSocket socket = await http.WebSockets.AcceptWebSocketAsync();
        using var stream = WebSocketStream.Create(socket, WebSocketMessageType.Binary);
        // Awaited to the end, because the WebSocket lives only as long as its request.
        await Talk(stream, http.Features.Get<Visitor>()!);
    }

    public void Dispose()
    {
        m_end.Cancel();
        m_end.Dispose();
    }

    private async Task Accept(TcpListener listener)
    {
        while (true)
        {
            try
            {
                TcpClient client = await listener.AcceptTcpClientAsync(m_end.Token);
                // Chat lines are small; without this, Nagle's algorithm could hold them back.
                client.NoDelay = true;
                // Not awaited, or one talk would keep the next client waiting. Talk disposes the
                // client.
                _ = Talk(client);
            }
            catch (Exception error) when (error is OperationCanceledException or ObjectDisposedException)
            {
                return;
            }
            catch (SocketException)
            {
                // Somebody who was gone before he was let in.
            }
        }
    }

    private async Task Talk(TcpClient client)
    {
        using (client)
        {
            NetworkStream stream = client.GetStream();
            using Visitor visitor = m_door.Enter(((IPEndPoint)client.Client.RemoteEndPoint!).Address, client.Close);
            await Talk(stream, visitor);
        }
    }

    private async Task Talk(Stream stream, Visitor visitor)
    {
        try
        {
            // Nobody can be shown to others before.
            await m_state.Publisher.Ready.WaitAsync(m_end.Token);
            await new ChatConnection(m_state, stream, visitor).Run(m_end.Token);
        }
        catch (Exception error)
        {
            // For TCP nobody awaits the task, so an error passed on from here would go unseen.
            m_state.Log.Write($"A chat connection failed: {error}");
        }
    }
}
