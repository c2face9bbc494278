using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>Serves one file and its side file over raw sockets, and lets a test spoil any reply.</summary>
public sealed class ScriptedServer : IDisposable
{
    private readonly TcpListener m_listener = new(IPAddress.Loopback, 0);

    public ScriptedServer(byte[] file)
    {
        Content = file;
        m_listener.Start();
        Socket listening = m_listener.Server;
        new Thread(() => Accept(listening)) { IsBackground = true }.Start();
    }

    public byte[] Content { get; set; }
    public string Authority => m_listener.LocalEndpoint.ToString()!;
    public string Url => $"http://{Authority}/file";
    public ConcurrentQueue<Request> Requests { get; } = new();
    public Request[] Ranges => [.. Requests.Where(request => request.First >= 0)];

    /// <summary>Gets the request and the right reply, and answers what to send; null hangs up.</summary>
    public Func<Request, Reply, Reply?> Script { get; set; } = (_, reply) => reply;

    public static byte[] RandomBytes(int count, int seed = 1)
    {
        byte[] bytes = new byte[count];
        new Random(seed).NextBytes(bytes);
        return bytes;
    }

    public void Dispose() => m_listener.Dispose();

    private void Accept(Socket listening)
    {
        try
        {
            while (listening.Accept() is var client)
                new Thread(() => Serve(client)) { IsBackground = true }.Start();
        }
        catch (Exception error) when (error is SocketException or InvalidOperationException)
        {
            // The test is over.
        }
    }

    private void Serve(Socket client)
    {
        using (client)
        {
            try
            {
                client.NoDelay = true;
                using var stream = new NetworkStream(client);
                var reader = new StreamReader(stream);
                while (Read(reader) is { } request && Script(request, Answer(request)) is { } reply && Send(stream, reply))
                    continue;
            }
            catch (Exception error) when (error is IOException or SocketException)
            {
                // The client has hung up, which is its right.
            }
        }
    }

    private Request? Read(StreamReader reader)
    {
        string text = "";
        while (reader.ReadLine() is { Length: > 0 } line)
            text += line + "\n";
        if (text.Split(' ') is not [var method, var target, ..])
            return null;

        GroupCollection range = Regex.Match(text, @"Range: bytes=(\d+)-(\d+)").Groups;
        (int first, int last) = range[0].Success ? (int.Parse(range[1].Value), int.Parse(range[2].Value)) : (-1, -1);
        var request = new Request(method, target, first, last, first < 0 ? -1 : Ranges.Length);
        Requests.Enqueue(request);
        return request;
    }

    private Reply Answer(Request request)
    {
        if (request.Target.EndsWith(SideFile.EXTENSION))
        {
            int tail = Content.Length > Crc32.BLOCK ? Content.Length % Crc32.BLOCK : Content.Length;
            return new Reply(200, [.. BitConverter.GetBytes(Crc32.Get(0, Content.AsSpan(^tail), tail)),
                .. System.Security.Cryptography.SHA256.HashData(Content)]);
        }

        if (request.First < 0)
            return request.Method == "HEAD" ? new Reply(200, []) { Length = $"{Content.Length}" } : new Reply(200, Content);

        int last = Math.Min(request.Last, Content.Length - 1);
        return new Reply(206, Content[request.First..(last + 1)], $"Content-Range: bytes {request.First}-{last}/{Content.Length}\r\n");
    }

    private static bool Send(NetworkStream stream, Reply reply)
    {
        string length = reply.Length is null ? "" : $"Content-Length: {reply.Length}\r\n";
        string header = $"HTTP/1.1 {reply.Status} Some Text\r\n{length}{reply.Fields}\r\n";
        byte[] bytes = [.. Encoding.ASCII.GetBytes(reply.LowerCase ? header[..8] + header[8..].ToLowerInvariant() : header), .. reply.Body];
        stream.Write(bytes, 0, reply.SplitAt);
        Thread.Sleep(reply.SplitAt > 0 ? 5 : 0);
        stream.Write(bytes.AsSpan(reply.SplitAt));
        return !reply.HangsUp;
    }

    /// <param name="RangeNumber">How many ranges were asked for before this one; -1 for a request without one.</param>
    public sealed record Request(string Method, string Target, int First, int Last, int RangeNumber);

    public sealed record Reply(int Status, byte[] Body, string Fields = "")
    {
        public string? Length { get; init; } = $"{Body.Length}";
        public bool LowerCase { get; init; }
        public int SplitAt { get; init; }
        public bool HangsUp { get; init; }
    }
}
