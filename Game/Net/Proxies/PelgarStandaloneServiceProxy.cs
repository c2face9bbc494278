namespace Game.Net;

/// <summary>The publisher's service for the standalone build. It has no operations.</summary>
public sealed class PelgarStandaloneServiceProxy
{
    public static PelgarStandaloneServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "PelgarStandaloneService/";
}
