/*
 * Turns the actions of an administrator into requests to the server: configuration, promo
 * campaigns, users, maintenance and broadcasts. It holds no state; a method frames its parameters
 * and passes the callback on. Parsed answers come through ServiceCall.Typed, dumps and exports as
 * bytes through Raw, and a bare response code through Code. The last part of an address is the
 * method's own name, so renaming a method here changes the address it calls.
 */
namespace Game.Net;

/// <summary>Administration. The game itself only logs in; the rest is for the tools of administrators.</summary>
public sealed class ZedivoServiceProxy
{
    public static ZedivoServiceProxy RemoteInstance { get; } = new();

    public string BASE_URL => RemoteWebServerConfig.BaseUrl + "ZedivoService/";

    /// <summary>
    /// The only call of this class that passes ignoreSession as true; the others leave it false.
    /// </summary>
    public void Auth(string name, string password, Action<AuthData?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(Auth), [name, password], callback, ignoreSession: true);

    /// <summary>
    /// The section is chosen by a plain string that isn't checked here; SetGeneralDataFromJSON
    /// takes it in the same first place.
    /// </summary>
    public void GetGeneralDataJSON(string section, Action<GeneralDataRequestResult?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetGeneralDataJSON), [section], callback);

    /// <summary>Answers what is wrong with the text, if anything.</summary>
    public void SetGeneralDataFromJSON(string section, string json, Action<string?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(SetGeneralDataFromJSON), [section, json], callback);

    /// <summary>
    /// Shares its result type with GetGeneralDataJSON but chooses the record by an enum value
    /// instead of a string.
    /// </summary>
    public void GetConfigJSON(ConfigTypes configType, Action<GeneralDataRequestResult?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetConfigJSON), [configType], callback);

    /// <summary>Answers what is wrong with the text, if anything.</summary>
    public void SetConfigFromJSON(ConfigTypes configType, string json, Action<string?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(SetConfigFromJSON), [configType, json], callback);

    /// <summary>
    /// The body reaches the callback undecoded and may be null, so look at the code and at null
    /// before saving it.
    /// </summary>
    public void ExportGeneralDataDump(Action<byte[]?, ServerResponseCodes>? callback) =>
        ServiceCall.Raw(BASE_URL + nameof(ExportGeneralDataDump), [], callback);

    /// <summary>
    /// The bytes go out as one value and aren't parsed on this side, so the response code is the
    /// only word on whether the import worked.
    /// </summary>
    public void ImportGeneralDataDump(byte[] bytes, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(ImportGeneralDataDump), [bytes], callback);

    /// <summary>
    /// Handed over as raw bytes, unlike the JSON sections; the caller has to decode them, and to
    /// encode them again for SetVIPStoreData.
    /// </summary>
    public void GetVIPStoreData(Action<byte[]?, ServerResponseCodes>? callback) =>
        ServiceCall.Raw(BASE_URL + nameof(GetVIPStoreData), [], callback);

    public void SetVIPStoreData(byte[] data, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SetVIPStoreData), [data], callback);

    public void GetPromoCampaigns(Action<List<PromoCampaign>?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetPromoCampaigns), [], callback);

    /// <summary>
    /// Only the type is sent, and the new campaign isn't returned; GetPromoCampaigns has to be
    /// called to see it.
    /// </summary>
    public void AddPromoCampaign(PromoCampaign.PromoCampaignType type, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(AddPromoCampaign), [type], callback);

    public void RemovePromoCampaign(int campaignId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RemovePromoCampaign), [campaignId], callback);

    /// <summary>
    /// No campaign id stands beside the object, unlike in RemovePromoCampaign.
    /// </summary>
    public void ApplyPromoCampaignChanges(PromoCampaignChangesData changes, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(ApplyPromoCampaignChanges), [changes], callback);

    /// <summary>Unlike any other page, this one names its length first.</summary>
    public void GetPromoCodes(int campaignId, int limit, int skip, Action<List<PromoCode>?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetPromoCodes), [campaignId, limit, skip], callback);

    /// <summary>
    /// The new codes don't come back with the answer. GetPromoCodes reads them in pages: a limit of
    /// 50 and a skip of 100 ask for the 101st to the 150th.
    /// </summary>
    public void GeneratePromoCodes(int campaignId, int count, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(GeneratePromoCodes), [campaignId, count], callback);

    public void GetUserData(int clientID, Action<UserDataRequestResult?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetUserData), [clientID], callback);

    public void ExportUserData(int userId, Action<byte[]?, ServerResponseCodes>? callback) =>
        ServiceCall.Raw(BASE_URL + nameof(ExportUserData), [userId], callback);

    /// <summary>
    /// Takes the user's id apart from the bytes, which are in the form that ExportUserData hands
    /// out undecoded.
    /// </summary>
    public void ImportUserData(int userId, byte[] bytes, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(ImportUserData), [userId, bytes], callback);

    public void WipeUserProgress(int userId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(WipeUserProgress), [userId], callback);

    public void DeletePlayer(int clientId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(DeletePlayer), [clientId], callback);

    public void CommitUserChanges(List<EventDataBase> changes, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(CommitUserChanges), [changes], callback);

    /// <summary>
    /// One call carries one perk value, and the answer doesn't include the resulting set of perks.
    /// </summary>
    public void AddGameMasterPerk(int userId, GameMasterPerks value, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(AddGameMasterPerk), [userId, value], callback);

    public void RemoveGameMasterPerk(int userId, GameMasterPerks value, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(RemoveGameMasterPerk), [userId, value], callback);

    /// <summary>Answers when the effect ends; <paramref name="period"/> is in minutes.</summary>
    public void SetUserEffect(EffectType type, int period, EffectReason reason, int userId, Action<int, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(SetUserEffect), [type, period, reason, userId], callback);

    /// <summary>
    /// Here too userId comes last. In SetUserEffect both period and userId are int, so the compiler
    /// wouldn't notice if they were swapped.
    /// </summary>
    public void ReleaseUserEffect(EffectType type, int userId, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(ReleaseUserEffect), [type, userId], callback);

    public void GetMaintenanceInfo(Action<MaintenanceInfo?, ServerResponseCodes>? callback) =>
        ServiceCall.Typed(BASE_URL + nameof(GetMaintenanceInfo), [], callback);

    /// <summary>
    /// A call names one value of isAndroid, so setting both sides takes two calls, one with true
    /// and one with false.
    /// </summary>
    public void SetMaintenance(bool isAndroid, bool enabled, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SetMaintenance), [isAndroid, enabled], callback);

    /// <summary>Sends a record to everybody who fetches his mail within <paramref name="expInMin"/> minutes.</summary>
    public void SendBroadcastMessage(EventDataBase evnt, int expInMin, Action<ServerResponseCodes>? callback) =>
        ServiceCall.Code(BASE_URL + nameof(SendBroadcastMessage), [evnt, expInMin], callback);
}
