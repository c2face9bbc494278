using System.Buffers.Binary;
using System.Globalization;

namespace Game.Services;

/// <summary>
/// Assembles one analytics event: a flat list of keys, each with its value. A key that is set again keeps its place.
/// The setters that many events share stand here; those that describe items and battles in files of their own.
/// </summary>
public sealed partial class EventBuilder
{
    private const string EVENT_NAME = "event_name", DEVICE_ID = "device_id", LOCATION_NAME = "location_name";

    private readonly OrderedDictionary<string, object?> m_eventData = [];

    private static PlayerData Me => PlayerData.Current;

    /// <summary>An event that says so far what it is, when it happened, and who and where the player is.</summary>
    public static EventBuilder Create(string eventId)
    {
        EventBuilder report = new EventBuilder().SetEventId(eventId).SetEventTime(
            TimeManager.IsCorrect ? TimeManager.CurrentTimeGMT0InMilliseconds : DateTimeOffset.UtcNow.ToUnixTimeMilliseconds());
        if (GameCore.Instance is { Session: { SessionData: { } session, ClientId: var clientId } } core)
        {
            return report.SetUserId(clientId).SetSessionId(session.Id)
                .SetLocationId($"{core.GameState}.{UILocationMonitor.CurrentLocation}");
        }

        return report.SetDeviceId().SetLocationId("InvalidSession.Unknown");
    }

    public EventBuilder SetValue(string key, object? value)
    {
        m_eventData[key] = value;
        return this;
    }

    /// <summary>The event as it stands; the builder can go on.</summary>
    public Event GetEvent() => new(EventJson.Write(m_eventData))
    {
        IsException = m_eventData.GetValueOrDefault(EVENT_NAME) is "GameError" &&
            m_eventData.GetValueOrDefault("error_name") is "exception",
    };

    public EventBuilder SetEventId(string id) => SetValue(EVENT_NAME, id);

    public EventBuilder SetEventTime(long milliseconds) => SetValue("event_time", milliseconds);

    public EventBuilder SetUserId(int clientId) => SetValue("uid", clientId);

    /// <summary>Tells the sessions of a player apart without giving one away: an eighth of the id is no use to anybody else.</summary>
    public EventBuilder SetSessionId(byte[]? id) =>
        id is { Length: >= sizeof(long) } ? SetValue("sid", BinaryPrimitives.ReadInt64LittleEndian(id)) : this;

    public EventBuilder SetLocationId(string? location) => string.IsNullOrEmpty(location) ? this : SetValue(LOCATION_NAME, location);

    public EventBuilder SetDeviceId() => SetValue(DEVICE_ID, EventManager.Instance.DeviceId);

    public EventBuilder SetOs() => SetValue("os", EventManager.Instance.OperatingSystem);

    public EventBuilder SetDeviceModel() => SetValue("device", EventManager.Instance.DeviceModel);

    public EventBuilder SetPlatform() =>
        SetValue("platform", OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux")
            .SetValue("webgl", WebGLHelper.GetType(out WebGLHelper.Type page) ? $"{page}" : "None");

    public EventBuilder SetVersionNumber()
    {
        string client = string.Create(CultureInfo.InvariantCulture, $"{VersionNumber.VersonPrefix}.{VersionNumber.ClientVersion}");
        string server = string.Create(CultureInfo.InvariantCulture, $"{VersionNumber.ServerVersion}_{VersionNumber.GetGameDataVersion()}");
        return SetValue("version", $"{client}_{server}");
    }

    public EventBuilder SetPlayerLevel() => SetValue("team_level", Me.Level);

    /// <summary>All that is known of the device.</summary>
    internal EventBuilder SetDevice() => SetDeviceId().SetDeviceModel().SetOs().SetPlatform().SetVersionNumber();

    internal EventBuilder SetDeviceInShort() => SetDeviceId().SetPlatform().SetVersionNumber();
}
