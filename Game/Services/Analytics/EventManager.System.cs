/*
 * Gives analytics events their names and values and leaves the rest to Report. Report calls the
 * lambda at once with a fresh builder and adds the result to the queue of the EventManager
 * singleton, which RoutineStep works off later. While IsReporting is false the lambda isn't run at
 * all, and an exception thrown in it is logged and costs only that event, so callers need no try
 * of their own. The private methods at the end add groups of values that several events share.
 */
namespace Game.Services;

// The start, system windows, names and letters, and what clan members do for each other.
public sealed partial class EventManager
{
    /// <summary>
    /// These are keys and values as the service receives them, so the colon and the space after
    /// "value" belong to the key. Changing one splits the data already collected from the new.
    /// </summary>
    private const string HOST = "host", VALUE_WITH_COLON = "value: ", TIME_IS_CORRECT = "time_is_correct", SHIP_ID = "ship_id";
    private const string SOURCE = "source", ATTRIBUTION_SERVICE = "apps_flyer", NO_TEXT = "-";

    /// <summary>What the player does in the window of the user agreement.</summary>
    public enum LicenseWindowEvent { Open = 0, ReadClick = 1, Accept = 2, Close = 3 }

    /// <param name="message">The id of the event.</param>
    public static void SendSimpleMessage(string message, string? value) =>
        Report(message, report => report.SetValue(VALUE_WITH_COLON, value));

    /// <summary>
    /// SetHost wraps the whole chain, so the host is added last, after the device and the clock
    /// check.
    /// </summary>
    public static void SendGameStarted(bool timeIsCorrect) =>
        Report("GameStarted", report => SetHost(report.SetDeviceInShort().SetValue(TIME_IS_CORRECT, timeIsCorrect)));

    public static void SendBundlesDownloadStarted(bool timeIsCorrect) =>
        Report("BundleDownloadingStarted", report => SetHost(report.SetDeviceInShort().SetValue(TIME_IS_CORRECT, timeIsCorrect)));

    public static void SendBundlesDownloaded() => Report("BundlesDownloaded", report => report.SetDeviceInShort());

    public static void SendAuthManagerInitStarted() => Report("AuthManagerInitStarted", report => SetHost(report.SetDeviceInShort()));

    /// <summary>
    /// The answer is read inside the lambda, so a failure while reading it loses this event and
    /// doesn't reach the caller.
    /// </summary>
    public static void SendGeoIP(int clientId, AuthResponse authResponse) => Report("ReceivedGeoIP", report => report.SetDevice()
        .SetUserId(clientId).SetValue("city_id", authResponse.CityId).SetValue("city_name", authResponse.CityName)
        .SetValue("country_code", authResponse.CountryCode).SetValue("country_id", authResponse.CountryId)
        .SetValue("country_name", authResponse.CountryName));

    /// <summary>
    /// A missing type goes out as "-", but missing data as an empty text. Data such as "{\"a\":1}",
    /// with its outer quotes and backslashes, first loses the backslashes, then the quotes next to
    /// the braces, and goes out as {"a":1}.
    /// </summary>
    public static void SendInstallType(string? installType, string? jsonData) => Report("InstallTypeReceived", report =>
        SetAttribution(report).SetValue("install_type", OrDash(installType)).SetValue("json_data", Unquote(jsonData)));

    /// <summary>
    /// Sends the first answer beside the repeated one, so the caller has to have kept the first.
    /// Each of the three texts gets its own "-" when it is missing.
    /// </summary>
    public static void SendInstallTypeRepeated(
        string? firstInstallType, string? firstInstallMediaSource, string? installType, string? jsonData) =>
        Report("InstallTypeRepeated", report => SetAttribution(report).SetValue("install_type", OrDash(installType))
            .SetValue("first_install_type", OrDash(firstInstallType))
            .SetValue("first_install_media_source", OrDash(firstInstallMediaSource))
            .SetValue("json_data", Unquote(jsonData)));

    public static void SendInstallTypeError(string? error) =>
        Report("InstallTypeError", report => SetAttribution(report).SetValue(ERROR, error));

    public static void SendPushNotificationLaunchOptions(string? launchKey) =>
        Report("PushLaunchOptions", report => SetApplication(report).SetValue("key", launchKey));

    public static void SendRequestPersonalData() => Report("RequestPersonalDataPressed", report => report.SetDevice());

    public static void SendDeletePersonalData() => Report("DeletePersonalDataPressed", report => report.SetDevice());

    /// <summary>
    /// The url is left out altogether when it is null or empty, so an event without that key means
    /// that no page was involved.
    /// </summary>
    public static void SendLicenseWindowEvent(LicenseWindowEvent data, string? url = null) => Report("LicenseWindowEvent", report =>
    {
        // The returned builder is dropped here, which relies on SetValue changing the builder it
        // is called on.
        report.SetValue("state", data);
        return string.IsNullOrEmpty(url) ? report : report.SetValue("url", url);
    });

    public static void SendRateAppClick(string action) => Report("RateApp", report => report.SetValue(ACTION, action));

    /// <summary>
    /// Needs the result, so it can be called only once the outcome of the activation is known,
    /// whether good or bad.
    /// </summary>
    public static void SendPromoCodeActivationIntent(string? code, ServerResponseCodes result) =>
        Report("PromoCodeActivationIntent", report => report.SetValue("code", code).SetValue("result", result));

    /// <summary>
    /// The caller must take the former name before overwriting it.
    /// </summary>
    public static void SendNameChanged(string? prevName, string? name) =>
        Report("NameChanged", report => report.SetValue("prev_name", prevName).SetValue("name", name));

    public static void SendMessageSent(int receiverId, string? text) =>
        Report("MessageSent", report => report.SetValue("receiver_id", receiverId).SetValue("name", text));

    public static void SendClanWarSupplyEarned(int questId, int currentSupply) => Report(
        "ClanWar_SupplyEarned", report => report.SetPlayerLevel().SetValue("quest_id", questId).SetValue("current_value", currentSupply));

    /// <summary>
    /// Uses the same key for the current supply as the event for earning it, so that both can be
    /// read as one series.
    /// </summary>
    public static void SendClanWarSupplySpent(int shipId, int currentSupply) => Report(
        "ClanWar_SupplySpent", report => report.SetPlayerLevel().SetValue(SHIP_ID, shipId).SetValue("current_value", currentSupply));

    public static void SendPresentRequest(int blueprintId, int blueprintCount) =>
        Report("PresentRequest", report => SetBlueprints(report, blueprintId, blueprintCount));

    /// <summary>
    /// The receiver is set before the blueprints, because the argument is evaluated before
    /// SetBlueprints runs.
    /// </summary>
    public static void SendPresentSend(int receiverId, int blueprintId, int blueprintCount) =>
        Report("PresentSend", report => SetBlueprints(report.SetValue("receiver_id", receiverId), blueprintId, blueprintCount));

    public static void SendAddTime(int hours) => Report("DebugAddTime", report => report.SetValue("hours", hours));

    /// <param name="caster">The name of its object in the scene.</param>
    /// <param name="target">The same.</param>
    public static void SendRecoverValueIsLessThanZero(double recoverValue, string? caster, string? target, string? cause) => Report(
        "RecoverValueIsLessThanZero", report =>
            report.SetValue("recover_value", recoverValue).SetValue("caster", caster).SetValue("target", target).SetValue("cause", cause));

    /// <summary>
    /// Takes the exception as text, together with the round, the caster and the ability that lead
    /// back to the failed action.
    /// </summary>
    public static void SendExceptionInUseActionSequence(string exception, int round, string caster, int abilityId) => Report(
        "ExceptionInUseActionSequence", report =>
            report.SetValue("exception", exception).SetValue("round", round).SetValue("caster", caster).SetValue("abilityId", abilityId));

    /// <summary>
    /// The address is read anew for each event, so the host is the one in use when the event is
    /// made.
    /// </summary>
    private static EventBuilder SetHost(EventBuilder report) => report.SetValue(HOST, GetHost(RemoteWebServerConfig.BaseUrl));

    private static EventBuilder SetAttribution(EventBuilder report) => report.SetDevice().SetValue(SOURCE, ATTRIBUTION_SERVICE);

    private static EventBuilder SetBlueprints(EventBuilder report, int id, int count) =>
        report.SetValue("blueprint_id", id).SetValue("blueprint_count", count);

    /// <summary>
    /// Both null and "" become "-", while a text of spaces stays as it is.
    /// </summary>
    private static string OrDash(string? text) => string.IsNullOrEmpty(text) ? NO_TEXT : text;

    /// <summary>The service puts objects into quotes and escapes what is in them; without that, the text can be read.</summary>
    private static string Unquote(string? json) => (json ?? "").Replace("\\", "").Replace("\"{", "{").Replace("}\"", "}");
}
