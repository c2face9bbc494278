namespace Game.Services;

/// <summary>
/// Where the game reports to, and where its terms stand. The values stand in <c>Content/builtin/config/reportConfig.table</c>.
/// </summary>
public sealed class ReportConfig : Asset
{
    private const string RESOURCE = "config/reportConfig";

    private static ReportConfig? s_instance;

    [Serialize] private string m_eventsAddress = "";
    [Serialize] private string m_milestonesAddress = "";
    [Serialize] private string m_productCode = "";
    [Serialize] private string m_prodProductCode = "";
    [Serialize] private string m_privacyPolicyAddress = "";
    [Serialize] private string m_userAgreementAddress = "";

    public static ReportConfig Instance =>
        s_instance != null ? s_instance : s_instance = Assets.BuiltIn<ReportConfig>(RESOURCE) ?? new ReportConfig();

    /// <summary>The start of the address of the analytics service. Empty for the game server itself.</summary>
    public string EventsAddress => m_eventsAddress;

    /// <summary>The same for the channel's milestones.</summary>
    public string MilestonesAddress => m_milestonesAddress;

    /// <summary>The channel's number for this build.</summary>
    public string ProductCode => VersionNumber.AppSign == VersionNumber.AppSignType.Prod ? m_prodProductCode : m_productCode;

    /// <summary>A page of the web. Empty where the text in the game is all there is, as for <see cref="UserAgreementURL"/>.</summary>
    public string PrivacyPolicyURL => m_privacyPolicyAddress;

    public string UserAgreementURL => m_userAgreementAddress;

    /// <summary>
    /// Null while the game server is down or not known yet, and for an address over which a report would travel in clear.
    /// </summary>
    public string? GetAddress(string configured)
    {
        string address = configured;
        if (address.Length == 0)
        {
            bool isUp = Connection.LocalServer == null ? Invitation.Address != null : Connection.LocalServer.Running != null;
            if (!isUp)
                return null;
            address = $"http://{NetConfig.Instance.Local.MainAddress.m_address}/";
        }

        bool isSafe = Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && (uri.IsLoopback || uri.Scheme == Uri.UriSchemeHttps);
        return isSafe ? address : null;
    }
}
