using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tests;

/// <summary>Requests of somebody who sends much and never ends, or asks for much and never reads it.</summary>
/// <param name="player">Has an account there.</param>
public sealed class Flood(IPEndPoint server, BareClient player) : IDisposable
{
    private const int MEGABYTE = 1 << 20;

    /// <summary>The beginning of a form, so that its reader takes all that follows.</summary>
    private static readonly byte[] s_file =
        [.. "--x\r\nContent-Disposition: form-data; name=\"a\"; filename=\"b\"\r\n\r\n"u8, .. new byte[7 * MEGABYTE]];

    private static readonly byte[] s_nothing = new byte[9 * MEGABYTE];

    private readonly List<TcpClient> m_open = [];

    public void Begin(string what)
    {
        (ArraySegment<byte> question, int parameterBytes) = player.Pack();
        _ = what switch
        {
            "crash reports" =>
                Send(CrashReporter.COLLECTOR_PATH, "Content-Type: multipart/form-data; boundary=x\r\n", s_file, length: 8 * MEGABYTE),
            "registrations" => Send("/AuthService/Reg", "x-dl: 1000000\r\n", s_nothing.AsMemory(0, MEGABYTE - 1000), length: MEGABYTE),
            "large calls" => Send("/DataSyncService/CommitPlayerData", "x-dl: 1000000\r\n", s_nothing, length: 10 * MEGABYTE),
            _ => Send("/DataSyncService/GetPlayerData", $"x-dl: {parameterBytes}\r\nx-di: {player.Sign(question)}\r\n", question.ToArray(),
                question.Count),
        };
    }

    /// <summary>Sends one more byte of the first.</summary>
    public void GoOn() => m_open[0].GetStream().WriteByte(0);

    public void Dispose() => m_open.ForEach(client => client.Dispose());

    private async Task Send(string path, string headers, ReadOnlyMemory<byte> body, int length)
    {
        var client = new TcpClient { ReceiveBufferSize = 4096 };
        m_open.Add(client);
        try
        {
            await client.ConnectAsync(server);
            NetworkStream stream = client.GetStream();
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"POST {path} HTTP/1.1\r\nHost: {server}\r\nContent-Length: {length}\r\nx-os: 0\r\n{headers}\r\n"));
            await stream.WriteAsync(body);
        }
        catch (Exception error) when (error is IOException or ObjectDisposedException)
        {
            // The server has sent him away, or the test is over.
        }
    }
}
