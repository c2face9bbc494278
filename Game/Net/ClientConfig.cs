/*
 * Holds the client's settings as plain properties with defaults, which stand until something sets
 * them. The numbers in the attributes are given by hand and skip 3, 9, 12, 25, 36 and 37, so they
 * don't follow from a property's position. ApplyTimers copies some of the times into static
 * members of the tasks and managers that use them. These are copies: a property changed later has
 * no effect there until ApplyTimers runs again.
 */
namespace Game.Net;

/// <summary>The settings that the server gives a client at each login. Delays and cycles are in seconds.</summary>
public sealed class ClientConfig
{
    [Member(1)] public int ArenaStateFailureDelay { get; set; } = 5;
    /// <summary>
    /// One value for two tasks: ApplyTimers gives it to the updates of both ArenaConfig and
    /// GeneralData.
    /// </summary>
    [Member(2)] public int RemoteDataFailureDelay { get; set; } = 5;
    [Member(4)] public int SocialDataFailureDelay { get; set; } = 5;
    [Member(5)] public int FriendListFailureDelay { get; set; } = 5;
    [Member(6)] public int ChatCheckCycle { get; set; } = 10;
    [Member(7)] public int ClanDescriptionFailureDelay { get; set; } = 5;
    /// <summary>
    /// Becomes DataSync.SaveDelay, so by default 20 seconds.
    /// </summary>
    [Member(8)] public int DataSyncAutoSaveDelay { get; set; } = 20;
    [Member(10)] public bool ChatInLobbyEnabled { get; set; } = true;
    /// <summary>
    /// Becomes the period of the time synchronisation; 600 seconds are ten minutes.
    /// </summary>
    [Member(11)] public int TimeUpdateCycle { get; set; } = 600;
    [Member(13)] public string PrivacyPolicyUrl { get; set; } = "";
    [Member(14)] public int PendingIAPStackMaxLength { get; set; } = 5;
    [Member(15)] public bool GraphicSettingsEnabled { get; set; } = true;
    /// <summary>
    /// Off unless set, as is each switch here without an initial value.
    /// </summary>
    [Member(16)] public bool FriendsEnabled { get; set; }
    [Member(17)] public int NameMaxLength { get; set; } = 20;
    [Member(18)] public bool DetectTimeJump { get; set; }
    [Member(19)] public bool GraphicSettingsIosEnabled { get; set; }
    /// <summary>
    /// Starts as an empty object rather than null, like the other localized texts, so it can be
    /// read before a server has sent one.
    /// </summary>
    [Member(20)] public LocalizedString LocalisedSupportUrl { get; set; } = new();
    [Member(21)] public int PlayerMessagesInDataSync { get; set; } = 3;
    [Member(22)] public bool FriendMailEnabled { get; set; } = true;
    [Member(23)] public bool ChatInCampaignEnabled { get; set; } = true;
    [Member(24)] public bool TitanShipBanEnabled { get; set; } = true;
    [Member(26)] public int ChatMessageMaxLength { get; set; } = 300;
    [Member(27)] public int TitanStateFailureDelay { get; set; } = 5;
    /// <summary>
    /// A period in spite of its name: it becomes s_refreshCycle, so 20 means once in 20 seconds,
    /// and a larger number means less often.
    /// </summary>
    [Member(28)] public int TitanStateRefreshRate { get; set; } = 20;
    [Member(29)] public int ArenaConfigRecacheTimeout { get; set; } = 5;
    /// <summary>
    /// The usual period of the leaderboards' check; the next setting is the short one. With the
    /// defaults, 60 seconds against 5.
    /// </summary>
    [Member(30)] public int LeaderboardPostCycle { get; set; } = 60;
    [Member(31)] public int LeaderboardShortPostCycle { get; set; } = 5;
    [Member(32)] public bool RemoveInactiveContainerStates { get; set; }
    [Member(33)] public int ClanBossStateFailureDelay { get; set; } = 5;
    /// <summary>
    /// A period in seconds too, like TitanStateRefreshRate, but set apart from it, so the two can
    /// differ.
    /// </summary>
    [Member(34)] public int ClanBossStateRefreshRate { get; set; } = 20;
    [Member(35)] public string SecretCodePromoWindowPart { get; set; } = "CODE";
    [Member(38)] public int MaxFavouriteShips { get; set; } = 6;
    [Member(39)] public bool FirebaseCustomEventsEnabled { get; set; } = true;
    [Member(40)] public int ActualVersionOfLicenceAgreement { get; set; } = 1;
    [Member(41)] public int ActualVersionOfChatAgreement { get; set; } = 1;
    [Member(42)] public LocalizedString LocalisedSupportForWebUrl { get; set; } = new();
    /// <summary>
    /// A condition kept as text, so the default is the string "0" and not a number.
    /// </summary>
    [Member(43)] public string XsollaPromoOfferButtonShowCondition { get; set; } = "0";
    [Member(44)] public LocalizedString XsollaPromoOfferClaimLink { get; set; } = new();
    [Member(45)] public LocalizedString XsollaPromoOfferCaption { get; set; } = new();
    [Member(46)] public LocalizedString XsollaPromoOfferClaimButton { get; set; } = new();
    [Member(47)] public bool EnableOffersValidation { get; set; } = true;
    [Member(48)] public string XsollaPurchaseTiersGroupExternalId { get; set; } = "";
    [Member(49)] public string XsollaPurchaseStoreProjectId { get; set; } = "";
    /// <summary>
    /// The one property that also carries the Condition attribute; its default is again the text
    /// "0".
    /// </summary>
    [Member(50), Condition] public string RedirectPurchaseToExternalSourceCondition { get; set; } = "0";
    [Member(51)] public LocalizedString RedirectPurchaseToExternalMessage { get; set; } = new();
    [Member(52)] public LocalizedString RedirectPurchaseToExternalButtonText { get; set; } = new();
    [Member(53)] public LocalizedString RedirectPurchaseToExternalButtonLink { get; set; } = new();
    [Member(54)] public bool EnablePurchaseSystemOverrideToXsolla { get; set; }
    [Member(55)] public string PurchaseSystemOverrideCondition { get; set; } = "";
    /// <summary>
    /// In seconds, but not handed on by ApplyTimers, nor is the cycle below; a change to either
    /// reaches only code that reads the property.
    /// </summary>
    [Member(56)] public int XsollaPurchaseTokenUpdateCycleSeconds { get; set; } = 60;
    [Member(57)] public int PurchaseSystemInitializationCycleSeconds { get; set; } = 90;
    [Member(58)] public string SpaceLootConfigJSON { get; set; } = "";
    /// <summary>
    /// The only fractional time here, so a value such as 2.5 seconds is possible. ApplyTimers
    /// leaves it alone, like PromoCodeRedeemCooldown.
    /// </summary>
    [Member(59)] public float ChatMessagesSendCooldownSeconds { get; set; } = 10;
    [Member(60)] public int PrivateBetaTestModeDailySimulatedIAPBalanceLimit { get; set; }
    [Member(61)] public int PromoCodeRedeemCooldown { get; set; } = 10;
    [Member(62)] public LocalizedString ChatRulesText { get; set; } = new();

    /// <summary>Hands the delays and cycles to the tasks that poll, save and keep time.</summary>
    public void ApplyTimers()
    {
        // The targets are static, so the values hold for the whole process and the last call wins.
        // No value is checked here: a zero or negative number goes through as it is.
        DataSync.SaveDelay = DataSyncAutoSaveDelay;
        TimeManager.s_timeSyncPeriod = TimeUpdateCycle;
        ChatObserverTask.CheckCycle = ChatCheckCycle;
        SocialDataObserverTask.s_failureDelay = SocialDataFailureDelay;
        FriendListObserverTask.s_failureDelay = FriendListFailureDelay;
        ArenaStateObserverTask.s_failureDelay = ArenaStateFailureDelay;
        ArenaInfoUpdateRequest.s_recacheTimeout = ArenaConfigRecacheTimeout;
        // Titan and clan boss states take two times each: the wait after a failure, and the
        // regular cycle.
        TitanStateObserverTask.s_failureDelay = TitanStateFailureDelay;
        TitanStateObserverTask.s_refreshCycle = TitanStateRefreshRate;
        ClanBossStateObserverTask.s_failureDelay = ClanBossStateFailureDelay;
        ClanBossStateObserverTask.s_refreshCycle = ClanBossStateRefreshRate;
        ClanDescriptionObserverTask.s_failureDelay = ClanDescriptionFailureDelay;
        // A static field of a generic class exists once for each type argument, so both types must
        // be named. A further type of configuration would keep its own delay until it is added
        // here.
        RemoteDataUpdateTask<ArenaConfig>.s_failureDelay = RemoteDataUpdateTask<GeneralData>.s_failureDelay = RemoteDataFailureDelay;
        LeaderboardsManager.s_defaultCheckCycle = LeaderboardPostCycle;
        LeaderboardsManager.s_shortCheckCycle = LeaderboardShortPostCycle;
    }
}
