namespace Game.UI;

/// <summary>
/// Decides what a player is shown on arriving in the lobby or on a star map: at most the day's reward, one offer or the notices of events,
/// one after another through the modal queue, and nothing during a lesson.
/// </summary>
public static class PopupLogic
{
    private const int NO_TRIGGER = -1, CLAIMS_BEFORE_INVITATION = 2;

    private static Predicate<GameState> ExceptBattle => ModalWindowManager.s_exceptBattlePredicate;

    public static void ShowForGameState(GameState state)
    {
        // Whoever has asked for a page sees that, and the news when he comes back from it.
        if (GameStateTransitionTask.LeadsOn || !DataSync.IsInit || state is not (GameState.Lobby or GameState.Campaign_EpisodeMap)
            || NotificationsCore.Instance.LaunchTrigger != NO_TRIGGER
            || !UICore.Instance.GetWindow<FocusWindow>().IsIdle() || TutorialLogic.Current.IsAnyInProgress())
            return;

        PlayerData player = PlayerData.Current;
        player.Battlepass.TryShowNotification();
        player.BattleHudUI.TryShowNotification();
        if (!player.Tutorial.IsCompleted(TutorialType.FirstChest))
            return;

        if (player.DailyRewardGridState.CanClaim() && player.DailyRewardGridState.LastOpenedTime < TimeManager.CurrentDayStart)
        {
            // The reminder stands in line too: a season may be announced meanwhile, and the two would lie over each other.
            ModalWindowManager.Instance.AddModalTask(
                new DelegateTask(ShowDailyRewards())
                {
                    OnCompletedCallback = _ =>
                        ModalWindowManager.Instance.AddModalTask(new DelegateTask(ShowSubscribeDialog()), ExceptBattle),
                },
                ExceptBattle);
        }
        else if (player.IAPStore.OnShowPendingOffer() is null)
        {
            TryShowEventNotifications();
        }
    }

    /// <summary>Whatever would announce itself today counts as seen, so that nothing covers what is wanted.</summary>
    public static void MarkNewsAsSeen(PlayerData player)
    {
        player.BattleHudUI.PlayerNotified = true;
        player.DailyRewardGridState.LastOpenedTime = TimeManager.CurrentDateTime;
        foreach (GameplayEvent running in GameplayEvents.GetEvents(EventTimeState.Now)
            .FindAll(e => e.HasActivityType(EventActivity.NotificationWindow)))
            player.EventNotificationStorage.MarkAsViewed(running.ServerId);

        // Asking for the season begins it in the record, which forgets what was seen of the last one.
        if (GeneralData.Current.Battlepass.CurrentSeason is not null)
        {
            player.Battlepass.NotificationShowedTs = TimeManager.CurrentTime;

            // Whoever was told of the season is no latecomer, and gets no letter for one on another day.
            player.Battlepass.IsCompensationSent = true;
        }
    }

    /// <summary>Announces the running events that ask for it, each once a day until the player has had enough of it.</summary>
    public static void TryShowEventNotifications()
    {
        if (!PlayerData.Current.Tutorial.IsCompleted(TutorialType.FirstChest))
            return;

        long dayStart = new DateTimeOffset(TimeManager.CurrentDayStart, TimeSpan.Zero).ToUnixTimeSeconds();
        foreach (GameplayEvent running in GameplayEvents.GetEvents(EventTimeState.Now)
            .FindAll(e => e.HasActivityType(EventActivity.NotificationWindow)))
        {
            GameplayEventNotificationStorage.Data view = PlayerData.Current.EventNotificationStorage.GetViewState(running.ServerId);
            if (view.HasViewed || dayStart < view.NotificationShowedTs)
                continue;

            var context = new GenericEventNotificationWindow.Context
                { NotificationSettings = running.NotificationSettings, EventID = running.ServerId };
            switch (running.NotificationSettings?.NotificationType)
            {
                case EventNotificationSettings.WindowType.Small:
                    Queue<GenericEventNotificationWindow>(window => window.CurrentContext = context);
                    break;
                case EventNotificationSettings.WindowType.Big:
                    Queue<GenericEventBigNotificationWindow>(window => window.CurrentContext = context);
                    break;
            }
        }
    }

    /// <summary>The day's reward; before it, now and then, the invitation to link the account.</summary>
    public static IEnumerator ShowDailyRewards()
    {
        if (WindowStack.Instance is null)
            yield break;

        PlayerData player = PlayerData.Current;
        SocialType network = SocialPluginBase.GetSocialTypeByCurrentPlatform();
        string name = GetNetworkName(network);
        if (SocialDataObserverTask.Data is { IsNetworkAttached: false } && player.ShowSocialNetworkLoginWindow
            && player.DailyRewardGridState.ClaimCount >= CLAIMS_BEFORE_INVITATION && name.Length > 0)
        {
            yield return new WindowTask<Dialog3Window>(dialog =>
            {
                dialog.MessageKey = "SocialNetworkLoginReqestWindow_Message";
                dialog.LeftKey = "SocialNetworkLoginReqestWindow_Connect";
                dialog.MiddleKey = "SocialNetworkLoginReqestWindow_Later";
                dialog.RightKey = "SocialNetworkLoginReqestWindow_Never";
                dialog.SetParams(name);
                dialog.OnLeftClick = () => new SpinnerTask(new ConnectSystemNetworkTask()).Run();
                dialog.OnRightClick = () => player.ShowSocialNetworkLoginWindow = false;
            });
        }

        // The next pop-up comes when this one has been left, not over it.
        WindowStack.Instance?.Push<DailyRewardsWindow>();
        while (WindowStack.Instance?.Peek?.WindowType == typeof(DailyRewardsWindow))
            yield return null;
    }

    /// <summary>Reminds of a subscription that was bought before and has run out.</summary>
    public static IEnumerator ShowSubscribeDialog()
    {
        if (!PreparePurchasesTask.HasFetchedProducts || FindSubscriptionToRenew() is not { } slot || WindowStack.Instance is null)
            yield break;

        WindowStack.Instance.Push<SubscribeDialogWindow>(window => window.SetContent(slot));
        while (WindowStack.Instance?.Peek?.WindowType == typeof(SubscribeDialogWindow))
            yield return null;
    }

    private static void Queue<T>(Action<T> fill) where T : Window => ModalWindowManager.Instance.AddModalTask(fill, ExceptBattle);

    /// <summary>Only the first in the store's order counts: while that runs, nothing else is brought up.</summary>
    private static IAPStoreRegularSlot? FindSubscriptionToRenew()
    {
        IAPStoreRegularSlot? first = SubscriptionSlots.OnSale.FirstOrDefault();
        return first is not null && SubscriptionStates.Instance.GetActiveStateByStoreSlotId(first.SlotId) is null
            && IAPStoreState.Instance.GetRegularState(first.SlotId, true)?.PurchaseCount != 0 ? first : null;
    }

    /// <summary>Empty where the platform has no accounts of its own.</summary>
    private static string GetNetworkName(SocialType network) => network switch
    {
        SocialType.GooglePlay => "Google Play",
        SocialType.GameCenter => "Game Center",
        SocialType.AppGallery => "App Gallery",
        _ => "",
    };
}
