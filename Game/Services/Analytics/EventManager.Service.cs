/*
 * Reports advertisements, asset downloads, battles, battle pass windows, connection, sign-in and
 * errors. The Send methods choose an event id and hand Report a function that fills the builder; a
 * null result drops the event. Private helpers such as SetApplication, SetDownload and SetWave add
 * the fields that related events share. Much of the data is not passed in but read from global
 * state such as BattleCore, Campaign and BattlepassState, so callers have to send before that
 * state moves on. Battle starts and ends also go to GatelineReportingAnalyticsController.
 */
using System.Globalization;

namespace Game.Services;

// Advertisements, downloads, battles, the battle pass's windows, connection and errors.
public sealed partial class EventManager
{
    private const string MESSAGE = "message", PROVIDER = "provider", CURRENT_LEVEL = "current_level";

    public static void SendAdStarted() => Report("AdStarted", SetApplication);

    /// <param name="toAdd">What the advertisement is configured to pay.</param>
    public static void SendAdFinished(
        AdsShowResult showResult, GameAds.Type type, IEnumerable<IItemPack>? toAdd, bool itemsAlreadyAddedToInventory) =>
        Report("AdFinised", report =>
        {
            SetApplication(report).SetValue("type", ToLowerCaseWithUnderscores($"{type}"))
                .SetValue("result", ToLowerCaseWithUnderscores($"{showResult}"));
            // Goods are listed just for an advertisement watched to the end. Any other result, or
            // a null toAdd, still sends the event with its type and result but without resources.
            return toAdd == null || showResult != AdsShowResult.Finished
                ? report
                : report.SetResourceChanged(EventBuilder.GetResourcesForAdd(toAdd, itemsAlreadyAddedToInventory));
        });

    public static void SendAdmobAdLoaded() => Report("AdmobAdLoaded", report => report);

    public static void SendAdmobAdFailedToLoad(string? message) =>
        Report("AdmobAdFailedToLoad", report => SetApplication(report).SetValue(MESSAGE, message));

    public static void SendAdmobAdOpening() => Report("AdmobAdOpening", SetApplication);

    public static void SendAdmobAdFailedToShow(string? message) =>
        Report("AdmobAdFailedToShow", report => SetApplication(report).SetValue(MESSAGE, message));

    public static void SendAdmobAdClosed() => Report("AdmobAdClosed", SetApplication);

    public static void SendAdmobUserEarnedReward() => Report("AdmobUserEarnedReward", SetApplication);

    /// <summary>
    /// This and the next three methods differ in event id and in one field; ReportProvider adds the
    /// provider's name and the application fields.
    /// </summary>
    public static void SendAdProviderFailedToInitialize(IAdsProvider provider, string? message) =>
        ReportProvider("AdFailedToInitialize", provider, MESSAGE, message);

    public static void SendAdFailedToLoad(IAdsProvider provider, string? message) =>
        ReportProvider("AdFailedToLoad", provider, MESSAGE, message);

    public static void SendAdShowFailure(IAdsProvider provider, string? message) =>
        ReportProvider("AdShowFailure", provider, MESSAGE, message);

    public static void SendAdShowCompleted(IAdsProvider provider, AdsShowResult result) =>
        ReportProvider("AdShowCompleted", provider, "result", result);

    /// <summary>
    /// No statistics, or a downloading time of 0, means no event. An empty checksum is written as a
    /// dash so that the field is not blank.
    /// </summary>
    public static void SendRemoteFileStats(RemoteFileBase.Stats? stats) => Report("AssetBundleDownloaded", report =>
        stats == null || stats.DownloadingTime == 0
            ? null
            : report.SetDevice().SetValue("name", stats.FileName).SetValue("time", stats.DownloadingTime)
                .SetValue("size", stats.DownloadedSize).SetValue("checksum", stats.Crc32.Length == 0 ? "-" : stats.Crc32)
                .SetValue("error_count", stats.Errors.Count).SetValue("cdn_index", LocalSettings.Instance.CdnIndex)
                .SetValue("ping", stats.AverageRoundTrip));

    public static void SendAssetBundleSessionBegin(IReadOnlyList<string> files, float progress01) =>
        Report("AssetBundleSessionBegin", report => SetDownload(report, files, progress01).SetValue("wifi", 1));

    /// <summary>
    /// Both durations come in milliseconds and are written as seconds, while the round trip is
    /// passed on unconverted. The cancel flag becomes 1 or 0.
    /// </summary>
    public static void SendAssetBundleSessionEnd(
        IReadOnlyList<string> files, float progress01, bool canceled, long milliseconds, long errorMilliseconds, int retryCount,
        long averageRoundTrip) =>
        Report("AssetBundleSessionEnd", report => SetDownload(report, files, progress01).SetValue("canceled", canceled ? 1 : 0)
            .SetValue("time", ToSeconds(milliseconds)).SetValue("time_error", ToSeconds(errorMilliseconds))
            .SetValue("retry_count", retryCount).SetValue("ping", averageRoundTrip));

    public static void SendAssetBundleSessionError(
        IReadOnlyList<string> files, float progress01, string errorCode, int retryCount, long averageRoundTrip) =>
        ReportDownloadError("AssetBundleSessionError", files, progress01, errorCode, retryCount, averageRoundTrip);

    public static void SendAssetBundleMetadataError(
        IReadOnlyList<string> files, float progress01, string errorCode, int retryCount, long averageRoundTrip) =>
        ReportDownloadError("AssetBundleMetadataError", files, progress01, errorCode, retryCount, averageRoundTrip);

    public static void SendAssetBundleVersionChanged(int oldVersion, int newVersion) => Report(
        "AssetBundleVersionChanged",
        report => report.SetVersionNumber().SetValue("old_version", oldVersion).SetValue("new_version", newVersion));

    /// <summary>
    /// Rank is counted from 0 in the arena data and from 1 in the report, so rank 0 is sent as 1. A
    /// null info sends nothing.
    /// </summary>
    public static void SendArenaInfo(ArenaInfoFull? info) => Report("ArenaInfoReceived", report => info == null
        ? null
        : report.SetPlayerLevel().SetValue("rank", info.Rank + 1).SetValue("points", info.Points).SetValue("league", info.LeagueId)
            .SetValue("season", info.SeasonNumber));

    /// <summary>
    /// The event id stays the same whatever the rewardType, which is therefore sent as a field. A
    /// null reward sends nothing; an empty one sends an empty list.
    /// </summary>
    public static void SendRewardReceived(IEnumerable<IItemPack>? reward, RewardMessageBase.Type rewardType) =>
        Report("ArenaRewardReceived", report => reward == null
            ? null
            : report.SetPlayerLevel().SetValue("rewardType", rewardType).SetValue(RESOURCE_CHANGED, ToPlainItems(reward)));

    public static void SendEnterToBattle(BattleType battleType, int wavesTotal)
    {
        // Checked before either channel is used, so a battle type that is not valid for reports
        // reaches neither of them.
        if (!EventBuilder.IsValidBattleType(battleType))
            return;

        Guard("BattleStart", () => GatelineReportingAnalyticsController.ProcessBattleEntry(battleType));
        Report("BattleStart", report =>
        {
            report.SetPlayerLevel().SetBattleTypeInfo(battleType).SetWavesTotal(wavesTotal);
            // The pattern fails on a null or empty list and on a null first entry. The event then
            // goes out without ships and rating, which are both taken from the first aggressor.
            return BattleCore.Aggressors is not [{ } player, ..]
                ? report
                : report.SetValue("player_ships", EventBuilder.GetShips(player.Units))
                    .SetValue("player_rating", HeroPower.GetPower(player));
        });
    }

    /// <summary>
    /// Shares its event id with SendFinishBattle. This one passes a null result and adds no
    /// resources, because the battle goes on.
    /// </summary>
    public static void SendFinishWave(BattleInstance battle, long battleTime)
    {
        if (EventBuilder.IsValidBattleType(battle.Type))
            Report("BattleWaveFinish", report => SetWave(report, battle, battleTime, null));
    }

    public static void SendFinishBattle(BattleInstance battle, long battleTime, BattleResult result)
    {
        if (!EventBuilder.IsValidBattleType(battle.Type))
            return;

        // The second channel hears of the end of the battle just here, not after each wave from
        // SendFinishWave.
        Guard("BattleWaveFinish", () => GatelineReportingAnalyticsController.ProcessBattleCompletion(battle.Type, battle.LastRoundResult));
        Report("BattleWaveFinish", report =>
        {
            SetWave(report, battle, battleTime, battle.LastRoundResult);
            // The flag is false, so this counts on being called before the reward is put into the
            // inventory. A battle without a reward passes null.
            List<Dictionary<string, object?>?> changes =
                EventBuilder.GetResourcesForAdd(result.Reward?.Items, inventoryAlreadyChanged: false);
            // Other battle types get neither a difficulty nor a stamina cost. The active mission
            // and difficulty must still be those of the battle that has ended, so send this before
            // another mission is chosen.
            if (battle.Type == BattleType.Campaign_Mission && Campaign.ActiveMission is { } mission)
            {
                MissionDifficulty difficulty = Campaign.ActiveDifficulty;
                report.SetValue("completion_times", PlayerData.Current.GetMissionStats(mission).GetStats(difficulty).CompleteTimes)
                    .SetValue("difficulty", difficulty);
                // Stamina is appended to the list of rewards, so one resource field holds both
                // what was gained and what was spent.
                changes.AddRange(GetStaminaSpent(mission.GetDescription(difficulty), battle.LastRoundResult));
            }

            // With no reward and no stamina spent, the resource field is left out and not sent as
            // an empty list.
            return changes.Count == 0 ? report : report.SetResourceChanged(changes);
        });
    }

    public static void SendRadarRewardReceived(IEnumerable<IItemPack> items) => Report(
        "RadarRewardReceived",
        report => report.SetPlayerLevel().SetRadarTypeInfo().SetResourceChanged(EventBuilder.GetResourcesForAdd(items, false)));

    public static void SendRecordingAction(string action) => Report("BattleRecording", report => report.SetValue(ACTION, action));

    /// <summary>
    /// The damage of each unit is read from the battle instance, so a result without one sends
    /// nothing.
    /// </summary>
    public static void SendBattleStats(BattleResult result) => Report("BattleStats", report => result.BattleInstance is not { } battle
        ? null
        : report.SetValue(EventBuilder.BATTLE_TYPE, battle.Type).SetValue("agressors", GetPlayersBattleData(battle.GetAllAgressors()))
            .SetValue("defenders", GetPlayersBattleData(battle.GetAllDefenders())));

    public static void SendBattlepassOpen() => ReportBattlepass("BattlepassOpen");

    /// <summary>
    /// Passes SetPlayerAndPlatform straight to Report, so this event has no current_level, unlike
    /// the opening event. The closing events of the premium and experience windows do the same,
    /// while closing the rules does report the level.
    /// </summary>
    public static void SendBattlepassClose() => Report("BattlepassClose", SetPlayerAndPlatform);

    public static void SendBattlepassOpenBuyPremiumWindow() => ReportBattlepass("BattlepassOpenBuyPremiumWindow");

    public static void SendBattlepassCloseBuyPremiumWindow() => Report("BattlepassCloseBuyPremiumWindow", SetPlayerAndPlatform);

    public static void SendBattlepassOpenBuyExpWindow() => ReportBattlepass("BattlepassOpenBuyExpWindow");

    public static void SendBattlepassCloseBuyExpWindow() => Report("BattlepassCloseBuyExpWindow", SetPlayerAndPlatform);

    public static void SendBattlepassOpenRules() => ReportBattlepass("BattlepassOpenRules");

    public static void SendBattlepassCloseRules() => ReportBattlepass("BattlepassCloseRules");

    public static void SendBattlepassLevelUp() => ReportBattlepass("BattlepassLevelUp");

    /// <summary>
    /// The experience gained is passed in, but the current total is read from BattlepassState.
    /// Whether the total includes the gain depends on whether the caller sends this before or after
    /// adding it.
    /// </summary>
    public static void SendBattlepassGotExp(int experience) => Report("BattlepassGetExp", report => SetPlayerAndPlatform(report)
        .SetValue("current_experience", BattlepassState.Instance.Experience).SetValue("experience", experience));

    public static void SendBattlepassBuyPremium() => ReportBattlepass("BattlepassBuyPremium");

    public static void SendBattlepassBuyLevels() => ReportBattlepass("BattlepassBuyLevels");

    public static void SendTryingStartLocationFromPush(NotificationTrigger trigger) =>
        Report("StartLocationFromPush", report => report.SetValue("notification_trigger", trigger));

    /// <summary>
    /// The error text is left out for Connected, where there is no failure to describe; every other
    /// reason carries it.
    /// </summary>
    public static void SendChatEvent(ChatClient.TAnalEventType reason, string error) => Report("ChatEvent", report =>
    {
        report.SetDeviceId().SetVersionNumber().SetValue("reason", reason);
        return reason == ChatClient.TAnalEventType.Connected ? report : report.SetValue(ERROR, error);
    });

    /// <summary>
    /// Country and test group are added just when known: the country code must not be empty, and
    /// there must be a session with ABTestEnabled. Without them the event still goes out, so their
    /// absence from a report is normal.
    /// </summary>
    public static void SendGameConnect() => Report("GameConnect", report =>
    {
        report.SetDevice().SetValue(HOST, GetHost(RemoteWebServerConfig.BaseUrl))
            .SetValue("language", TextStorage.Language.GetLanguageKey());
        if (TextStorage.GetCountryCode() is { Length: > 0 } country)
            report.SetValue("country_code", country);
        return GameCore.Instance?.Session is { ABTestEnabled: true } session ? report.SetValue("ab", session.ABGroup) : report;
    });

    /// <summary>
    /// GetHost cuts both addresses down to the host, so a change of path or port alone would show
    /// the same value twice.
    /// </summary>
    public static void SendHostChanged(string? from, string? to) =>
        Report("HostChanged", report => SetApplication(report).SetValue("from", GetHost(from)).SetValue("to", GetHost(to)));

    public static void SendGameError(string errorName, string? errorText) =>
        Report("GameError", report => report.SetDevice().SetValue("error_name", errorName).SetValue("error_text", errorText));

    public static void SendGameWarning(string warningType) =>
        Report("GameWarning", report => report.SetDevice().SetValue("warning_type", warningType));

    /// <summary>
    /// Opens a pair with SendAuthEnd, which repeats these fields and adds the result. No id links
    /// the two, so pass the same type and isAutoLogin to both.
    /// </summary>
    public static void SendAuthBegin(SocialType type, bool isAutoLogin) => Report("NetworkAuthorizeBegin", report =>
        SetApplication(report).SetOs().SetValue("social_type", type).SetValue("auto_login", isAutoLogin));

    /// <param name="authResult">"Succeeded" or "Failed".</param>
    public static void SendAuthEnd(SocialType type, bool isAutoLogin, string authResult) => Report("NetworkAuthorizeEnd", report =>
        SetApplication(report).SetOs().SetValue("social_type", type).SetValue("auto_login", isAutoLogin)
            .SetValue("auth_result", authResult));

    public static void SendAccountswitch(string? networkId, int clientId) => Report(
        "AccountSwitch", report => SetApplication(report).SetValue("network_id", networkId).SetValue("client_id", clientId));

    /// <summary>
    /// Device id and version, the base of events that may be sent without a player's level. It fits
    /// the function Report takes, so it can also be passed by name as the whole body of an event.
    /// </summary>
    private static EventBuilder SetApplication(EventBuilder report) => report.SetDeviceId().SetVersionNumber();

    private static EventBuilder SetPlayerAndPlatform(EventBuilder report) => report.SetOs().SetPlatform().SetPlayerLevel();

    private static void ReportProvider(string eventId, IAdsProvider provider, string key, object? value) =>
        Report(eventId, report => SetApplication(report.SetValue(PROVIDER, provider.Name).SetValue(key, value)));

    /// <summary>
    /// Reads the level at the time of reporting. For SendBattlepassLevelUp this means that the
    /// state has to be updated first if the new level is to be shown.
    /// </summary>
    private static void ReportBattlepass(string eventId) =>
        Report(eventId, report => SetPlayerAndPlatform(report).SetValue(CURRENT_LEVEL, BattlepassState.Instance.Level));

    /// <summary>
    /// Progress runs from 0 to 1 and is sent as a whole percentage, rounded down: 0.999 gives 99,
    /// so an unfinished download does not show as 100.
    /// </summary>
    private static EventBuilder SetDownload(EventBuilder report, IReadOnlyList<string> files, float progress01) => report.SetDevice()
        .SetValue("files", files).SetValue("progress", (int)MathF.Floor(progress01 * 100))
        .SetValue("cdn_index", LocalSettings.Instance.CdnIndex);

    private static void ReportDownloadError(
        string eventId, IReadOnlyList<string> files, float progress01, string errorCode, int retryCount, long averageRoundTrip) =>
        Report(eventId, report => SetDownload(report, files, progress01).SetValue("error_code", errorCode)
            .SetValue("retry_count", retryCount).SetValue("ping", averageRoundTrip));

    /// <summary>
    /// Two decimals with a point whatever the device's language, so that reports can be compared:
    /// 1534 gives 1.53. Dividing by 1000.0 and not 1000 keeps the fraction.
    /// </summary>
    private static string ToSeconds(long milliseconds) => (milliseconds / 1000.0).ToString("F2", CultureInfo.InvariantCulture);

    /// <summary>
    /// Fields common to a finished wave and a finished battle. A null result stands for a battle
    /// still going on.
    /// </summary>
    private static EventBuilder SetWave(EventBuilder report, BattleInstance battle, long battleTime, RoundEndType? result)
    {
        // DefenderIndex starts at 0, so the first of three waves is reported as wave 1 of 3.
        report.SetPlayerLevel().SetBattleTypeInfo(battle.Type).SetBattleTime(battleTime).SetWaveCurrent(battle.DefenderIndex + 1)
            .SetWavesTotal(battle.DefenderCount).SetBattleResult(result);
        // The enemy's ships are listed for these three battle types alone; for the others the
        // enemy's rating further down has to do.
        if (battle.Type is BattleType.Crusade or BattleType.Arena or BattleType.Destroyer)
            report.SetEnemyShips(battle.Defender.Units);

        Player attacker = battle.Agressor;
        // The rating comes from the first entry in BattleCore.Aggressors, as in SendEnterToBattle,
        // and falls back to the battle's own attacker if there is none. The round's statistics and
        // the click and swipe counts always use the battle's attacker. The arguments of
        // SetBattleStats go by position, damage received by the defender first, so keep their
        // order.
        return report.SetValue("player_rating", HeroPower.GetPower(BattleCore.Aggressors.FirstOrDefault() ?? attacker))
            .SetValue("enemy_rating", HeroPower.GetPower(battle.Defender))
            .SetBattleStats(
                battle.Defender.DamageReceivedInLastRound, attacker.DamageReceivedInLastRound, attacker.UnitsKilledInLastRound,
                battle.Defender.UnitsKilledInLastRound)
            .SetValue("click", attacker.GetAbilityUseCount(Player.AbilityUseMode.Click))
            .SetValue("swipe", attacker.GetAbilityUseCount(Player.AbilityUseMode.Swipe));
    }

    /// <summary>
    /// The price depends on how the battle ended. With a StaminaCost of 6 and a DefeatStaminaCost
    /// of 1, a victory gives one entry for 6 and a defeat one for 1. Another ending, or a cost of
    /// 0, gives an empty list, so no change of zero is reported.
    /// </summary>
    private static List<Dictionary<string, object?>?> GetStaminaSpent(MissionDescription mission, RoundEndType result)
    {
        int cost = result switch
        {
            RoundEndType.Victory => mission.StaminaCost,
            RoundEndType.Defeat => mission.DefeatStaminaCost,
            _ => 0,
        };
        return cost == 0 ? [] : EventBuilder.GetResourcesForReduce(new ItemPack(CurrencyStorage.GetResourceId(CurrencyType.Stamina), cost));
    }

    /// <summary>
    /// Gives one inner list for each player and one entry for each unit. OfType drops null players,
    /// so an inner list's position may differ from the player's position in the battle.
    /// </summary>
    private static List<List<Dictionary<string, object?>>> GetPlayersBattleData(IEnumerable<Player?> players) =>
        [.. players.OfType<Player>().Select(player => player.Units
            .Select(unit => new Dictionary<string, object?> { ["name"] = unit.Data.InternalName, ["damage"] = unit.Stats.TotalDamage })
            .ToList())];

    /// <summary>
    /// Uses just id and count of each pack, so unlike GetResourcesForAdd it needs no word on
    /// whether the items are already in the inventory. The sequence must not be null; callers check
    /// that first.
    /// </summary>
    private static List<Dictionary<string, object?>> ToPlainItems(IEnumerable<IItemPack> items) =>
        [.. items.Select(pack => EventBuilder.GetPlainItem(pack.Id, pack.Count))];

    /// <summary>Empty for what is no address.</summary>
    private static string GetHost(string? address) => Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) ? uri.Host : "";
}
