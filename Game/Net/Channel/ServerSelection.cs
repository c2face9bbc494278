namespace Game.Net;

/// <summary>Which game server of the master's list the player is on.</summary>
public static class ServerSelection
{
    private const string PREFERENCE = "GSID";

    public static bool AllowServerSelection { get; set; } = true;

    /// <summary>Null until the master has answered.</summary>
    public static List<GameServerInfo>? GameServers { get; set; }

    public static string SelectedGameServerID
    {
        get => Prefs.Get(PREFERENCE, "");
        set => Prefs.Set(PREFERENCE, value);
    }

    public static GameServerInfo? SelectedGameServerData =>
        SelectedGameServerID is { Length: > 0 } id ? GameServers?.Find(server => server.ID == id) : null;

    public static bool IsValidServerID(string id) => GameServers?.Exists(server => server.ID == id) == true;

    /// <summary>A server has moved: whoever is on it goes on at its new address.</summary>
    public static void Follow(string former, string address)
    {
        foreach (GameServerInfo server in GameServers?.Where(server => server.Address == former) ?? [])
            server.Address = address;
        if (RemoteWebServerConfig.IsBaseUrl(former, ""))
            UseAsBaseUrl();
    }

    /// <summary>Makes the selected server, or else the main one of this build, the address to start from.</summary>
    public static void UseAsBaseUrl()
    {
        NetConfig.ServerConfigAddress main = NetConfig.Instance.GetCurrentConfig(VersionNumber.AppSign).MainAddress;
        if (AllowServerSelection && SelectedGameServerData is { } selected)
            RemoteWebServerConfig.SetBaseUrl(selected.Address, "", overrideOriginalUrl: true);
        else
            RemoteWebServerConfig.SetBaseUrl(main.m_address, main.m_secureAddress, overrideOriginalUrl: true);
        RemoteWebServerConfig.ResetRedirects();
    }
}
