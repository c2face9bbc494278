using System.Text;

namespace Game.Services;

/// <summary>Where analytics events go, and the key that proves who sent them.</summary>
public sealed class TAConfig
{
    /// <summary>Carries the key from the game to the server that it starts.</summary>
    public const string KEY_VARIABLE = "EMBERWAKE_EVENTS_KEY";

    private const int KEY_BYTES = 32;

    private static TAConfig? s_instance;

    private string? m_cachedUrl;

    private TAConfig()
    {
        Key = Invitation.Address != null
            ? Environment.GetEnvironmentVariable(KEY_VARIABLE) ?? ""
            : SecurityUtils.HexToString(SecurityUtils.GenerateBytes(KEY_BYTES));
        KeyBytes = Encoding.ASCII.GetBytes(Key);
    }

    static TAConfig() => App.reset += () => s_instance = null;

    public static TAConfig Instance => s_instance ??= new TAConfig();

    /// <summary>Drawn for each run. Only the operator of a shared server knows that one's.</summary>
    public string Key { get; }

    public byte[] KeyBytes { get; }

    /// <summary>Nobody would take an event that can't be signed.</summary>
    public bool HasKey => Key.Length > 0;

    public string Project => "events";

    public string? Address => SecureAddress;

    /// <summary>Null until the service's address is known.</summary>
    public string? SecureAddress => ReportConfig.Instance.GetAddress(ReportConfig.Instance.EventsAddress);

    /// <summary>Null while there is no service to post to.</summary>
    public string? PostAddress => SecureAddress == null ? null : m_cachedUrl ??= $"{SecureAddress}{Project}/post";
}
