/*
 * Carries the calls that have to work without a session, hence ignoreSession in each. A login runs
 * through them in order: Reg yields the client id and key, AuthRequest takes that id, and
 * AuthChallangeResponse trades the answer for a SessionData.
 */
namespace Game.Net;

/// <summary>Registration and login.</summary>
public sealed class AuthServiceProxy
{
    public static AuthServiceProxy RemoteInstance { get; } = new();

    /// <summary>
    /// Put together anew at each read, so an address that MaintenanceHandler has just set counts
    /// from the next call on.
    /// </summary>
    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "AuthService/";

    public void Reg(
        string platformId, string platformLegacyId, string? platformName, UserMetaData userMetaData,
        Action<PlayerKey?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(Reg), [platformId, platformLegacyId, platformName, userMetaData], callback,
            ignoreSession: true);

    /// <summary>The record comes with <c>Banned</c> too.</summary>
    public void AuthRequest(int clientId, Action<AuthResponse?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(AuthRequest), [clientId], callback, ignoreSession: true);

    public void AuthChallangeResponse(int clientId, byte[] resp, Action<SessionData?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(AuthChallangeResponse), [clientId, resp], callback, ignoreSession: true);

    public void GetServerAddress(Action<ServerAddressData?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetServerAddress), [], callback, ignoreSession: true);
}
