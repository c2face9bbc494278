/*
 * Gives access to the loaded record and declares its core: name, levels, collections, modes,
 * purchases, timers and inbox counters. Saved properties carry a member number and a key, and
 * their initial values are what a new record starts with. After a record is read, AfterDeserialize
 * calls Complete, which repairs the name and avatar, hands the crew to the ships and drops
 * oversized mail. Code that can run before loading should use WorkingCopy and check for null,
 * since Current throws.
 */
namespace Game.Core;

/// <summary>
/// The player's whole record. Every feature reads and changes one instance, the <see cref="WorkingCopy"/>,
/// which <see cref="DataSync"/> loads and saves as one value.
/// </summary>
public sealed partial class PlayerData : IVersioned, ICallbacks
{
    /// <summary>
    /// Starts empty, not null, and the setter of Name relies on an empty value meaning that there
    /// is no earlier name to keep.
    /// </summary>
    private string m_name = "";

    /// <summary>Null until the record has been loaded, and always on the server.</summary>
    public static PlayerData? WorkingCopy => DataSync.PlayerData?.WorkingCopy;

    /// <summary>The working copy, for code that cannot run without a player.</summary>
    public static PlayerData Current =>
        WorkingCopy ?? throw new InvalidOperationException("No player record yet: call PlayerStart.Begin first");

    /// <summary>Where the player chooses among game servers, a record belongs to one of them.</summary>
    public bool IsValid => !ServerSelection.AllowServerSelection || ServerID == LogicSession.ServerID;

    /// <summary>Its streams begin again at their first letter. Counters from before would pass over many.</summary>
    public void BeginOnNewServer()
    {
        // Only these four counters go back to zero; levels, items and the rest of the progress
        // stay as they are.
        Revision = 0;
        InboxCounter = 0;
        CommonInboxCounter = 0;
        PlatformInboxCounter = 0;
    }

    /// <summary>The name that it replaces goes into <see cref="NicknameHistory"/>.</summary>
    [Member(1), Key("name")]
    public string Name
    {
        get => m_name;
        set
        {
            // Going from empty to "Ann" stores nothing, "Ann" to "Ann" stores nothing, and "Ann"
            // to "Bob" stores "Ann". ValidateNameAndAvatar assigns through here too, so a name
            // altered by the word filter leaves its earlier form in the history.
            if (!string.IsNullOrEmpty(m_name) && m_name != value)
                NicknameHistory.Add(m_name);
            // Comes after the history step, which still needs the old value.
            m_name = value;
        }
    }

    /// <summary>
    /// The older form of the avatar. TransferOldAvatarToNewFormat sets it to null once AvatarData
    /// has been chosen.
    /// </summary>
    [Member(20), Key("avatar")] public string? Avatar { get; set; }
    /// <summary>
    /// A stored copy of a table entry. ValidateNameAndAvatar looks it up again by id, falls back to
    /// the default frame, and keeps this copy only when neither is found.
    /// </summary>
    [Member(42), Key("frame_data")] public FrameData? FrameData { get; set; }
    /// <summary>
    /// Refreshed from the tables by id like FrameData. The transfer from the old format sets it
    /// too, preferring an avatar that belongs to a title.
    /// </summary>
    [Member(43), Key("avatar_data")] public AvatarData? AvatarData { get; set; }
    /// <summary>
    /// The offset from UTC in seconds, so UTC+2 is 7200. The -1 must match TIME_ZONE_UNKNOWN,
    /// because UpdateTimeZone measures only while it finds that value.
    /// </summary>
    [Member(203), Key("timeZone")] public int TimeZone { get; set; } = -1;
    [Member(245), Key("socialLoginWnd")] public bool ShowSocialNetworkLoginWindow { get; set; } = true;
    [Member(247), Key("title")] public int EquippedTitleId { get; set; } = -1;
    [Member(259), Key("player_profile_storage")] public PlayerProfileStorage PlayerProfileStorage { get; set; } = new();
    [Member(995), Key("refHandled")] public bool ReferrerIsHandled { get; set; }
    [Member(997), Key("dayOfGame")] public int DayOfGame { get; set; } = 1;
    [Member(998), Key("regTs"), Moment(nameof(TimeManager.CurrentTimeGMT0))] public int RegTimestamp { get; set; }
    /// <summary>
    /// NoAdsVIPLevel compares this with FIRST_NEW_NO_ADS_VERSION. Left at 0, the account counts as
    /// an old one.
    /// </summary>
    [Member(999), Key("regClVer")] public int RegClientVersion { get; set; }
    [Member(1003), Key("changed_name_first_time")] public bool ChangedNameFirstTime { get; set; }
    [Member(1005), Key("blacklist")] public List<int> Blacklist { get; set; } = [];
    [Member(1016), Key("accepted_version_of_licence_agreement")] public int AcceptedVersionOfLicenceAgreement { get; set; }
    [Member(1017), Key("accepted_version_of_chat_agreement")] public int AcceptedVersionOfChatAgreement { get; set; }
    /// <summary>
    /// Filled by the setter of Name, oldest first and without a check for duplicates: changing from
    /// A to B, to A and to B again leaves A, B, A.
    /// </summary>
    [Member(1019), Key("nickname_history")] public List<string> NicknameHistory { get; set; } = [];

    // Synchronisation
    [Member(1000), Key("revision")] public int Revision { get; set; }
    [Member(1001), Key("ts")] public long Ts { get; set; }
    [Member(263), Key("reset_timestamp"), Moment(nameof(TimeManager.NextDayStartGMT0))] public long GMT0ResetTimestamp { get; set; }
    [Member(249), Key("max_tm")] public int MaxTimeGMT0 { get; set; }

    // Levels, progress caps
    [Member(12), Key("level")] public int Level { get; set; } = 1;
    /// <summary>
    /// AddExperience sets this before it raises Level, so code called during the level-ups sees the
    /// final experience beside a level that may still be rising.
    /// </summary>
    [Member(13), Key("exp")] public int Experience { get; set; }
    /// <summary>
    /// Starts at 0, whereas Level starts at 1. Raise it through AddVIPExperience, which also sends
    /// the events and commits the record; a plain assignment does neither.
    /// </summary>
    [Member(16), Key("vipLevel")] public int VIPLevel { get; set; }
    [Member(17), Key("vipExp")] public int VIPExperience { get; set; }
    [Member(218), Key("moduleLevelMax")] public int ModuleLevelMax { get; set; } = 1;
    [Member(219), Key("moduleRankMax")] public int ModuleRankMax { get; set; } = 1;
    [Member(220), Key("shipRankMax")] public int ShipRankMax { get; set; } = 1;
    [Member(221), Key("shipRankUpgradeMax")] public int ShipRankUpgradeMax { get; set; }
    [Member(222), Key("shipMinModuleRankMax")] public int ShipMinModuleRankMax { get; set; } = 1;
    [Member(224), Key("newModeUnlocked")] public bool NewModeUnlocked { get; set; }
    [Member(226), Key("vicCount")] public int VictoryCount { get; set; }
    [Member(990), Key("player_fleet_power")] public float PlayerFleetPower { get; set; }
    [Member(1002), Key("won_3_arena_battles")] public bool Won3ArenaBattles { get; set; }
    [Member(1007), Key("sh_np_eff")] public bool ShowNewPlayerQuestsEffect { get; set; }

    // Collections
    [Member(2), Key("heroCollection")] public HeroCollection HeroCollection { get; set; } = new();
    [Member(3), Key("inventory")] public Inventory Inventory { get; set; } = new();
    /// <summary>
    /// ValidateCrew and Commission hand this to each ship and destroyer. After assigning another
    /// Crew, run ValidateCrew again so that they receive it.
    /// </summary>
    [Member(9), Key("crew")] public Crew Crew { get; set; } = new();
    [Member(31), Key("mup_state")] public ModuleUpgradePointsState MUP_State { get; set; } = new();
    [Member(248), Key("inv_cap_ts"), Moment(nameof(TimeManager.CurrentTime))] public int InventoryCappedTs { get; set; } = -1;
    [Member(1006), Key("favourites")] public List<int> FavouriteShips { get; set; } = [];
    /// <summary>
    /// ValidateCrew subscribes to this collection's OnDestroyerAdded. A collection put here later
    /// needs another ValidateCrew, or destroyers added to it get no crew from Commission.
    /// </summary>
    [Member(1009), Key("destroyers")] public DestroyerCollection DestroyerCollection { get; set; } = new();

    // Campaign and map
    [Member(22), Key("tutorial")] public TutorialLogic Tutorial { get; set; } = new();
    [Member(37), Key("trophies")] public TrophiesState Trophies { get; set; } = new();
    [Member(300), Key("battle_hud_ui_state")] public BattleHudUIState BattleHudUI { get; set; } = new();
    [Member(36), Key("currMainMissionIdx")] public int CurrentMainMissionIndex { get; set; } = 1;
    [Member(212), Key("currLocationParam")] public int CurrentLocationParam { get; set; } = 1;
    [Member(216), Key("bpDropCounter")] public ulong BlueprintDropCounter { get; set; }

    // Game modes
    [Member(10), Key("arena")] public ArenaState ArenaState { get; set; } = new();
    [Member(11), Key("challenge")] public Challenge Challenge { get; set; } = new();
    [Member(25), Key("titanState")] public TitanState TitanState { get; set; } = new();
    [Member(239), Key("grandArena")] public GrandArenaState GrandArenaState { get; set; } = new();
    [Member(244), Key("garenaLT")] public LeagueType GrandArenaLeagueType { get; set; }
    [Member(253), Key("clanWar")] public ClanWarState ClanWar { get; set; } = new();
    [Member(460), Key("crusade_service")] public CrusadeService CrusadeService { get; set; } = new();
    [Member(27), Key("profile_battle_state")] public ProfileBattleState ProfileBattleState { get; set; } = new();
    [Member(217), Key("debugTimeShift")] public int DebugTimeShift { get; set; }
    /// <summary>
    /// Starts empty, so a battle type may have no entry; reading it by index would then throw.
    /// </summary>
    [Member(264), Key("initiated_battles")] public Dictionary<BattleType, int> InitiatedBattlesMap { get; set; } = [];
    [Member(1008), Key("destr_st")] public DestroyerState Destroyer { get; set; } = new();
    [Member(1010), Key("seen_destr_intro")] public bool HaveSeenDestroyerIntro { get; set; }

    // Economy
    [Member(39), Key("iapstore")] public IAPStoreState IAPStore { get; set; } = new();
    /// <summary>
    /// InitAfterUpdate binds this together with the other shops, under the name "sp".
    /// </summary>
    [Member(250), Key("skinPartStoreState")] public StoreState SkinPartStoreState { get; set; } = new();
    [Member(225), Key("purchaseEventCount")] public int PurchaseEventCount { get; set; }
    /// <summary>
    /// A new record holds -1, which can be told apart from a stored total of 0.
    /// </summary>
    [Member(234), Key("ttlPay")] public int TotalPayment { get; set; } = -1;
    [Member(238), Key("lastPurchaseTs"), Moment(nameof(TimeManager.CurrentTime))] public int LastPurchaseTs { get; set; } = -1;
    /// <summary>
    /// Also begins at -1, so a plain increment on a new record gives 0, not 1.
    /// </summary>
    [Member(242), Key("purcCnt")] public int PurchaseCount { get; set; } = -1;

    /// <summary>
    /// A Unix time, where 0 means that there is no simulated spending to forget.
    /// InvalidateSimulatedBalance compares its day with the current one: a purchase from yesterday
    /// resets this and the balance below, one from today leaves both.
    /// </summary>
    [Member(988), Key("simLastIAPBalanceTs"), Moment(nameof(TimeManager.CurrentDate))]
    public int SimulatedLastIAPBalanceUpdateTs { get; set; }

    /// <summary>
    /// Belongs to the timestamp above. The daily reset skips a timestamp of 0, so an amount stored
    /// without one would never be cleared.
    /// </summary>
    [Member(989), Key("simSpentIAPBalance")] public int SimulatedSpentIAPBalance { get; set; }
    [Member(996), Key("pendingIap")] public List<int> PendingIAPStack { get; set; } = [];
    [Member(1014), Key("got_present_from_second_gold_container")] public bool GotPresentFromSecondGoldContainer { get; set; }
    [Member(1018), Key("battlepass_state")] public BattlepassState Battlepass { get; set; } = new();
    [Member(1023), Key("ads_watched_counter")] public int AdsWatchedCounter { get; set; }

    // Quests and live events
    [Member(24), Key("quests")] public QuestStates Quests { get; set; } = new();
    [Member(241), Key("gameplayEvents")] public GameplayEvents GameplayEvents { get; set; } = new();
    [Member(350), Key("event_leadearboards_by_lvl_group")]
    public Dictionary<int, EventLeaderboardGroup> EventLeaderboarsdByLvlGroup { get; set; } = [];

    // Timers and inbox
    [Member(200), Key("timers")] public Dictionary<string, Timer> Timers { get; set; } = [];
    [Member(201), Key("timerNotifications")] public Dictionary<string, PostponedTimerNotification> TimerNotifications { get; set; } = [];
    /// <summary>
    /// BeginOnNewServer sets this and the two counters below to zero, since they count positions in
    /// streams that belong to one server. A further stream counter has to be added there as well.
    /// </summary>
    [Member(204), Key("inboxCount")] public int InboxCounter { get; set; }
    [Member(209), Key("commonInboxCount")] public int CommonInboxCounter { get; set; }
    [Member(232), Key("platformInboxCount")] public int PlatformInboxCounter { get; set; }

    // Interface flags and the mini-game
    [Member(233), Key("shipGraveyardVisited")] public bool ShipGraveyardWindowVisited { get; set; }
    /// <summary>
    /// Begins at -1, unlike the high score and the daily value, so 0 tries differs from a value
    /// never set.
    /// </summary>
    [Member(235), Key("flTries")] public int FlappyTries { get; set; } = -1;
    [Member(236), Key("flHigh")] public int FlappyHighScore { get; set; }
    [Member(237), Key("flDay")] public int FlappyDaily { get; set; }

    // Not saved
    public MissionDifficulty LastCampaignDiff { get; set; }
    /// <summary>
    /// Carries no member number or key, unlike the saved properties. The private setter leaves
    /// SetXsollaPurchaseToken as the way in for other classes.
    /// </summary>
    public string? XsollaPurchaseJWToken { get; private set; }

    /// <summary>
    /// Passing null clears the token.
    /// </summary>
    public void SetXsollaPurchaseToken(string? value) => XsollaPurchaseJWToken = value;
}
