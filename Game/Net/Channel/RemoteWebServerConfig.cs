namespace Game.Net;

/// <summary>The base address from which the addresses of all operations are built.</summary>
public static class RemoteWebServerConfig
{
    public const string DEFAULT_BASE_URL = "http://127.0.0.1:8082/";

    /// <summary>Host and port of the servers that tests share.</summary>
    public const string TEST_CLUSTER_DNS = "localhost:8082";

    private static string s_originalUrl = DEFAULT_BASE_URL;

    public static bool UseSSL { get; set; }

    public static string BaseUrl { get; private set; } = DEFAULT_BASE_URL;

    /// <summary>How often the address has moved to a backup.</summary>
    public static int Redirects { get; private set; }

    public static string CreateBaseUrl(string? address, string? secureAddress, bool useSsl) =>
        useSsl ? $"https://{secureAddress}/" : $"http://{address}/";

    /// <param name="overrideOriginalUrl">Makes it the address that <see cref="ResetBaseUrl"/> returns to.</param>
    public static string SetBaseUrl(string? address, string? secureAddress, bool overrideOriginalUrl)
    {
        BaseUrl = CreateBaseUrl(address, secureAddress, UseSSL);
        if (overrideOriginalUrl)
            s_originalUrl = BaseUrl;
        return BaseUrl;
    }

    /// <summary>
    /// Moves to an address that a server has told. One that isn't a host with its port is refused: nothing could be reached there,
    /// not even a later answer.
    /// </summary>
    public static bool TrySetBaseUrl(ServerAddressData told)
    {
        string? address = UseSSL ? told.secureAddress : told.webAddress;
        if (!Uri.TryCreate($"http://{address}/", UriKind.Absolute, out Uri? url)
            || !$"{url.Host}:{url.Port}".Equals(address, StringComparison.OrdinalIgnoreCase))
        {
            KzLog.Error($"The server told an address that can't be used: {address}");
            return false;
        }

        SetBaseUrl(told.webAddress, told.secureAddress, overrideOriginalUrl: false);
        return true;
    }

    public static bool IsBaseUrl(string? address, string? secureAddress) => BaseUrl == CreateBaseUrl(address, secureAddress, UseSSL);

    public static void ResetBaseUrl() => BaseUrl = s_originalUrl;

    public static int IncrementRedirects() => ++Redirects;

    public static void ResetRedirects() => Redirects = 0;
}
