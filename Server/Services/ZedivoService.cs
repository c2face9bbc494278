// Shell: no administrator can be configured so far, so every call is refused.
namespace Server;

/// <summary>Administration. There is no built-in password.</summary>
public sealed class ZedivoService : Service
{
    [WithoutSession]
    public Reply<AuthData> Auth(string? name, string? password) => REFUSED;

    public Reply<GeneralDataRequestResult> GetGeneralDataJSON(string? section) => REFUSED;
    public Reply<string> SetGeneralDataFromJSON(string? section, string? json) => REFUSED;
    public Reply<GeneralDataRequestResult> GetConfigJSON(ConfigTypes configType) => REFUSED;
    public Reply<string> SetConfigFromJSON(ConfigTypes configType, string? json) => REFUSED;
    public RawReply ExportGeneralDataDump() => REFUSED;
    public ServerResponseCodes ImportGeneralDataDump(byte[]? bytes) => REFUSED;
    public RawReply GetVIPStoreData() => REFUSED;
    public ServerResponseCodes SetVIPStoreData(byte[]? data) => REFUSED;

    public Reply<List<PromoCampaign>> GetPromoCampaigns() => REFUSED;
    public ServerResponseCodes AddPromoCampaign(PromoCampaign.PromoCampaignType type) => REFUSED;
    public ServerResponseCodes RemovePromoCampaign(int campaignId) => REFUSED;
    public ServerResponseCodes ApplyPromoCampaignChanges(PromoCampaignChangesData? changes) => REFUSED;
    public Reply<List<PromoCode>> GetPromoCodes(int campaignId, int limit, int skip) => REFUSED;
    public ServerResponseCodes GeneratePromoCodes(int campaignId, int count) => REFUSED;

    public Reply<UserDataRequestResult> GetUserData(int clientID) => REFUSED;
    public RawReply ExportUserData(int userId) => REFUSED;
    public ServerResponseCodes ImportUserData(int userId, byte[]? bytes) => REFUSED;
    public ServerResponseCodes WipeUserProgress(int userId) => REFUSED;
    public ServerResponseCodes DeletePlayer(int clientId) => REFUSED;
    public ServerResponseCodes CommitUserChanges(List<EventDataBase>? changes) => REFUSED;
    public ServerResponseCodes AddGameMasterPerk(int userId, GameMasterPerks value) => REFUSED;
    public ServerResponseCodes RemoveGameMasterPerk(int userId, GameMasterPerks value) => REFUSED;
    public Reply<int> SetUserEffect(EffectType type, int period, EffectReason reason, int userId) => REFUSED;
    public ServerResponseCodes ReleaseUserEffect(EffectType type, int userId) => REFUSED;

    public Reply<MaintenanceInfo> GetMaintenanceInfo() => REFUSED;
    public ServerResponseCodes SetMaintenance(bool isAndroid, bool enabled) => REFUSED;
    public ServerResponseCodes SendBroadcastMessage(EventDataBase? evnt, int expInMin) => REFUSED;
}
