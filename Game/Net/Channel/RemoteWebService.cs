using System.Globalization;

namespace Game.Net;

/// <summary>
/// The one channel to the game server. It signs and sends a call, and on a later frame checks the answer and calls back, once.
/// It never repeats a call by itself.
/// </summary>
public partial class RemoteWebService : Component
{
    private const int HTTP_OK = 200;

    private readonly Queue<WebResponseData> m_responseQueue = new();

    /// <summary>Hears each answer just before its caller does.</summary>
    public static event Action<WebResponseData, ServerResponseCodes>? OnAnswered;

    public static RemoteWebService? instance { get => field.Alive(); private set; }

    /// <summary>False until an answer has come through, after three in a row that didn't, and during maintenance.</summary>
    public static bool IsOnline { get; private set; }

    public static bool WEB_REQUEST_LOGS { get; set; }

    /// <summary>Hands codes straight to the callers: no windows, no restore, no going offline.</summary>
    public bool SkipHandleServerResponseCode { get; set; }

    public virtual LogicSession? Session => GameCore.Instance?.Session;

    /// <inheritdoc cref="CreateAsyncRequest(string, BinaryWriter, Action{byte[], ServerResponseCodes}, bool)"/>
    public static void CreateAsyncRequest(string url, BinaryWriter writer, Action<ServerResponseCodes>? callback, bool ignoreSession) =>
        CreateAsyncRequest(url, writer, (_, code) => callback?.Invoke(code), ignoreSession);

    /// <summary>
    /// Sends the parameters that <paramref name="writer"/> holds, and then disposes it. While the client is online without a session,
    /// a call that needs one is refused here, and its callback runs before this returns. Without a channel the call is dropped.
    /// </summary>
    public static void CreateAsyncRequest(string url, BinaryWriter writer, Action<byte[]?, ServerResponseCodes>? callback,
        bool ignoreSession)
    {
        if (instance is not { } channel)
            return;

        var request = new WebRequestData(url, callback, ignoreSession) { session = channel.Session?.SessionData };
        if (ignoreSession || request.session != null || !IsOnline)
        {
            channel.Send(request, writer);
            return;
        }

        KzLog.Info($"Request: {url} skpped due to invalid session");
        Deliver(request, null, ServerResponseCodes.InvalidSessionId);
    }

    public static ServerResponseCodes ParseServerCodeResponse(TransferResponse response, WebRequestData request)
    {
        int code = 0;
        if (response.error != null || response.statusCode != HTTP_OK)
            KzLog.Warning($"{request.url} : {response.error?.Message}");
        else
            int.TryParse(response.GetHeader(SharedConsts.HEADER_SERVER_RESPONSE), CultureInfo.InvariantCulture, out code);

        if (WEB_REQUEST_LOGS)
            KzLog.Info($"Request: {request.url} got response: {(ServerResponseCodes)code}");
        if (code == 0)
        {
            KzLog.Error($"HostUnreachable: serverAddress={request.serverAddress}, url={request.url}, statusCode={response.statusCode}, " +
                $"bytes={response.bytes?.Length ?? 0}, error={response.error?.Message ?? "null"}, headers={response.GetHeadersString()}");
        }

        return (ServerResponseCodes)code;
    }

    public virtual void RestoreExpiredSession() => SessionSilentRestore.Restore();

    protected virtual TransferResponse CreateResponse(TransferRequest request) => new FleetwebResponse(request);

    protected override void OnWake()
    {
        instance = this;
        obj.keep = true;
        IsOnline = false;
        KzLog.Warning("Web service caller started...");
    }

    protected override void OnFrame()
    {
        while (m_responseQueue.TryDequeue(out WebResponseData? data))
            CallBack(data, CodeFor(data));
    }

    private static void CallBack(WebResponseData data, ServerResponseCodes code)
    {
        (WebRequestData request, TransferResponse response) = data;

        // Checked with the key that the call was sent with: a login may have brought another since.
        if (code == ServerResponseCodes.OK && request is { ignoreSession: false, session: { } session }
            && !SecurityUtils.IsSigned(session.Key, response.bytes, response.GetHeader(SharedConsts.HEADER_DATA_INTEGRITY)))
        {
            KzLog.Error($"Data corruption on server side happend during this request {request.url}");
            KzLog.Error($"Hash from server: {response.GetHeader(SharedConsts.HEADER_DATA_INTEGRITY)}\n" +
                $"Hash on client: {SecurityUtils.Sign(session.Key, response.bytes)}");
            code = ServerResponseCodes.DataCorruption;
        }

        Listeners.Tell(OnAnswered, data, code);
        Deliver(request, code is ServerResponseCodes.OK or ServerResponseCodes.Banned ? response.bytes : null, code);
    }

    private static void Deliver(WebRequestData request, byte[]? body, ServerResponseCodes code)
    {
        try
        {
            request.callback?.Invoke(body, code);
        }
        catch (Exception error)
        {
            // The answer itself stays out of the log, since it may hold a key.
            KzLog.Error($"Exception : {error}");
            KzLog.Error($"Remote Webcall Crash: {request.url}, response: {code}");
            EventManager.SendGameError("Remote Webcall Crash", $"{request.url}, exception: {error}");
        }
    }

    private ServerResponseCodes CodeFor(WebResponseData data)
    {
        if (data.request.isOutlived)
            return ServerResponseCodes.InvalidSessionId;

        ServerResponseCodes code = ParseServerCodeResponse(data.response, data.request);
        try
        {
            return SkipHandleServerResponseCode ? code : HandleServerResponseCode(data.request, code, data.response);
        }
        catch (Exception error)
        {
            KzLog.Error($"Handling {code} of {data.request.url} failed: {error}");
            return code;
        }
    }

    private void Send(WebRequestData request, BinaryWriter writer)
    {
        long paramLength = writer.BaseStream.Length;
        int clientId = Session?.ClientId ?? SharedConsts.INVALID_CLIENT_ID;
        ArraySegment<byte> body = RequestBody.Close(writer, request.sessionId, clientId, VersionNumber.ServerVersionString);
        string signature = request.ignoreSession ? ""
            : Convert.ToBase64String(Integrity.SessionHash.CalculateHash(body.Array!, body.Count));

        var transfer = new TransferRequest(request.url) { Body = body, IsLogin = request.isLogin };
        transfer.Headers.Add((SharedConsts.HEADER_OS, $"{(int)SharedConsts.OS.UNKNOWN}"));
        transfer.Headers.Add((SharedConsts.HEADER_DATA_LENGTH, $"{paramLength}"));
        transfer.Headers.Add((SharedConsts.HEADER_DATA_INTEGRITY, signature));
        StartRoutine(Await(request, CreateResponse(transfer), writer));
        if (WEB_REQUEST_LOGS)
        {
            KzLog.Info($"Request: {request.url} with sessionId: {SecurityUtils.Abridge(request.sessionId)} " +
                $"Session.IsValid = {Session?.IsValid == true} was called");
        }
    }

    private IEnumerator Await(WebRequestData request, TransferResponse response, BinaryWriter body)
    {
        yield return response;
        body.Dispose();
        m_responseQueue.Enqueue(new WebResponseData(request, response));
        if (WEB_REQUEST_LOGS)
        {
            KzLog.Info($"Request: {request.url} got response and queued it for proper handling.\n" +
                $"Queue size: {m_responseQueue.Count}");
        }
    }
}
