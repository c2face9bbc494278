namespace Game.Services;

/// <summary>Reminders that the device shows while the game is closed, and where a tap on one leads.</summary>
public sealed partial class NotificationsCore
{
    public const int NO_TRIGGER = -1;

    private static NotificationsCore? s_instance;

    private ISystemUtils? m_systemUtils;

    static NotificationsCore() => App.reset += () => s_instance = null;

    public static NotificationsCore Instance => s_instance ??= new NotificationsCore();

    /// <summary>
    /// The notification whose tap started the game, as a number of <see cref="NotificationTrigger"/>; -1 for a usual start.
    /// </summary>
    public int LaunchTrigger => m_systemUtils?.GetNotificationTriggerId() ?? NO_TRIGGER;

    /// <summary>For whoever looks into the notifications of a device; nothing depends on either.</summary>
    public bool TestMode { get; set; }

    /// <inheritdoc cref="TestMode"/>
    public bool DebugLog { get; set; }

    public bool AreNotificationsEnabled => false;

    public bool IsValid => false;

    public PushNotificationList NotificationPushData => GeneralData.Current.NotificationSettings.Pushes;

    public static void Start()
    {
        Instance.m_systemUtils = new AndroidSystemUtils();
        PushNotifications();
    }

    /// <summary>
    /// Called at the start and at the end of the game. No reminder is scheduled so far: the rules wait for a call from here.
    /// </summary>
    public static void PushNotifications()
    {
    }

    public void OnPause(bool paused)
    {
    }

    public void OnQuit() => PushNotifications();

    public void OpenApplicationSettings() => m_systemUtils?.OpenApplicationSettings();

    /// <summary>Opens what the tapped notification was about. False for a usual start, which goes to its usual screen.</summary>
    public bool TryStartLocationFromPush()
    {
        if (LaunchTrigger == NO_TRIGGER)
            return false;

        var trigger = (NotificationTrigger)LaunchTrigger;
        EventManager.SendTryingStartLocationFromPush(trigger);
        switch (trigger)
        {
            case NotificationTrigger.FreeChest or NotificationTrigger.FreePremiumChest:
                GoToLobby(GameState.Containers);
                break;
            case NotificationTrigger.FreeSkinContainer:
                GoToLobby(GameState.SkinContainers);
                break;
            case NotificationTrigger.AllSkillPointsAvaliable:
                GoToLobby(GameState.Hangar);
                break;
            case NotificationTrigger.FactoryComplete:
                GoToLobby(GameState.Factory);
                break;
            case NotificationTrigger.ArenaStart or NotificationTrigger.PickStart:
                LobbyWindow.SwitchToMode(LobbySlotType.Arena);
                break;
            case NotificationTrigger.TitanStart:
                LobbyWindow.SwitchToMode(LobbySlotType.Boss);
                break;
            case NotificationTrigger.ClanWarPreparingStarted or NotificationTrigger.ClanWarBattleStarted
                or NotificationTrigger.ClanWarBattleOneHourLeft:
                LobbyWindow.SwitchToMode(LobbySlotType.Clans);
                break;
            case NotificationTrigger.StaminaQuestAvaliable or NotificationTrigger.GoldSubscription:
                GoToLobby(() => UIHelper.ShowDailyQuests());
                break;
            case NotificationTrigger.DailyReward:
                GoToLobby(() => WindowStack.Create().Push<DailyRewardsWindow>());
                break;
            case NotificationTrigger.GameplayEventStart or NotificationTrigger.GameplayEventEnd:
                GoToLobby(() => WindowStack.Create().Push<NewGameplayEventsWindow>());
                break;
            case NotificationTrigger.SpaceLootIsFull:
                GoToLobby(() => WindowStack.Create().Push<SpaceLootWindow>());
                break;
            default:
                GameStateTransitionTask.Start(GameState.Lobby);
                break;
        }

        return true;
    }

    private static void GoToLobby(GameState then) => GoToLobby(() => GameStateTransitionTask.Start(then));

    private static void GoToLobby(Action then) => GameStateTransitionTask.Start(GameState.Lobby, then);
}
