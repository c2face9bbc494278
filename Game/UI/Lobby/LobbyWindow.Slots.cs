/*
 * Turns a chosen slot into the page or game state behind it. A click on the panel goes through
 * OnPanelClick to an input event, whose handler from OnInit calls OnSlotClick; there the level is
 * checked and the target opened. Calls from elsewhere use SwitchToMode, which either triggers that
 * same event in an open lobby or stores the slot in s_autoTransition and goes home, where
 * OnAfterShow picks it up. UpdateLocks draws the locks from the same GameParamsStorage.Player
 * levels that OnSlotClick and GetDueTutorial test, so a slot's level source has to be changed in
 * all of them together.
 */
namespace Game.UI;

// The ways out of the lobby, and the levels at which they open.
public sealed partial class LobbyWindow
{
    /// <summary>
    /// The slot to open once the lobby has come up. It is static because SwitchToMode sets it while
    /// the lobby isn't active; OnAfterShow reads it and OnHide clears it, so it serves a single
    /// visit.
    /// </summary>
    private static LobbySlotType? s_autoTransition;

    /// <summary>
    /// Asks for the active events on each read, so the answer can change between the drawing of the
    /// slot and the click on it.
    /// </summary>
    private static bool IsRaceDay => GameplayEvents.GetActiveEvents(EventType.FlappyCrusade, EventActivity.FlappyCrusade).Count > 0;

    /// <summary>On certain days the crusade's slot leads to a race, as long as the player has a try left.</summary>
    private static bool HasRace => IsRaceDay && Me.FlappyTries > 0;

    /// <summary>Opens a mode of the lobby from anywhere. A mode whose tutorial is due is left to that.</summary>
    public static void SwitchToMode(LobbySlotType slot)
    {
        bool isLeftToTutorial = CheckTutorials(slot);
        TutorialLogic tutorial = PlayerData.Current.Tutorial;
        // Called in either case, with None if no tutorial is due. OnLobbyLoaded follows later:
        // just below if the lobby is open already, or else as the first step of the lobby's
        // OnShow.
        tutorial.AskFor(GetDueTutorial(slot));
        LobbyWindow lobby = UICore.Instance.GetWindow<LobbyWindow>();
        if (lobby.IsActive())
        {
            // A lobby that is already open doesn't pass through OnShow and OnAfterShow again, so
            // what they would do for the tutorial or the slot is done here.
            if (isLeftToTutorial)
                tutorial.OnLobbyLoaded();
            else
                lobby.TriggerSlotClick(slot);
            return;
        }

        // Must be set before the journey home starts, since OnAfterShow looks at it on arrival.
        // With a due tutorial it isn't set, and the tutorial leads the player on instead.
        if (!isLeftToTutorial)
            s_autoTransition = slot;

        // Neither the pages that are open nor those that were left open in the lobby may come back before the mode.
        WindowStack.Create().Stop();
        GoHome();
    }

    /// <summary>Where every house leads: to the port itself. The ways back lead to the page that was left open there.</summary>
    public static void GoHome()
    {
        // Replaces what is saved for the lobby before the transition begins; otherwise the lobby
        // could bring back the pages saved there earlier.
        WindowStack.SaveWindowStack(GameState.Lobby, tasks: null, withIgnore: false);
        GameStateTransitionTask.Start(GameState.Lobby);
    }

    /// <summary>Opens a mode at once, wherever the player is.</summary>
    public static void SwitchToModeImmediate(LobbySlotType slot) => OnSlotClick(slot);

    /// <summary>Does it if the player's level is high enough, and else says which level it takes.</summary>
    public static void CheckLevelAndStart(int minLevel, Action? onStart) => CheckLevelsAndStart(onStart, minLevel);

    /// <summary>Any one of the levels is enough.</summary>
    public static void CheckLevelsAndStart(Action? onStart, params int[] levels)
    {
        // Without an action there is nothing to refuse either, so no dialog appears even if the
        // level is too low.
        if (onStart == null)
            return;
        // Reaching the lowest level is enough, and an equal level passes. With levels 12 and 20, a
        // player at 12 gets in, while one at 11 sees a dialog that names 12. At least one level
        // must be passed, because Min throws on an empty array.
        if (PlayerData.Current.Level < levels.Min())
            UIHelper.ShowLowPlayerLevelDialog(levels.Min());
        else
            onStart();
    }

    /// <summary>Whether the mode's tutorial is due, which no other way into the mode may skip.</summary>
    public static bool CheckTutorials(LobbySlotType slot) => GetDueTutorial(slot) != TutorialType.None;

    /// <summary>
    /// Gives None for a slot that isn't listed, such as Campaign, Store or Trials. The crusade's
    /// slot has two tutorials, and the second is looked at only when the first isn't due. Say the
    /// crusade opens at 10 and the race at 15: a player at 16 who has completed neither gets
    /// CrusadeMode, and FlappyMode after completing it; a player at 12 who has completed
    /// CrusadeMode gets None.
    /// </summary>
    private static TutorialType GetDueTutorial(LobbySlotType slot)
    {
        PlayerParams levels = GameParamsStorage.Player;
        return slot switch
        {
            LobbySlotType.ShipGraveyard => IfDue(TutorialType.ShipGraveyardMode, levels.ShipGraveyardPlayerLevel),
            LobbySlotType.Arena => IfDue(TutorialType.ArenaMode, levels.ArenaPlayerLevel),
            LobbySlotType.Crusade => IfDue(TutorialType.CrusadeMode, levels.CrusadePlayerLevel) is not TutorialType.None and var crusade
                ? crusade
                : IfDue(TutorialType.FlappyMode, levels.FlappyPlayerLevel),
            LobbySlotType.Challenge => IfDue(TutorialType.ChallengeMode, levels.ChallengesPlayerLevel),
            LobbySlotType.Boss => IfDue(TutorialType.TitanBattleMode, levels.TitanPlayerLevel),
            LobbySlotType.GrandArena => IfDue(TutorialType.GrandArenaMode, levels.GrandArenaPlayerLevel),
            LobbySlotType.Clans => IfDue(TutorialType.ClansMode, levels.ClanPlayerLevel),
            LobbySlotType.Destroyer => IfDue(TutorialType.DestroyerMode, levels.DestroyerPlayerLevel),
            _ => TutorialType.None,
        };

        // A tutorial that was started but not completed still counts as due.
        static TutorialType IfDue(TutorialType tutorial, int level) =>
            PlayerData.Current.Level >= level && !PlayerData.Current.Tutorial.IsCompleted(tutorial) ? tutorial : TutorialType.None;
    }

    /// <summary>As if the player had clicked the slot.</summary>
    public void TriggerSlotClick(LobbySlotType slot) => TriggerInput(InputEvent.SelectSlot, (int)slot);

    // Quests and the crusade's own pages also select its slot; only the player's click can mean the race.
    private void OnPanelClick(LobbySlotType slot)
    {
        // All three conditions are needed for the race. Once the crusade's tutorial has started,
        // the click goes the ordinary way, so that the lesson reaches the crusade's page even on a
        // race day.
        if (slot == LobbySlotType.Crusade && HasRace && !Me.Tutorial.IsStarted(TutorialType.CrusadeMode))
            TriggerInput(InputEvent.SelectAlternativeSlot);
        else
            TriggerSlotClick(slot);
    }

    private static void OpenRace()
    {
        // The race bypasses the SelectSlot handler, which otherwise reports the click, so the same
        // action with the crusade's slot number is sent here.
        EventManager.SendNewPlayerAction($"lobby_select_{(int)LobbySlotType.Crusade}");
        CheckLevelAndStart(GameParamsStorage.Player.FlappyPlayerLevel, static () => GameStateTransitionTask.Start(GameState.Flappy));
    }

    /// <summary>Marks what the player's level doesn't open yet.</summary>
    public void UpdateLocks()
    {
        // Only draws the locks; the click is checked again in OnSlotClick. The grand arena isn't
        // among these slots, its level is tested when it is opened.
        PlayerParams levels = GameParamsStorage.Player;
        LockSlot(LobbySlotType.Arena, levels.ArenaPlayerLevel);
        LockSlot(LobbySlotType.Challenge, levels.ChallengesPlayerLevel);
        LockSlot(LobbySlotType.ShipGraveyard, levels.ShipGraveyardPlayerLevel);
        // Comes with its own method because the slot's title and level depend on the day, and
        // because the player's tries may have to be filled up first.
        UpdateCrusadeSlot(levels);
        LockSlot(LobbySlotType.Boss, levels.TitanPlayerLevel);
        m_titanAwakeSign?.SetActive(Me.Level >= levels.TitanPlayerLevel);
        LockSlot(LobbySlotType.Clans, levels.ClanPlayerLevel);
        LockSlot(LobbySlotType.Destroyer, levels.DestroyerPlayerLevel);

        // A crusade has a place of its own. Its level would open a page on which nothing is open yet.
        LockSlot(LobbySlotType.Trials, levels.ChallengesPlayerLevel, levels.ShipGraveyardPlayerLevel);
        LockSlot(LobbySlotType.Rewards, levels.SpaceLootPlayerLevel);
        // These three belong to buttons and not to slots, so their drawers come from OnInit. A
        // button without a drawer is passed over.
        m_crewLockDrawer?.SetLock(levels.CrewPlayerLevel);
        m_factoryLockDrawer?.SetLock(levels.ShipsFactoryPlayerLevel);
        m_questsLockDrawer?.SetLock(levels.DailyQuestsPlayerLevel);
    }

    /// <summary>
    /// Runs from the SelectSlot handler, and directly from SwitchToModeImmediate. The direct way
    /// sends no "lobby_select_" action and doesn't ask whether a tutorial is due.
    /// </summary>
    private static void OnSlotClick(LobbySlotType slot)
    {
        PlayerParams levels = GameParamsStorage.Player;
        switch (slot)
        {
            case LobbySlotType.ShipGraveyard:
                CheckLevelAndStart(levels.ShipGraveyardPlayerLevel, () => Push<ShipGraveyardWindow>());
                break;
            case LobbySlotType.Arena:
                CheckLevelAndStart(levels.ArenaPlayerLevel, OpenArena);
                break;
            // The campaign has no level to reach, so it starts without a check.
            case LobbySlotType.Campaign:
                GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None);
                break;
            case LobbySlotType.Crusade:
                CheckLevelAndStart(levels.CrusadePlayerLevel, OpenCrusade);
                break;
            case LobbySlotType.Challenge:
                CheckLevelAndStart(levels.ChallengesPlayerLevel, () => Push<ChallengeListWindow>());
                break;
            case LobbySlotType.Boss:
                // The report sits inside the checked action, so a player who is turned away for
                // the level doesn't count as a visitor of the page. The clans, the destroyer and
                // the trials are nested in the same way.
                CheckLevelAndStart(levels.TitanPlayerLevel,
                    () => Report("boss", GatelineReportingDailyEventTypes.BossUI, () => Push<TitanWindow>()));
                break;
            case LobbySlotType.GrandArena:
                // Isn't wrapped in a level check here, since OpenGrandArena makes its own after
                // another test.
                OpenGrandArena();
                break;
            case LobbySlotType.Clans:
                CheckLevelAndStart(levels.ClanPlayerLevel,
                    () => Report("clans", GatelineReportingDailyEventTypes.ClansUI, () => Push<ClanWindow>()));
                break;
            case LobbySlotType.Destroyer:
                CheckLevelAndStart(levels.DestroyerPlayerLevel, () => Report(
                    "destroyer", GatelineReportingDailyEventTypes.DestroyerUI, () => GameStateTransitionTask.Start(GameState.Destroyer)));
                break;
            case LobbySlotType.Trials:
                // Either level opens the page: with challenges at 8 and the graveyard at 12, level
                // 8 will do. UpdateLocks gives the same pair to the slot's lock.
                CheckLevelsAndStart(
                    () => Report("trial", GatelineReportingDailyEventTypes.TrialsUI, () => Push<SelectTrialsWindow>()),
                    levels.ChallengesPlayerLevel, levels.ShipGraveyardPlayerLevel);
                break;
            case LobbySlotType.Leaderboards:
                EventManager.SendNewPlayerAction("lobby_leaderboards");
                StatusPanel.PushPopupWindowTask(LeaderboardsWindow.TaskForMenu());
                break;
            case LobbySlotType.Store:
                EventManager.SendNewPlayerAction("lobby_store");
                // The state is set in the callback because the window is reached only through the
                // stack.
                Push<GeneralStoreWindow>(window => window.StoreState = PlayerData.Current.MainStoreState);
                break;
            case LobbySlotType.Inventory:
                EventManager.SendNewPlayerAction("lobby_inventory");
                StatusPanel.PushPopupWindowTask(new WindowTask<InventoryWindow>());
                UICore.Instance.GetWindow<StatusPanel>().CloseDropoutMenu();
                break;
            case LobbySlotType.Container:
                EventManager.SendNewPlayerAction("lobby_containers");
                GameStateTransitionTask.Start(GameState.Containers);
                break;
            case LobbySlotType.Rewards:
                CheckLevelAndStart(levels.SpaceLootPlayerLevel, () => new SpaceLootWindowOpenTask().Run());
                break;
            default:
                // A slot without a case of its own only queues a notice, and the player stays
                // where they are.
                ShowComingSoon();
                break;
        }
    }

    private static void ShowComingSoon() => Notice.Queue("coming_soon");

    private static void OpenArena()
    {
        // The level has been checked by OnSlotClick before this runs, so a player below it sees
        // the level dialog and not this notice.
        if (!RefuseDebugTime("Arena_DebugTime"))
            Report("arena", GatelineReportingDailyEventTypes.ArenaUI, () => Push<SelectArenaWindow>());
    }

    private static void OpenGrandArena()
    {
        // The order is the reverse of the arena's: with a shifted clock this notice comes first,
        // even for a player whose level is too low.
        if (RefuseDebugTime("GrandArena_DebugTime"))
            return;

        // Made outside the callback, so the window is given this one context however often the
        // callback runs.
        var context = new GrandArenaWindow.Context();
        CheckLevelAndStart(GameParamsStorage.Player.GrandArenaPlayerLevel,
            () => Push<GrandArenaWindow>(window => window.CurrentContext = context));
    }

    /// <summary>
    /// The page isn't pushed from here: the Look of the crusade's battle mode opens it, so a change
    /// of page belongs there.
    /// </summary>
    private static void OpenCrusade() => Report("crusade", GatelineReportingDailyEventTypes.CrusadeUI,
        () => BattleCore.GetMode(BattleType.Crusade).Look.OpenPage(Challenge.Mode.Null));

    /// <summary>A season's battles can't be fought at another time than the other players'.</summary>
    internal static bool RefuseDebugTime(string messageKey)
    {
        // Zero and negative shifts pass; from 1 on the answer is true. The notice is then already
        // queued, and the caller has only to stop.
        if (PlayerData.Current.DebugTimeShift < 1)
            return false;

        Notice.Queue(messageKey);
        return true;
    }

    private static void Report(string page, GatelineReportingDailyEventTypes dailyEvent, Action open)
    {
        // Sent before the page opens, so it counts even if opening fails. For the arena the name
        // becomes "page_arena_flag_1".
        GatelineReportingAnalyticsController.SendEvent($"page_{page}_flag_1", dailyEvent);
        open();
    }

    /// <summary>
    /// A slot that the panel doesn't have is passed over. Several levels go to the lock together,
    /// as for Trials.
    /// </summary>
    private void LockSlot(LobbySlotType slot, params int[] levels) => m_lobbyPanel.GetSlot(slot, out _)?.SetLock(levels);

    private void UpdateCrusadeSlot(PlayerParams levels)
    {
        // Changes the player's data, not just the picture, and must come before HasRace is read
        // below. Off a race day the high score is wiped. On a race day a negative number of tries
        // is replaced by FlappyLives: with 3 lives, -1 becomes 3 and the slot shows the race. A
        // count of 0 means they are used up; it stays, and the slot shows the ordinary crusade.
        if (!IsRaceDay)
            Me.FlappyHighScore = 0;
        else if (Me.FlappyTries < 0)
            Me.FlappyTries = GeneralData.Current.RemoteConfig.FlappyLives;

        (string title, int level) = HasRace
            ? ("LobbyWindow_FoolsCrusade_title", levels.FlappyPlayerLevel)
            : ("LobbyWindow_Crusade_title", levels.CrusadePlayerLevel);
        m_lobbyPanel.GetSlot(LobbySlotType.Crusade, out _)?.SetLock(title, level);
    }

    private static void Push<T>(Action<T>? onShow = null) where T : Window => WindowStack.Create().Push(onShow);
}
