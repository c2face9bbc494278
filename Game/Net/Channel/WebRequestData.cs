namespace Game.Net;

/// <summary>One call, from its creation until its caller has heard the answer.</summary>
/// <param name="ignoreSession">The operation needs no session, and neither request nor answer is signed.</param>
public sealed class WebRequestData(string url, Action<byte[]?, ServerResponseCodes>? callback, bool ignoreSession)
{
    private readonly int m_account = AccountScope.Number;

    public string url { get; } = url;
    public Action<byte[]?, ServerResponseCodes>? callback { get; } = callback;
    public bool ignoreSession { get; } = ignoreSession;

    /// <summary>The base address at the time of the call.</summary>
    public string serverAddress { get; } = RemoteWebServerConfig.BaseUrl;

    /// <summary>The session under which it was sent; null for none.</summary>
    public SessionData? session { get; set; }

    /// <summary>Another account is played since. The answer must not reach its record.</summary>
    public bool isOutlived => !ignoreSession && m_account != AccountScope.Number;

    public string sessionId => session?.IdString ?? "";
    public bool isAuth => url.Contains("AuthService", StringComparison.Ordinal);

    public bool isLogin =>
        (isAuth && !url.EndsWith("/GetServerAddress", StringComparison.Ordinal)) || url.EndsWith("/Auth", StringComparison.Ordinal);
}

/// <summary>A call with its finished transfer.</summary>
public sealed record WebResponseData(WebRequestData request, TransferResponse response);
