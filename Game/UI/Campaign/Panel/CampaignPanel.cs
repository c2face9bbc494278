/*
 * Runs the panel over the campaign map: its buttons, the episode's name, the event currency, the
 * main quest and the campaign rewards. OnInit ties the buttons to their actions, OnShow subscribes
 * to changes and decides what is visible, and OnFill writes the episode's texts. OnAfterShow finds
 * the episode's reward quests and starts ShowRewardsWhenFree, which waits for a quiet moment
 * before it opens the rewards. OnHide stops the routines, so a wait that is still running opens
 * nothing later.
 */
namespace Game.UI;

/// <summary>
/// What lies over the star map: which episode this is, the main quest, and the ways home, to the other episodes and to rewards.
/// It keeps to the edges, since a press on it doesn't reach the ship.
/// </summary>
public sealed partial class CampaignPanel : Window, IStatusPanelButtonsHideBehaviour
{
    private const float PAUSE_BEFORE_REWARDS = 0.5f;

    /// <summary>On a slow machine the pause alone would be over before the next lesson can begin.</summary>
    private const int FRAMES_BEFORE_REWARDS = 8;

    [Serialize, GameTag(Tag_UIForm.CampaignPanel_EpisodesButton)] private UIButton2 m_episodes = null!;
    [Serialize, GameTag(Tag_UIForm.CampaignPanel_HomeButton)] private UIButton2 m_homeButton = null!;
    [Serialize, GameTag(Tag_UIForm.CampaignPanel_ProgressRewards)] private UIButton2 m_progressRewards = null!;
    [Serialize] private NotificationWidget m_rewardsNotif = null!;
    [Serialize] private UILabel m_episodeNumber = null!, m_episodeName = null!;
    [Serialize] private SceneObject m_eventCurrency = null!;
    [Serialize] private UILabel m_eventCurrencyCount = null!;
    [Serialize] private ObjectsCounterPanel m_countersPanel = null!;
    [Serialize] private CampaingMainQuestWidget m_mainQuestWidget = null!;

    public CampaignPanel()
    {
        m_zLayer = 0;
        // A collider behind the whole panel would catch the presses meant for the map and the
        // ship.
        m_createBackgroundCollider = false;
    }

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => false;
    public override UILocation AttachedLocation => UILocation.Campaign;

    private static PlayerData Me => PlayerData.Current;
    /// <summary>
    /// The location counts from 1, so 1 is the first item; a location outside the list gives null.
    /// </summary>
    private static EpisodeData? Episode => EpisodeStorage.Instance.OrderedItems.ElementAtOrDefault(Me.CurrentLocationParam - 1);

    /// <summary>
    /// With a single open episode there is nowhere else to go, so it takes at least two.
    /// </summary>
    public static bool IsEpisodeButtonUnlocked() =>
        EpisodeStorage.Instance.OrderedItems.Count(episode => Me.IsEpisodeUnlocked(episode, MissionDifficulty.Normal)) > 1;

    /// <summary>
    /// Quest sets and their states are matched by CampaignId. The result is null for a null set as
    /// well as for one without a state.
    /// </summary>
    public static QuestsSetState? GetCampaignProgressQuestState(CampaignProgressQuest? set) =>
        set is null ? null : QuestStates.Instance?.QuestSets.Find(state => state.SetId == set.CampaignId);

    public static int GetRewardsAvailableToClaimAmount(CampaignProgressQuest? set) =>
        GetCampaignProgressQuestState(set)?.QuestsChainStates.Count(chain => chain.CanClaim()) ?? 0;

    /// <summary>Opens the rewards by itself, once for each ladder that has something to claim.</summary>
    public static void TryShowCampaignProgressRewardsWindow(CampaignProgressQuest? set)
    {
        // Ladders that have been announced before are left out, even if their reward is still
        // unclaimed.
        List<QuestsChainState> news =
            GetCampaignProgressQuestState(set)?.QuestsChainStates.FindAll(chain => chain.CanClaim() && !chain.PlayerNotified) ?? [];
        // Marked before the window opens, so a second call finds nothing new. Two new ladders at
        // once still open one window.
        news.ForEach(chain => chain.PlayerNotified = true);
        if (news.Count > 0)
            WindowStack.Instance?.Push<CampaignProgressRewardsWindow>();
    }

    public void UpdateEventCurrencyDisplay()
    {
        m_eventCurrency.SetActive(GameplayEvents.HasEventsWithActivity(EventActivity.Inferno));
        m_eventCurrencyCount.text = Figures.Grouped(Me.Inventory.GetResource(CurrencyType.InfernoKey));
    }

    protected override void OnInit()
    {
        m_episodes.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("campaign_episodes");
            WindowStack.Instance?.Push<EpisodesWindow>();
        };
        m_homeButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("status_panel_back");
            LobbyWindow.GoHome();
        };
        // The back key starts the change to the lobby itself, while the home button goes through
        // LobbyWindow.GoHome; they also report different actions.
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            EventManager.SendNewPlayerAction("campaign_to_lobby");
            GameStateTransitionTask.Start(GameState.Lobby);
        });
        m_progressRewards.OnAction = () => WindowStack.Instance?.Push<CampaignProgressRewardsWindow>();
        m_newPlayerQuestsButton.OnAction = OnNewPlayerQuests;
    }

    protected override void OnShow()
    {
        // The quest effect may play again after a change of game state, so the panel listens for
        // one.
        Listen(
            () => GameStateTransitionTask.OnGameStateChange += ForgetEffect,
            () => GameStateTransitionTask.OnGameStateChange -= ForgetEffect);
        var gate = MissionData.Get(GameParamsStorage.Player.MissionIdForUnlockHardMode);
        // Two conditions: the mission that unlocks hard mode is won on Normal, and more than one
        // episode is open. If that mission doesn't exist, it holds nothing back.
        m_episodes.obj.SetActive((gate is null || Me.IsMissionComplete(gate, MissionDifficulty.Normal)) && IsEpisodeButtonUnlocked());
        if (IsChatShown)
            UICore.Instance.ShowWindow<ChatWindow>();
        // Drawn once by hand, because the subscription below brings later changes and not the
        // present amount.
        UpdateEventCurrencyDisplay();
        Listen(() => Inventory.OnChanged += UpdateEventCurrencyDisplay, () => Inventory.OnChanged -= UpdateEventCurrencyDisplay);
        m_countersPanel.UpdateCounterWidgets();
        m_mainQuestWidget.OnShow();
    }

    protected override void OnFill()
    {
        m_episodeNumber.SetTextById("EquipWindow_SearchPanel_Episode", Me.CurrentLocationParam);
        m_episodeName.text = Episode?.Name ?? "";
        m_mainQuestWidget.UpdateState();
    }

    protected override void OnAfterShow()
    {
        ShowNewPlayerQuests();
        // The id -1 stands for no episode, so a location outside the list should find no quest
        // set.
        int episode = Episode?.Id ?? -1;

        // They belong to the episode's map, and have nothing to show in an encounter.
        CampaignProgressQuest? set = GameCore.Instance?.GameState == GameState.Encounter_Map ? null
            : GeneralData.Current.Quests.CampaignProgressQuestsSets.Find(set => set.CampaignId == episode && set.Enabled);
        // A null set hides the button, and the lesson about the fourth ship must be over as well.
        m_progressRewards.obj.SetActive(set is not null && TutorialLogic.Current.IsCompleted(TutorialType.FourthShip));
        m_rewardsNotif.SetValue(GetRewardsAvailableToClaimAmount(set));
        // Started whether or not the button is visible; with a null set the wait ends without
        // opening anything.
        StartRoutine(ShowRewardsWhenFree(set));
        m_mainQuestWidget.UpdateState();
    }

    protected override void OnHide()
    {
        if (IsChatShown)
            UICore.Instance.HideWindow<ChatWindow>();
        // The counterpart of the widget's OnShow, called in this panel's OnShow.
        m_mainQuestWidget.OnHide();
        // Ends the wait for the rewards and the newcomer's countdown, both of which were started
        // on this panel.
        StopRoutines();
    }

    /// <summary>
    /// Read both on showing and on hiding, so the chat is opened and closed under the same
    /// conditions.
    /// </summary>
    private static bool IsChatShown => PlayerSession.Config.ChatInCampaignEnabled && DataSync.IsInit
        && TutorialLogic.Current.IsCompleted(TutorialType.AddExp);

    /// <summary>
    /// What a victory has brought comes after the words about it, and neither a lesson nor a flight is interrupted.
    /// </summary>
    private static IEnumerator ShowRewardsWhenFree(CampaignProgressQuest? set)
    {
        // A lesson begins some frames after the map has opened, or after the lesson before.
        double free = Time.real;
        // Both limits must be passed. At 60 frames a second the half second takes 30 frames and
        // decides; at 10 a second the 8 frames take 0.8 seconds and decide instead.
        for (int frames = 0; frames < FRAMES_BEFORE_REWARDS || Time.real - free < PAUSE_BEFORE_REWARDS; frames++)
        {
            // Busy means a change of game state, a lesson, the story window, a waiting modal
            // window or a ship under way. A ship that is missing or gone doesn't count.
            if (GameStateTransitionTask.Started > 0 || TutorialLogic.Current.IsAnyInProgress()
                || UICore.Instance.GetWindow<StoryWindow>().live || ModalWindowManager.Instance.AnyTask()
                || EpisodeMap.Instance?.Ship.Alive() is { HasDestination: true })
            {
                // Both measures start again, so the quiet time must be unbroken. The loop's own
                // step makes frames 1 after a busy frame, so seven more quiet ones follow.
                free = Time.real;
                frames = 0;
            }
            yield return null;
        }

        // The set was chosen when the panel was shown, but its claimable ladders are looked up
        // now, so progress made during the wait counts.
        TryShowCampaignProgressRewardsWindow(set);
    }
}
