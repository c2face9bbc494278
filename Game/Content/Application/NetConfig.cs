namespace Game.Content;

/// <summary>
/// The addresses of the servers in each build environment; the values stand in <c>Content/builtin/config/netConfig.table</c>.
/// </summary>
public sealed class NetConfig : Asset
{
    private const string RESOURCE = "config/netConfig";

    private static NetConfig? s_instance;

    [Serialize] private ServerConfig m_local = new("127.0.0.1:1350", "127.0.0.1:1337", ContentAt("127.0.0.1:8887"));
    [Serialize] private ServerConfig m_work = OnHost("dev.emberwake.invalid");
    [Serialize] private ServerConfig m_stable = OnHost("TODO");
    [Serialize] private ServerConfig m_approve = OnHost("TODO");
    [Serialize] private ServerConfig m_prod = new("emberwake.invalid:1350", "emberwake.invalid:1337", ContentAt("emberwake.invalid/dov"));
    [Serialize] private string m_updatePage = "";

    public static NetConfig Instance =>
        s_instance != null ? s_instance : s_instance = Assets.BuiltIn<NetConfig>(RESOURCE) ?? new NetConfig();

    public ServerConfig Local => m_local;
    public ServerConfig Work => m_work;
    public ServerConfig Stable => m_stable;
    public ServerConfig Approve => m_approve;
    public ServerConfig Prod => m_prod;

    /// <summary>Where testers get a newer build.</summary>
    public string UpdatePage => m_updatePage;

    public ServerConfig GetCurrentConfig(VersionNumber.AppSignType appType) => appType switch
    {
        VersionNumber.AppSignType.Local => m_local,
        VersionNumber.AppSignType.Stable => m_stable,
        VersionNumber.AppSignType.Approve => m_approve,
        VersionNumber.AppSignType.Prod => m_prod,
        _ => m_work,
    };

    /// <summary>Points server list, game services and content of <see cref="Local"/> at one server, given as host and port.</summary>
    public void UseLocalServer(string address) => m_local = new ServerConfig(address, address, ContentAt(address));

    private static string ContentAt(string address) => $"http://{address}/assetbundles";
    private static ServerConfig OnHost(string host) => new($"{host}:1350", $"{host}:1337", ContentAt(host));

    /// <summary>Host and port of the master server, which lists the game servers, and of one game server.</summary>
    public struct ServerConfigAddress
    {
        [Serialize] public string m_masterAddress;
        [Serialize] public string m_address;
        [Serialize] public string m_secureAddress;

        public override readonly string ToString() =>
            $"[masterAddress={m_masterAddress}, address={m_address}, secureAddress={m_secureAddress}]";
    }

    /// <summary>The servers of one environment.</summary>
    public sealed class ServerConfig(string masterAddress, string address, string contentAddress = "")
    {
        [Serialize] private ServerConfigAddress m_main_address =
            new() { m_masterAddress = masterAddress, m_address = address, m_secureAddress = address };
        [Serialize] private List<ServerConfigAddress> m_backup_addresses = [];
        [Serialize] private string m_contentAddress = contentAddress;

        public ServerConfig() : this("", "")
        {
        }

        public ServerConfigAddress MainAddress => m_main_address;
        public List<ServerConfigAddress> BackupAddresses => m_backup_addresses;

        /// <summary>The absolute address below which the bundles lie.</summary>
        public string ContentAddress => m_contentAddress;
    }
}
