/*
 * Binds the lobby's buttons and input events and runs what is due on each visit. OnInit ties the
 * buttons to their pages and the slot events to the methods that open them. OnShow then runs a
 * list of guarded steps and starts the timers, OnFill draws the locks, and OnAfterShow either
 * opens the slot that waits in s_autoTransition or lets the popups come. OnHide undoes the visit:
 * it hides the chat, forgets the waiting slot and stops the routines.
 */
namespace Game.UI;

/// <summary>The hub of the game: every mode, shop, quest and friend is reached from here.</summary>
[StaysOnBack]
public sealed partial class LobbyWindow : Window, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private LobbyPanel m_lobbyPanel = null!;

    [Serialize, GameTag(Tag_UIForm.Lobby_FleetButton)] private UIButton2 m_fleet = null!;
    [Serialize, GameTag(Tag_UIForm.Lobby_CampaignButton)] private UIButton2 m_campaignButton = null!;
    [Serialize, GameTag(Tag_UIForm.Lobby_FriendsButton)] private UIButton2 m_friendsButton = null!;
    [Serialize, GameTag(Tag_UIForm.Lobby_MailButton)] private UIButton2 m_mail = null!;
    [Serialize, GameTag(Tag_UIForm.Lobby_QuestsButton)] private UIButton2 m_quests = null!;
    [Serialize] private UIButton2 m_crew = null!, m_factory = null!, m_events = null!, m_battlePass = null!, m_dailyQuests = null!;
    [Serialize] private UIButton2 m_newPlayerQuests = null!, m_eventOfferButton = null!, m_xsollaPromoOffer = null!;
    [Serialize] private UIButton2 m_vipStore = null!, m_inGameActivities = null!, m_dailySpecialPacks = null!;
    [Serialize] private UIButton2 m_newOffers = null!, m_offers = null!, m_defeatOffers = null!;

    /// <summary>Slots bear no tags; these are the buttons on which two of them stand: chests and shop.</summary>
    [Serialize, GameTag(Tag_UIForm.Lobby_ChestsButton, Tag_UIForm.Lobby_StoreButton)] private List<UIButton2> m_taggedSlots = [];

    /// <summary>
    /// The last quit dialog that was queued. AskToQuit looks for this very task among the modal
    /// ones, so a question that has been answered and is gone doesn't block the next.
    /// </summary>
    private static TaskBase? s_quitQuestion;

    /// <summary>
    /// Found in OnInit and used by UpdateLocks; null where the button has no drawer.
    /// </summary>
    private UILabelLevelLockDrawer? m_crewLockDrawer, m_factoryLockDrawer, m_questsLockDrawer;

    public override UILocation AttachedLocation => UILocation.Lobby;

    public LobbyPanel Panel => m_lobbyPanel;

    public bool HidePanelBackButton => false;

    public bool HidePanelDropoutButton => true;

    private static PlayerData Me => PlayerData.Current;

    protected override void OnInit()
    {
        BindButtons();
        BindShortcuts();
        BindInputEvent(InputEvent.SelectSlot, slot =>
        {
            // The event carries the slot as a number, which is what the action's name shows: slot
            // 3 would be reported as "lobby_select_3". The report goes out before the level check,
            // so refused clicks are counted as well.
            EventManager.SendNewPlayerAction($"lobby_select_{slot}");
            OnSlotClick((LobbySlotType)slot);
        });
        BindInputEvent(InputEvent.SelectAlternativeSlot, OpenRace);
        BindInputEvent(InputEvent.ButtonBack, AskToQuit);
        // Only clicks on the panel take this way and can end in the race. Code that raises
        // SelectSlot through TriggerSlotClick gets the crusade.
        m_lobbyPanel.OnSlotClick = OnPanelClick;
        m_crewLockDrawer = m_crew.Get<UILabelLevelLockDrawer>();
        m_factoryLockDrawer = m_factory.Get<UILabelLevelLockDrawer>();
        m_questsLockDrawer = m_quests.Get<UILabelLevelLockDrawer>();
    }

    protected override void OnShow()
    {
        m_shorcutsSrollOffset = 0;
        Me.NewModeUnlocked = false;
        m_friendsButton.obj.SetActive(PlayerSession.Config.FriendsEnabled);

        // One broken shop must not cost the player the way into the next battle.
        Action[] steps =
        [
            Me.Tutorial.OnLobbyLoaded, ShowChat, Subscribe, UpdateContainersTimer, UpdateOffers, UpdateNewOffers, UpdateDefeatOffers,
            UpdateBattlePass, UpdateEvents, UpdateNotifications, CheckNewAssetBundles, SetupTitan,
        ];
        // The steps run in the order of the array, the tutorial first. A new step that may fail
        // belongs in the array; called outside it, an exception would keep the following lines
        // from running.
        Array.ForEach(steps, Guard);
        // Ended by StopRoutines in OnHide, so each visit starts its own.
        StartRoutine(RunTimers());
    }

    /// <summary>
    /// Filling also writes player data, since UpdateLocks may hand out the tries for the race or
    /// reset its high score.
    /// </summary>
    protected override void OnFill() => UpdateLocks();

    protected override void OnAfterShow()
    {
        // A waiting slot takes the place of the popups, which would otherwise come up over the
        // mode the player asked for. The field stays set until OnHide.
        if (s_autoTransition is { } slot)
            TriggerSlotClick(slot);
        else
            PopupLogic.ShowForGameState(GameState.Lobby);
        UICore.Instance.GetWindow<StatusPanel>().UpdateContent();
    }

    protected override void OnHide()
    {
        if (PlayerSession.Config.ChatInLobbyEnabled)
            UICore.Instance.HideWindow<ChatWindow>();
        // Without this the next visit would open the same mode again. A new wish isn't lost here,
        // as SwitchToMode only stores one while the lobby isn't active.
        s_autoTransition = null;
        StopRoutines();
    }

    protected override void OnAfterHide() => UICore.Instance.GetWindow<StatusPanel>().UpdateContent();

    private static void AskToQuit()
    {
        // Going back must not lead out of a lesson, and a page of a browser can't be quit.
        if (UICore.Instance.WindowIsActive<FocusWindow>() || RuntimeApplication.IsWeb)
            return;

        // Whoever closes one page after another with the back key asks once, and not once for each press.
        if (ModalWindowManager.Instance.HasTask(task => task == s_quitQuestion))
            return;

        // Reported only after both checks above, so repeated presses under an open question count
        // once.
        EventManager.SendNewPlayerAction("lobby_quit");
        // Where the channel brings its own exit dialog, a second question from the game would be
        // one too many, so Exit is called at once.
        if (GatelineController.Sdk.isChannelHasExitDialog())
            GatelineController.Exit();
        else
            s_quitQuestion = ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
            {
                dialog.MessageKey = "LobbyWindow_Quit";
                dialog.OnAcceptClick = GatelineController.Exit;
            });
    }

    private static void ShowChat()
    {
        if (PlayerSession.Config.ChatInLobbyEnabled)
            UICore.Instance.ShowWindow<ChatWindow>();
    }

    /// <summary>Tells once of new content, which takes a new start.</summary>
    private static void CheckNewAssetBundles()
    {
        if (!BundleManager.Instance.NewBundlesAvailable)
            return;

        // Cleared before the message is queued, so the next visit to the lobby doesn't announce
        // the same bundles again.
        BundleManager.Instance.NewBundlesAvailable = false;
        // Read now and captured, so the message keeps to this value even if it is shown later. If
        // it is false, the message keeps its usual button, and closing it doesn't end the game.
        bool mustQuit = GeneralData.Current.Misc.ForceQuitOnBundlesUpdate;
        ModalWindowManager.Instance.AddModalTask<MessageWindow>(message =>
        {
            message.MessageKey = "NewBundlesAvailable_Message";
            if (mustQuit)
            {
                message.ButtonKey = "NewBundlesAvailable_ForceQuitButton";
                message.OnClick = QuitUnlessWeb;
            }
        });

        static void QuitUnlessWeb()
        {
            if (!RuntimeApplication.IsWeb)
                App.Quit();
        }
    }

    private static void Queue(TaskBase task) => ModalWindowManager.Instance.AddModalTask(task);

    private void BindButtons()
    {
        // Level checks stand inside the actions and are made at the click, so a level gained while
        // the lobby is open counts at once.
        Bind(m_fleet, "lobby_fleet", FleetWindow.Enter);
        Bind(m_events, "lobby_events", OpenEvents);
        Bind(m_mail, "lobby_mail", () => Push<MailWindow>());
        Bind(m_crew, "lobby_crew", () => CheckLevelAndStart(GameParamsStorage.Player.CrewPlayerLevel, () => Push<CrewWindow>()));
        Bind(m_campaignButton, "lobby_campaign",
            () => GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None));
        // Two reports with different meanings: "lobby_factory" is sent for each click, the page's
        // event only when the level suffices.
        Bind(m_factory, "lobby_factory", () => CheckLevelAndStart(GameParamsStorage.Player.ShipsFactoryPlayerLevel, () => Report(
            "factory", GatelineReportingDailyEventTypes.FactoryUI, () => GameStateTransitionTask.Start(GameState.Factory))));
        Bind(m_friendsButton, "lobby_friends", () => Push<FriendWindow>());
        Bind(m_newPlayerQuests, "lobby_new_player_quests", CampaignPanel.OpenNewPlayerQuestsWindow);
        Bind(m_battlePass, "battle_pass", () =>
        {
            EventManager.SendBattlepassOpen();
            Push<BattlepassWindow>();
        });
        // This button and the daily quests are set without Bind, so no action is sent from here
        // for them.
        m_eventOfferButton.OnAction = () => Queue(new IAPStoreOpenSetOffersTask());
        m_dailyQuests.OnAction = DailyQuestsWindow.Open;
    }

    /// <summary>
    /// Sets the button's action instead of adding to it, so binding a button again replaces the
    /// former page. The action is reported before the page opens, whether or not a level check
    /// inside then refuses.
    /// </summary>
    private static void Bind(UIButton2 button, string action, Action open) => button.OnAction = () =>
    {
        EventManager.SendNewPlayerAction(action);
        open();
    };

    private static void OpenEvents() => Push<NewGameplayEventsWindow>(window =>
    {
        // A context left from an earlier visit is kept, and one is made only if there is none. The
        // activity type, however, is set back to Any each time.
        window.CurrentContext ??= new NewGameplayEventsWindow.Context();
        window.EventActivityType = EventActivity.Any;
    });
}
