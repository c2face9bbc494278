/*
 * Lets an administrator log in and then manage configuration, promo campaigns, player records,
 * perks, effects, maintenance and broadcasts. Most calls check their arguments and pass the work
 * on to the publisher, the promo codes, the player files, the accounts or the inbox. Configuration
 * is edited by section name through State.Publisher, whose setters return null on success and a
 * text otherwise; some calls hand that text on, others reduce it to OK or REFUSED. Auth comes
 * first, since it alone runs without a session.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Server;

/// <summary>Administration. There is no built-in password.</summary>
[ForAdministrator]
public sealed class ZedivoService : Service
{
    /// <summary>
    /// Limits both one page of codes and one run of generation.
    /// </summary>
    private const int MOST_CODES = 10_000;
    private const int A_MINUTE = 60;

    /// <summary>In letters; as many as a call can carry.</summary>
    private const int LONGEST_SECTION = HttpPort.MAX_BODY_BYTES;

    private PromoCodes Promo => State.Get<PromoCodes>();
    private PlayerFiles Players => State.Get<PlayerFiles>();

    [WithoutSession]
    public Reply<AuthData> Auth(string? name, string? password) =>
        State.Get<Administrator>().LogIn(name, password, Caller.From) is { } session
            ? new AuthData { clientId = Administrator.ID, session = session, access = uint.MaxValue }
            : REFUSED;

    /// <summary>
    /// An unknown section still gets a successful reply; the failure stands in its error field.
    /// </summary>
    public Reply<GeneralDataRequestResult> GetGeneralDataJSON(string? section) => State.Publisher.GetSection(section ?? "") is { } json
        ? new GeneralDataRequestResult { json = json }
        : new GeneralDataRequestResult { error = $"There is no section \"{section}\"" };

    /// <summary>
    /// An empty answer means success, because SetSection returns null when the section was taken.
    /// Any other text is the publisher's objection.
    /// </summary>
    public Reply<string> SetGeneralDataFromJSON(string? section, [LongText(LONGEST_SECTION)] string? json) =>
        State.Publisher.SetSection(section ?? "", json ?? "") ?? "";

    public Reply<GeneralDataRequestResult> GetConfigJSON(ConfigTypes configType) => GetGeneralDataJSON(SectionOf(configType));

    public Reply<string> SetConfigFromJSON(ConfigTypes configType, [LongText(LONGEST_SECTION)] string? json) =>
        SetGeneralDataFromJSON(SectionOf(configType), json);

    /// <summary>What administrators have changed, by section.</summary>
    public RawReply ExportGeneralDataDump() => JsonSerializer.SerializeToUtf8Bytes(State.Publisher.GetChanges());

    public ServerResponseCodes ImportGeneralDataDump(byte[]? bytes)
    {
        try
        {
            // Missing bytes are read as empty input, which is not valid JSON and ends in the catch
            // below. The JSON literal null parses but yields no dictionary, and is refused here.
            return JsonSerializer.Deserialize<Dictionary<string, string>>(bytes ?? []) is { } changes
                && State.Publisher.SetSections(changes) == null
                ? OK
                : REFUSED;
        }
        catch (JsonException)
        {
            return REFUSED;
        }
    }

    public RawReply GetVIPStoreData() => State.Content.General.VipStoreConfig;

    public ServerResponseCodes SetVIPStoreData(byte[]? data)
    {
        // A section is replaced as a whole, and others may have changed something else in this one.
        string changes = State.Publisher.GetChanges().GetValueOrDefault(nameof(GeneralData), "{}");
        // Starts from the changes already made to this section, or from an empty object, so that
        // setting one key below leaves the others as they were.
        JsonNode section = JsonNode.Parse(changes)!;
        // Base64 is how System.Text.Json represents a byte array inside JSON.
        section[nameof(GeneralData.VipStoreConfig)] = Convert.ToBase64String(data ?? []);
        return Answer(State.Publisher.SetSection(nameof(GeneralData), section.ToJsonString()) == null);
    }

    public Reply<List<PromoCampaign>> GetPromoCampaigns() => Promo.All();

    public ServerResponseCodes AddPromoCampaign(PromoCampaign.PromoCampaignType type) =>
        Answer(Promo.Add(new PromoCampaign { CampaignType = type, StartUnixTime = State.Now }) > 0);

    public ServerResponseCodes RemovePromoCampaign(int campaignId) => Answer(Promo.Remove(campaignId));

    public ServerResponseCodes ApplyPromoCampaignChanges(PromoCampaignChangesData? changes) =>
        Answer(changes != null && Promo.Change(changes));

    /// <summary>
    /// Out-of-range paging is corrected, not refused: a limit of 50,000 becomes 10,000, and a skip
    /// of -5 becomes 0. A limit of 0 or less gives NO_DATA.
    /// </summary>
    public Reply<List<PromoCode>> GetPromoCodes(int campaignId, int limit, int skip) =>
        Promo.CodesOf(campaignId, Math.Clamp(limit, 0, MOST_CODES), Math.Max(skip, 0)) is { Count: > 0 } codes ? codes : NO_DATA;

    public ServerResponseCodes GeneratePromoCodes(int campaignId, int count) =>
        Answer(count is > 0 and <= MOST_CODES && Promo.Generate(campaignId, count));

    public Reply<UserDataRequestResult> GetUserData(int clientID) => Players.Describe(clientID) is { } player ? player : NO_DATA;

    public RawReply ExportUserData(int userId) => State.Records.BytesOf(userId) is { } record ? record : NO_DATA;

    public ServerResponseCodes ImportUserData(int userId, byte[]? bytes) => Answer(Players.Replace(userId, bytes));

    public ServerResponseCodes WipeUserProgress(int userId) => Answer(Players.Wipe(userId));

    public ServerResponseCodes DeletePlayer(int clientId) => Answer(Players.Delete(clientId));

    /// <summary>Sends each record to the player whom it names; all or none.</summary>
    public ServerResponseCodes CommitUserChanges(List<EventDataBase>? changes)
    {
        // Every receiver is checked before anything is written, so one null entry or unknown
        // account refuses the whole list.
        if (changes == null || !changes.TrueForAll(change => change != null && State.Accounts.Find(change.ReceiverId) != null))
            return REFUSED;

        // One transaction makes the appends succeed or fail together. The returned 0 only
        // satisfies the delegate, which must yield a value.
        State.Database.Transaction(() =>
        {
            changes.ForEach(change => State.Inbox.Append(InboxStream.Of(change.ReceiverId), change));
            return 0;
        });
        return OK;
    }

    /// <summary>
    /// Adds the given flags to those the player has; perks already held stay.
    /// </summary>
    public ServerResponseCodes AddGameMasterPerk(int userId, GameMasterPerks value) =>
        Answer(State.Accounts.SetPerks(userId, perks => perks | value));

    /// <summary>
    /// Clears only the given flags: with perks 0b011 and value 0b001, 0b010 remains.
    /// </summary>
    public ServerResponseCodes RemoveGameMasterPerk(int userId, GameMasterPerks value) =>
        Answer(State.Accounts.SetPerks(userId, perks => perks & ~value));

    /// <param name="period">In minutes.</param>
    public Reply<int> SetUserEffect(EffectType type, int period, EffectReason reason, int userId) =>
        period > 0 && State.Accounts.Find(userId) != null ? Players.Impose(type, userId, period, reason) : REFUSED;

    public ServerResponseCodes ReleaseUserEffect(EffectType type, int userId)
    {
        if (State.Accounts.Find(userId) == null)
            return REFUSED;

        // Releasing is imposing the same effect for zero minutes, which SetUserEffect itself
        // refuses as a period.
        Players.Impose(type, userId, 0, default);
        return OK;
    }

    public Reply<MaintenanceInfo> GetMaintenanceInfo() =>
        new MaintenanceInfo { IsAndroidMaintenanceEnabled = State.IsInMaintenance, IsIOSMaintenanceEnabled = State.IsInMaintenanceForIOS };

    /// <summary>Computers go with Android.</summary>
    public ServerResponseCodes SetMaintenance(bool isAndroid, bool enabled)
    {
        // The two switches are independent; each call sets one and leaves the other alone.
        if (isAndroid)
            State.IsInMaintenance = enabled;
        else
            State.IsInMaintenanceForIOS = enabled;
        return OK;
    }

    public ServerResponseCodes SendBroadcastMessage(EventDataBase? evnt, int expInMin)
    {
        if (evnt == null || expInMin <= 0)
            return REFUSED;

        // The sum is made in long, since minutes times 60 can exceed an int: 40,000,000 minutes
        // are 2,400,000,000 seconds. Anything beyond the range is cut to int.MaxValue before the
        // cast.
        evnt.ExpTime = (int)Math.Min(State.Now + (long)expInMin * A_MINUTE, int.MaxValue);
        State.Inbox.Append(InboxStream.Common, evnt);
        return OK;
    }

    /// <summary>
    /// Any type other than Client leads to the ServerMail section, so a new config type needs its
    /// own case here.
    /// </summary>
    private static string SectionOf(ConfigTypes type) => type == ConfigTypes.Client ? nameof(ClientConfig) : nameof(ServerMail);

    private static ServerResponseCodes Answer(bool isDone) => isDone ? OK : REFUSED;
}
