// Shell: the events are still to come, and with them the real types of the arguments.

namespace Game.Services;

public sealed partial class EventManager
{
    /// <summary>
    /// The body is empty: a call evaluates its arguments, sends nothing and returns. The same is
    /// true of the other void methods here, so a sequence passed to them is not enumerated.
    /// </summary>
    public static void SendGameError(string errorName, string? errorText) { }

    public static void SendGameWarning(string warningType) { }

    public static void SendSimpleMessage(string message, object? value = null) { }

    public static void SendGameConnect() { }

    public static void SendRateAppClick(string action) { }

    public static void SendHostChanged(string? from, string? to) { }

    public static void SendAuthManagerInitStarted() { }

    /// <summary>
    /// The Enum parameter takes a value of whichever enumeration the caller uses, and boxes it.
    /// </summary>
    public static void SendAuthBegin(Enum type, bool isAutoLogin) { }

    public static void SendAuthEnd(Enum type, bool isAutoLogin, string authResult) { }

    public static void SendAccountswitch(string? networkId, int clientId) { }

    public static void SendGeoIP(int clientId, object? authResponse) { }

    public static void SendRemoteFileStats(RemoteFileBase.Stats stats) { }

    public static void SendBundlesDownloadStarted(bool timeIsCorrect) { }

    public static void SendBundlesDownloaded() { }

    public static void SendAssetBundleSessionBegin(IReadOnlyList<string> files, float progress01) { }

    public static void SendAssetBundleSessionEnd(
        IReadOnlyList<string> files, float progress01, bool canceled, long milliseconds, long errorMilliseconds, int retryCount, long averageRoundTrip) { }

    public static void SendAssetBundleSessionError(IReadOnlyList<string> files, float progress01, string errorCode, int retryCount, long averageRoundTrip) { }

    public static void SendAssetBundleMetadataError(IReadOnlyList<string> files, float progress01, string errorCode, int retryCount, long averageRoundTrip) { }

    public static void SendAssetBundleVersionChanged(int oldVersion, int newVersion) { }

    public static void SendEnterToBattle(Enum battleType, int wavesTotal) { }

    public static void SendFinishWave(object battleInstance, long battleTime) { }

    public static void SendFinishBattle(object battleInstance, long battleTime, object result) { }

    /// <summary>
    /// Overloads are chosen by the declared types of the arguments. A call with a BattleInstance
    /// and a BattleResult goes to the overload that reports the battle; arguments declared as
    /// object come here.
    /// </summary>
    public static void SendFinishDestroyerBattle(object battleInstance, object result) { }

    /// <summary>
    /// A string argument prefers the overload that takes a string, so this one is left with the
    /// other types.
    /// </summary>
    public static void SendBattleHudUISettingsAction(object action) { }

    public static void SendRecoverValueIsLessThanZero(double recoverValue, object? caster, object? target, object? cause) { }

    public static void SendNewPlayerBattleHudUISettingsAction(string action) { }
    public static void SendArenaInfo(ArenaInfoFull info) { }
    public static void SendRadarRewardReceived(IEnumerable<IItemPack> items) { }
    public static void SendNewPlayerAction(object action) { }

    /// <summary>
    /// A value declared as UIHelper.TGameMode goes to the more specific overload; other
    /// enumerations come here.
    /// </summary>
    public static void SendActivityUnlocked(Enum activityType) { }
    public static void SendPlayerLevelUp(int level) { }

    public static void SendNameChanged(string? prevName, string? name) { }

    public static void SendResources() { }

    public static void SendRewardReceived(IEnumerable? reward, Enum rewardType) { }

    /// <summary>
    /// An argument declared as CrewMember goes to the overload of that type. This applies to the
    /// finish and boost events as well.
    /// </summary>
    public static void SendCrewMemberStartUpgrade(object crewMember) { }

    public static void SendCrewMemberFinishUpgrade(object crewMember) { }

    public static void SendCrewMemberBoost(object crewMember, object boostType, int boostCount) { }

    /// <summary>
    /// Takes the level from the caller, whereas the overload without parameters reads it from the
    /// current player.
    /// </summary>
    public static void SendVipObtained(int vipLevel) { }

    public static void SendDestroyerUpgrade(UnitParam param, int abilityIndex, int level, int cost) { }

    public static void SendShipsFactoryStart(HeroUpgrade.Type type, int heroId, int level) { }

    public static void SendShipsFactorySpeedBuff(HeroUpgrade.Type type, int heroId, int cost) { }

    public static void SendShipsFactoryCompleteBuff(HeroUpgrade.Type type, int heroId, int cost) { }

    public static void SendShipsFactoryCancel(HeroUpgrade.Type type, int heroId) { }

    public static void SendShipsFactoryEnd(HeroUpgrade.Type type, int heroId, int level) { }

    public static void SendPurchaseRedirectDetailsTriggered() { }

    /// <summary>
    /// Gives a new builder without a single key, not even the event's name, so GetEvent would write
    /// an empty map and leave IsException false. As only this overload has a default for the last
    /// argument, a call with three arguments binds here even if the shop type is a string.
    /// </summary>
    public static EventBuilder CreateInnerPurchaseDone(object shopType, object? toRemove, object? toAdd, bool itemsAlreadyAddedToInventory = false) => new();

    /// <summary>
    /// With all four arguments given, a string shop type and typed item packs prefer this overload
    /// to the one taking objects. Its builder is just as empty, and the caller may add values to
    /// it.
    /// </summary>
    public static EventBuilder CreateInnerPurchaseDone(
        string shopType, IEnumerable<IItemPack>? toRemove, IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory) => new();

    /// <summary>
    /// Hands back a finished Event rather than a builder, so the caller can't add keys to it. None
    /// of the arguments goes into it.
    /// </summary>
    public static Event CreatePurchaseDone(
        string? source, string? type, string? storeId, int serverId, int serverStoreId, int count, string? price, string? currencyType, int tier,
        string? orderId, bool delayed, string? purchasePlatform, int periodNumber) => new();

    public static void SendPurchaseResources(
        string? purchaseSource, int serverId, string? storeId, int serverStoreId, IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory) { }

    public static void SendRefundResources(
        string? purchaseSource, int serverId, string? storeId, int serverStoreId, IEnumerable<IItemPack>? items) { }

    public static void SendPurchaseHistoryLoadingError(string? message) { }

    public static void SendPurchaseHistoryLoadingDone(int sumFor60Days, int transactionsCount) { }
}
