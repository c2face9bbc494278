using System.Net;
using System.Net.Sockets;

namespace Tests;

/// <summary>Calls a server without the game's channel, and waits for each answer.</summary>
/// <param name="from">The address of this machine that the server shall see; by default the server's own.</param>
public sealed class BareClient(string address, IPAddress? from = null) : IDisposable
{
    private readonly HttpClient m_http = new(new SocketsHttpHandler
    {
        UseProxy = false,
        Expect100ContinueTimeout = Timeout.InfiniteTimeSpan,
        ConnectCallback = async (context, cancel) =>
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            if (from != null)
                socket.Bind(new IPEndPoint(from, 0));
            await socket.ConnectAsync(context.DnsEndPoint, cancel);
            return new NetworkStream(socket, ownsSocket: true);
        },
    })
    {
        BaseAddress = new Uri($"http://{address}/"),
    };

    public HttpClient Http => m_http;
    public string Version { get; set; } = VersionNumber.ServerVersionString;
    public PlayerKey? Account { get; set; }
    public SessionData? Session { get; set; }
    public int ClientId => Account?.clientId ?? SharedConsts.INVALID_CLIENT_ID;

    public BareClient LogIn(string installation = "A")
    {
        Account = Call("AuthService/Reg", "Empty_" + installation, "", "", null).As<PlayerKey>();
        Session = Call("AuthService/AuthChallangeResponse", ClientId, Solve()).As<SessionData>();
        if (Session.IsBound)
            Session.Key = SecurityUtils.Bind(Session.Key, Account!.key);
        return this;
    }

    public ServerResponseCodes Administrate(string name, string password)
    {
        Answer answer = Call("ZedivoService/Auth", name, password);
        if (answer.Code == ServerResponseCodes.OK && answer.As<AuthData>() is { } data)
        {
            Account = new PlayerKey { clientId = data.clientId };
            Session = data.session;
        }
        return answer.Code;
    }

    /// <summary>Asks for a challenge and works out its answer.</summary>
    public byte[] Solve() =>
        SecurityUtils.CalculateHash(Account!.key, Call("AuthService/AuthRequest", ClientId).As<AuthResponse>().Challange)!;

    public Answer Call(string operation, params object?[] parameters)
    {
        using BinaryWriter writer = RequestBody.Frame(parameters);
        (ArraySegment<byte> body, int parameterBytes) = Close(writer);
        return Send(operation, body, parameterBytes, Sign(body));
    }

    public (ArraySegment<byte> Body, int ParameterBytes) Pack(params object?[] parameters) => Close(RequestBody.Frame(parameters));

    public string Sign(ReadOnlySpan<byte> body) => Session == null ? "" : SecurityUtils.Sign(Session.Key, body);

    public Answer Send(string operation, ReadOnlyMemory<byte> body, int parameterBytes, string signature)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, operation) { Content = new ReadOnlyMemoryContent(body) };
        request.Headers.Add("x-os", "0");
        request.Headers.Add("x-dl", $"{parameterBytes}");
        request.Headers.Add("x-di", signature);
        using HttpResponseMessage response = m_http.Send(request);
        byte[] bytes = response.Content.ReadAsByteArrayAsync().Result;
        bool isSigned = Session != null && SecurityUtils.IsSigned(Session.Key, bytes, Header("x-di"));
        return new Answer(response.StatusCode, (ServerResponseCodes)int.Parse(Header("x-src") ?? "0"), bytes, isSigned);

        string? Header(string name) => response.Headers.TryGetValues(name, out IEnumerable<string>? values) ? values.Single() : null;
    }

    public void Dispose() => m_http.Dispose();

    private (ArraySegment<byte> Body, int ParameterBytes) Close(BinaryWriter writer)
    {
        int parameterBytes = (int)writer.BaseStream.Length;
        return (RequestBody.Close(writer, Session?.IdString ?? "", ClientId, Version), parameterBytes);
    }

    public sealed record Answer(HttpStatusCode Status, ServerResponseCodes Code, byte[] Body, bool IsSigned)
    {
        public T As<T>() =>
            Code == ServerResponseCodes.OK ? Rududa.Deserialize<T>(Body)! : throw new InvalidOperationException($"The answer is {Code}");
    }
}
