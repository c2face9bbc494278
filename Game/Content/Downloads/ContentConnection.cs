/*
 * Open connects and sets up the one buffer that all replies share, so it has to come before Head,
 * Get or ReceiveData. An exchange makes sure that the socket leads to the right host, sends the
 * formatted request and reads until the header parses, which may bring in the start of the body
 * too. ReceiveData then reads the rest behind that header, so it belongs right after the exchange
 * whose reply it is given. Failures leave as TransferException, a cancelled wait as
 * OperationCanceledException.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using static Game.Content.RemoteFileBase;

namespace Game.Content;

/// <summary>
/// HTTP/1.1 over a plain socket, one exchange at a time. It repeats, reconnects and follows redirects within bounds;
/// its caller sees a 2xx reply or a <see cref="TransferException"/>. Every wait ends soon after <paramref name="cancelled"/> holds.
/// </summary>
internal sealed class ContentConnection(Func<bool> cancelled) : IDisposable
{
    public const int SendTimeout = 2000;
    public const int CONNECT_TIMEOUT = 2000;
    private const int MAX_REDIRECTS = 5;
    private const int MAX_REPEATS = 5;

    /// <summary>
    /// All request texts share one argument order: URI, host, first byte, last byte. A text without
    /// a range ignores the last two.
    /// </summary>
    private const string HEAD_Request = "HEAD {0} HTTP/1.1\r\nHost: {1}\r\nUser-Agent: Mozilla/5.0 (Zedivo3d)\r\n\r\n";
    private const string GET_START = "GET {0} HTTP/1.1\r\nHost: {1}\r\nConnection: keep-alive\r\nUser-Agent: Mozilla/5.0 (Zedivo3d)\r\n";
    private const string GET_Request = GET_START + "\r\n";
    private const string GET_RequestRange = GET_START + "Range: bytes={2}-{3}\r\n\r\n";

    private static readonly TimeSpan s_poll = TimeSpan.FromMilliseconds(100);

    private Socket? m_socket;
    /// <summary>
    /// Host and port that the socket may still be used for. Empty makes the next Reach connect
    /// anew, even while a socket exists.
    /// </summary>
    private string m_connectedTo = "";
    private byte[] m_receiveBuffer = [];
    /// <summary>
    /// Bytes in the buffer counted from its start, header and body together.
    /// </summary>
    private int m_received;

    /// <summary>The pause before a request is repeated that met a server error.</summary>
    internal static TimeSpan ServerErrorPause { get; set; } = TimeSpan.FromSeconds(0.5);

    internal static TimeSpan ConnectLimit { get; set; } = TimeSpan.FromMilliseconds(CONNECT_TIMEOUT);

    /// <summary>For a header, and again for a body.</summary>
    internal static TimeSpan ReceiveLimit { get; set; } = TimeSpan.FromSeconds(ReceiveDataTimeout);

    public void Open(string url, bool getInfoOnly)
    {
        Connect(new Uri(url));
        m_receiveBuffer = Buffer(getInfoOnly);
    }

    public ReplyHeader Head(string url) => Exchange(HEAD_Request, url);
    public ReplyHeader Get(string url) => Exchange(GET_Request, url);

    /// <summary>Both ends of the range are inclusive.</summary>
    public ReplyHeader Get(string url, int first, int last) => Exchange(GET_RequestRange, url, first, last);

    /// <summary>The body of the reply just received; it is valid until the next exchange.</summary>
    public ReadOnlySpan<byte> ReceiveData(ReplyHeader reply)
    {
        // The body must fit behind its header: a buffer of 1000 bytes with a header of 200 takes
        // at most 800.
        if (ReplyHeader.Number(reply.ContentLength) is not { } length || length > m_receiveBuffer.Length - reply.Length)
            throw new TransferException(Error.InvalidContentLength);

        // One start time for the whole body, so data that trickles in can't stretch the limit.
        long started = Stopwatch.GetTimestamp();
        // With a header of 200, a length of 1000 and 700 bytes already in, this reads on until
        // 1200.
        while (m_received < reply.Length + length)
        {
            if (!Receive(m_receiveBuffer.Length, started))
                throw new TransferException(Error.Timeout);
        }
        return m_receiveBuffer.AsSpan(reply.Length, (int)length);
    }

    public void Dispose()
    {
        Disconnect();
        m_receiveBuffer = [];
    }

    private ReplyHeader Exchange(string request, string url, int first = 0, int last = 0)
    {
        var address = new Uri(url);
        int serverErrors = 0;
        int redirects = 0;
        int repeats = 0;
        while (true)
        {
            // Connects only if the last reply spoiled the connection or a redirect led to another
            // host or port.
            address = Reach(address, new Uri(url));
            string question = string.Format(request, Invitation.Present(address).AbsoluteUri, address.Host, first, last);
            ReplyHeader? reply = Send(question) ? ReceiveHeader() : null;

            // The body of a refusal is never read, so its connection can't carry another exchange either.
            if (reply is not { Status: >= 200 and < 300, ClosesConnection: false })
                m_connectedTo = "";

            switch (reply?.Status)
            {
                case >= 200 and < 300:
                    return reply;
                // A failed send and a hang-up both end here. Five are repeated; the sixth falls
                // through to HttpServerError.
                case null when ++repeats <= MAX_REPEATS:
                    KzLog.Warning("Connection closed");
                    address = Reach(address, new Uri(url));
                    KzLog.Info("Reconnected");
                    break;
                case >= 500 and < 600 when ++serverErrors < MaxServerErrorCount:
                    Pause(ServerErrorPause);
                    break;
                case null or (>= 500 and < 600):
                    throw new TransferException(Error.HttpServerError);
                // One redirect too many, or one without a usable target, ends in the default case.
                case 301 or 302 or 303 or 307 when ++redirects <= MAX_REDIRECTS && RedirectTarget(reply) is { } target:
                    address = target;
                    break;
                case >= 400 and < 500:
                    throw new TransferException(Error.HttpClientError, reply.Status.ToString());
                default:
                    throw new TransferException(Error.UnhandledStatusCode);
            }
        }
    }

    /// <summary>
    /// Relative targets and https give null, as this socket speaks plain HTTP only.
    /// </summary>
    private static Uri? RedirectTarget(ReplyHeader reply) =>
        Uri.TryCreate(reply.Location, UriKind.Absolute, out Uri? target) && target.Scheme == Uri.UriSchemeHttp ? target : null;

    /// <summary>Connects to the address; where that is a redirect target out of reach, to the original instead.</summary>
    private Uri Reach(Uri address, Uri original)
    {
        try
        {
            if (m_connectedTo != address.Authority)
                Connect(address);
            return address;
        }
        catch (TransferException) when (address.Authority != original.Authority)
        {
            // Now both authorities are equal, so the filter above lets a second failure out and
            // the recursion ends.
            return Reach(original, original);
        }
    }

    private void Connect(Uri address)
    {
        Disconnect();
        m_socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { SendTimeout = SendTimeout, NoDelay = true };

        // Limited, because a retry connects on the main thread.
        using var limit = new CancellationTokenSource(ConnectLimit);
        try
        {
            // GetResult throws the exception itself, not an AggregateException, which the filter
            // below relies on.
            m_socket.ConnectAsync(address.DnsSafeHost, address.Port, limit.Token).AsTask().GetAwaiter().GetResult();
            m_connectedTo = address.Authority;
        }
        catch (Exception error) when (error is SocketException or OperationCanceledException)
        {
            // The expired limit has no socket code. Turning it into a TransferException also keeps
            // it apart from the caller's cancellation.
            SocketError code = (error as SocketException)?.SocketErrorCode ?? SocketError.TimedOut;
            KzLog.Error($"SocketException: {code} {error.Message}");
            throw new TransferException(Error.SocketException, code.ToString());
        }
    }

    private void Disconnect()
    {
        m_socket?.Dispose();
        m_socket = null;
        m_connectedTo = "";
    }

    private bool Send(string request)
    {
        // This overload hands back the error instead of throwing, so that Exchange can repeat the
        // request.
        m_socket!.Send(Encoding.Latin1.GetBytes(request), SocketFlags.None, out SocketError result);
        if (result != SocketError.Success)
            KzLog.Error("IOException: " + result);
        return result == SocketError.Success;
    }

    /// <summary>Null when the server hung up first, as it may on a connection that lay idle.</summary>
    private ReplyHeader? ReceiveHeader()
    {
        // From here on the previous reply's body gets overwritten.
        m_received = 0;
        long started = Stopwatch.GetTimestamp();
        while (Receive(MaxHttpHeaderSize, started))
        {
            if (ReplyHeader.Parse(m_receiveBuffer.AsSpan(0, m_received)) is { } reply)
                return reply;
            // A further read would get an empty span, and its zero bytes would pass for a hang-up.
            if (m_received == MaxHttpHeaderSize)
                throw new TransferException(Error.Exception, "The header has no end");
        }
        return null;
    }

    private bool Receive(int upTo, long started)
    {
        // Checked before each poll, so a cancellation is noticed after about 100 ms even if
        // nothing arrives.
        do
        {
            ThrowIfCancelled();
            if (Stopwatch.GetElapsedTime(started) > ReceiveLimit)
                throw new TransferException(Error.Timeout);
        }
        while (!m_socket!.Poll(s_poll, SelectMode.SelectRead));

        // A closed connection also counts as readable; it yields zero bytes and thus false.
        int count = m_socket.Receive(m_receiveBuffer.AsSpan(m_received..upTo), SocketFlags.None, out SocketError result);
        m_received += count;
        return result == SocketError.Success && count > 0;
    }

    private void Pause(TimeSpan time)
    {
        // Sleeps in slices to notice a cancellation: 250 ms become 100, 100 and 50.
        for (; time > TimeSpan.Zero; time -= s_poll)
        {
            Thread.Sleep(time < s_poll ? time : s_poll);
            ThrowIfCancelled();
        }
    }

    private void ThrowIfCancelled()
    {
        if (cancelled())
            throw new OperationCanceledException();
    }
}
