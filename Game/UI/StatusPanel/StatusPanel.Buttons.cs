/*
 * Connects the panel's buttons and decides which of them show in the current game state.
 * UpdateBackButton settles the back button and the profile, UpdateTopButtons reads the result to
 * place the lobby's extras, and UpdatePanelButtonsAvailableState then hides what the open page
 * doesn't want, so they need to run in that order. GoBack offers a press to the windows before it
 * leaves the map. UpdateUserInfo and UpdateSound only redraw from the player's data and the local
 * settings.
 */
namespace Game.UI;

// The player's profile, the way back, and the buttons beside the currencies.
public sealed partial class StatusPanel
{
    private static readonly GameFeatures.Type[] s_features =
        [GameFeatures.Type.Fleet, GameFeatures.Type.Chest, GameFeatures.Type.Achievements, GameFeatures.Type.Quests,
            GameFeatures.Type.Store];

    // While one of these lessons runs, it decides whether the player may go back.
    private static readonly TutorialType[] s_lessonsThatGuardTheWayBack =
    [
        TutorialType.Fleet, TutorialType.FirstChest, TutorialType.Quest, TutorialType.Tips, TutorialType.AddExp, TutorialType.Raid,
        TutorialType.HardMission,
    ];

    [Serialize] private SceneObject m_profile = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private UILabel m_name = null!, m_level = null!, m_vipLevel = null!, m_totalFleetLevel = null!;
    [Serialize] private UISlicedProgressBar m_expBar = null!;

    [Serialize, GameTag(Tag_UIForm.StatusPanel_BackButton)] private UIButton2 m_backButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_BaseButton)] private UIButton2 m_baseButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_TopAchievementsButton)] private UIButton2? m_topAchievementsButton;
    [Serialize] private UIButton2? m_signInButton;
    [Serialize] private UIButton2 m_eventSignInButton = null!, m_firstPurchaseRewardsButton = null!, m_soundButton = null!;
    [Serialize] private Sprite m_soundEnabled = null!, m_soundDisabled = null!;

    /// <summary>Keeps the corner free for the lobby's own buttons.</summary>
    [Serialize] private SceneObject? m_lobbyCorner, m_lobbyFriendsCorner;

    private void BindButtons()
    {
        // The picture and the name are no buttons, so their clicks come through event listeners,
        // and OpenProfile reports the action and plays the click sound itself.
        GetEventListener(m_avatar).onClick = _ => OpenProfile();
        GetEventListener(m_name).onClick = _ => OpenProfile();
        Bind(m_backButton, "status_panel_back", GoBack);
        Bind(m_baseButton, "status_panel_button_base)", LobbyWindow.GoHome);
        Bind(m_signInButton, "status_panel_daily_rewards", () => WindowStack.Create().Push<DailyRewardsWindow>());
        Bind(m_soundButton, "status_panel_sound", ToggleSound);
        // This button and the next are set without Bind, so no panel action is reported here.
        m_firstPurchaseRewardsButton.OnAction = FirstPurchaseDailyRewardsWindow.Open;
        m_eventSignInButton.OnAction = () =>
        {
            // Each click makes a new context, which the callback hands to the window together with
            // the activity to show.
            var context = new NewGameplayEventsWindow.Context();
            WindowStack.Create().Push<NewGameplayEventsWindow>(window =>
            {
                window.CurrentContext = context;
                window.EventActivityType = EventActivity.DailyNewbiesRewards;
            });
        };
    }

    /// <summary>
    /// A missing button is passed over, which lets optional ones be bound without a check. The
    /// action replaces any that was set before, and the event goes out before the work starts, so
    /// it is sent even if the work then changes the page.
    /// </summary>
    private static void Bind(UIButton2? button, string action, Action act) => button?.OnAction = () =>
    {
        EventManager.SendNewPlayerAction(action);
        act();
    };

    private void OpenProfile()
    {
        EventManager.SendNewPlayerAction("status_panel_profile");
        SoundManager.Instance.PlaySoundOneShot(SoundType.Common_DefaultClick);
        WindowStack.Create().Push<PlayerProfileWindow>(window =>
        {
            window.ClientId = PlayerSession.ClientId;
            // A new name or picture chosen in the window is redrawn on the panel through this
            // callback.
            window.OnNameOrAvatarChanged = UpdateContent;
        });
    }

    private void GoBack()
    {
        // Any press uses up the held mark, whether or not a window takes the press afterwards.
        HoldBackNotif = false;
        CloseDropoutMenu();

        // That lesson lies over the rules, which must turn their own pages first.
        RulesWindow rules = UICore.Instance.GetWindow<RulesWindow>();
        if (DataSync.IsInit && rules.live && Lessons.IsStarted(TutorialType.Tips) && rules.TriggerInput(InputEvent.ButtonBack))
            return;

        // The top window is asked first, and only a press that it doesn't take leads from the map
        // to the lobby. No window at all counts as not taken. In other states such a press has no
        // further effect.
        if (UICore.Instance.TopWindow?.TriggerInput(InputEvent.ButtonBack) != true && State == GameState.Campaign_EpisodeMap)
            GameStateTransitionTask.Start(GameState.Lobby);
    }

    private void ToggleSound()
    {
        LocalSettings settings = LocalSettings.Instance;
        if (settings.SoundIsOn || settings.MusicIsOn)
        {
            // Both values have to be copied before they are cleared, so that the next click can
            // restore the same mix: sound on and music off become both off, then sound on and
            // music off again. This branch needs at least one of them on, so it never remembers
            // two that are off.
            settings.LastSoundIsOn = settings.SoundIsOn;
            settings.LastMusicIsOn = settings.MusicIsOn;
            settings.SoundIsOn = false;
            settings.MusicIsOn = false;
        }
        else
        {
            settings.SoundIsOn = settings.LastSoundIsOn;
            settings.MusicIsOn = settings.LastMusicIsOn;
        }

        GameCore.SetSoundEnabled(settings.SoundIsOn);
        GameCore.SetMusicEnabled(settings.MusicIsOn);
        settings.Save();
        UpdateSound();
    }

    private void UpdateBackButton()
    {
        if (State == GameState.Campaign_EpisodeMap)
        {
            // During this lesson only the profile is hidden; the back button and its badge stay as
            // they are.
            if (Lessons.IsStarted(TutorialType.HardMission))
            {
                m_profile.SetActive(false);
                return;
            }

            bool isChoosingForPirates = UICore.Instance.TopWindow is DeckWindow { CurrentMode: DeckWindow.Mode.Pirates };
            m_backButton.obj.SetActive(!isChoosingForPirates);
            m_profile.SetActive(false);
            // Once the first chest lesson has started, the map no longer touches the feature from
            // here.
            if (!Lessons.IsCompleted(TutorialType.FirstChest) && !Lessons.IsStarted(TutorialType.FirstChest))
                SettleWayBackOnMap();
        }
        else
        {
            // In the lobby the way back shows unless the lobby's own page is on top. With no page
            // stack the comparison is with null, so the button shows.
            m_backButton.obj.SetActive(State switch
            {
                GameState.Battle => false,
                GameState.Lobby => WindowStack.Instance?.Peek?.WindowType != typeof(LobbyWindow),
                _ => true,
            });
            if (!Array.Exists(s_lessonsThatGuardTheWayBack, Lessons.IsStarted))
                GameFeatures.SetEnabled(GameFeatures.Type.BackButton, true);
            // Reads the button's state just set above, so that the profile and the way back don't
            // show together.
            m_profile.SetActive(!m_backButton.obj.activeSelf && State != GameState.Battle);
        }

        // Comes last, because the badge depends on whether the back button is active.
        UpdateBackNotifications();
    }

    /// <summary>On the newcomer's first map, back opens only what lies over the map, until the first two missions are won.</summary>
    private void SettleWayBackOnMap()
    {
        Window? top = UICore.Instance.TopWindow;
        // A tooltip on top turns the feature on at once. Otherwise it takes a window that isn't
        // the campaign panel, isn't closing, handles back, lies no higher than this panel, and
        // comes after both missions. If the second mission is still open, the same window leaves
        // the decision to GameFeatures.Update.
        bool isLeftToLesson = top is not ItemTooltipWindow && (top is null or CampaignPanel or { CWindowState: WindowState.HideAnimation }
            || !top.HasTriggerHandler(InputEvent.ButtonBack) || top.Depth > Depth
            || !Lessons.IsCompleted(TutorialType.FirstMission) || !Lessons.IsCompleted(TutorialType.SecondMission));
        if (isLeftToLesson)
            GameFeatures.Update(GameFeatures.Type.BackButton);
        else
            GameFeatures.SetEnabled(GameFeatures.Type.BackButton, true);
    }

    private void UpdateTopButtons()
    {
        bool isLobby = UICore.Instance.WindowIsActive<LobbyWindow>();
        // Free means the lobby with no way back showing, so UpdateBackButton has to run first.
        bool isFree = isLobby && !m_backButton.obj.activeSelf;
        m_signInButton?.obj.SetActive(false);
        m_topAchievementsButton?.obj.SetActive(false);
        m_eventSignInButton.obj.SetActive(isFree
            && GameplayEvents.GetActiveEvents(EventType.Custom, EventActivity.DailyNewbiesRewards).Count > 0);
        m_firstPurchaseRewardsButton.obj.SetActive(isFree);
        m_soundButton.obj.SetActive(isFree);
        m_lobbyCorner?.SetActive(isLobby);
        m_lobbyFriendsCorner?.SetActive(isLobby && PlayerSession.Config.FriendsEnabled);
    }

    private void UpdateSound()
    {
        // One button stands for both settings, with the same test as ToggleSound: the enabled
        // picture means that the next click mutes.
        bool isOn = LocalSettings.Instance.SoundIsOn || LocalSettings.Instance.MusicIsOn;
        m_soundEnabled.obj.SetActive(isOn);
        m_soundDisabled.obj.SetActive(!isOn);
    }

    private void UpdatePanelButtonsAvailableState()
    {
        // The back button, the menu button and the profile are only ever hidden here, so something
        // else has to show them again; the base button is set both ways.
        bool hidesBack = IsBackButtonHidden(), hidesMenu = IsDropoutButtonHidden();
        if (hidesBack && hidesMenu)
            m_profile.SetActive(false);
        if (hidesMenu)
            DisableDroputButton();
        if (hidesBack)
            m_backButton.obj.SetActive(false);
        m_baseButton.obj.SetActive(!IsBaseButtonHidden());
    }

    private void UpdateUserInfo()
    {
        // Without player data the panel keeps the texts it had.
        if (PlayerData.WorkingCopy is not { } player)
            return;

        m_name.text = Names.GetNameFormatted(player.Name, player.EquippedTitleId, PlayerSession.NameTag);
        m_level.SetTextById("StatusPanel_level", player.Level);
        m_vipLevel.SetTextById("StatusPanel_vip", player.VIPLevel);
        m_totalFleetLevel.text = Figures.Grouped((int)player.HeroCollection.GetSummaryPower());
        Avatars.SetPlayerAvatar(m_avatar, m_avatarFrame);
        // The bar measures against the next level: at level 7 it takes the experience set for
        // level 8.
        m_expBar.SetValue(Figures.Share(player.Experience, GameParamsStorage.Player.GetExpForLevel(player.Level + 1)));
    }
}
