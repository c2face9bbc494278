// Shell: all operations but the login.
namespace Game.Net;

/// <summary>Administration.</summary>
public sealed class ZedivoServiceProxy
{
    public static ZedivoServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "ZedivoService/";

    public void Auth(string name, string password, Action<AuthData?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(Auth), [name, password], callback, ignoreSession: true);
}
