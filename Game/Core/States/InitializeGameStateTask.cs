/*
 * Brings the game into a state that ChangeGameStateTask has just made current, after the old one
 * was shut down. Routine loads the scene that GetSceneName picks, then either starts the battle or
 * lets SetUp refresh the player's record and open the windows, and at the end lets the modal
 * window manager go on. What to show comes from shared static state, such as
 * EpisodeMap.EpisodeToLoad, EpisodeMap.EncounterToLoad and BattleCore.Type, so callers have to set
 * it before they ask for the change.
 */
namespace Game.Core;

/// <summary>Enters a state: loads its scene, brings back the pages that were left there, and lets waiting pop-ups in.</summary>
public sealed class InitializeGameStateTask(GameState gameState) : TaskBase
{
    public const string SceneName_Empty = "empty";
    public const string SceneName_Battle_Campaign_01 = "battle_scene_episode_01-03";
    public const string SceneName_Battle_Campaign_02 = "battle_scene_02";
    public const string SceneName_Battle_Campaign_05 = "battle_scene_alien";
    public const string SceneName_Battle_Campaign_06_01 = "battle_scene_episode_06-01";
    public const string SceneName_Battle_Campaign_06_02 = "battle_scene_episode_06-02";
    public const string SceneName_Battle_Campaign_06_03 = "battle_scene_episode_06-03";
    public const string SceneName_Battle_Campaign_06_04 = "battle_scene_episode_06-04";
    public const string SceneName_Battle_Campaign_07_01 = "battle_scene_episode_07-01";
    public const string SceneName_Battle_Campaign_07_02 = "battle_scene_episode_07-02";
    public const string SceneName_Battle_Campaign_07_03 = "battle_scene_episode_07-03";
    public const string SceneName_Battle_Campaign_07_04 = "battle_scene_episode_07-04";
    public const string SceneName_Battle_Campaign_08_01 = "battle_scene_episode_08-01";
    public const string SceneName_Battle_Campaign_08_02 = "battle_scene_episode_08-02";
    public const string SceneName_Arena = "battle_scene_arena";
    public const string SceneName_BattleCrusade01 = "battle_scene_crusade01";
    public const string SceneName_Flappy = "april_fools";
    public const string SceneName_MaintenanceMinigame = "maintenance_minigame";
    /// <summary>
    /// This and the two below are aliases of campaign scenes: renaming the campaign constant's
    /// value moves these modes along with it.
    /// </summary>
    public const string SceneName_Titan = SceneName_Battle_Campaign_05;
    public const string SceneName_ClanBoss = SceneName_Battle_Campaign_02;
    public const string SceneName_ClanWar = SceneName_Battle_Campaign_02;
    public const string SceneName_Destroyer = "battle_scene_destroyer";
    public const string SceneName_AdventureScene_01 = "survival_scene_christmas_01";

    private static PlayerData Player => PlayerData.Current;

    /// <summary>The scene of the battle that has been entered.</summary>
    public static string GetBattleSceneName() => BattleCore.GetMode(BattleCore.Type).Look.SceneName;

    protected override IEnumerator Routine()
    {
        // Set before the load, so that a long load is covered too.
        if (gameState == GameState.Battle)
            Backend.window.keepsAwake = true;
        // Asked once per entry, because the call does more than name a scene: it sends the
        // crusade's request and fills in a missing episode. Null keeps the present scene. Hangar
        // and Factory share a scene, yet it is requested again between them, as dontReload is set
        // for the empty one alone.
        if (GetSceneName() is { } scene)
            yield return new LoadSceneTask(scene, dontReload: scene == SceneName_Empty).Run();

        if (gameState == GameState.Battle)
        {
            // The load is judged by its result: a scene that brought no BattleScene object counts
            // as failed, and the battle goes on in the first campaign scene.
            if (!BattleScene.Instance)
            {
                KzLog.Error($"There is no battle scene \"{GetBattleSceneName()}\": the first one takes its place");
                yield return new LoadSceneTask(SceneName_Battle_Campaign_01, dontReload: false).Run();
            }

            // A battle begins with a new window stack, so no page of the state before comes back
            // in it.
            WindowStack.Create();
            BattleCore.Start();
            yield return Wait.Seconds(0.1f);
        }
        else if (PlayerData.WorkingCopy != null)
        {
            // Needs the working copy, since SetUp writes to the player's record before it opens a
            // window. Without one, the state has its scene but no pages.
            SetUp();
        }

        // Comes after the windows, so that pop-ups find the pages of the state in place. It runs
        // for battles too, and when SetUp was skipped.
        ModalWindowManager.Instance.ProcessPendingTasks(gameState);
    }

    private static EpisodeData GetFirstEpisode() => EpisodeStorage.Instance.OrderedItems[0]!;

    /// <summary>The opponent is looked for while the scene loads.</summary>
    private static string GetCrusadeScene()
    {
        CrusadeBase? crusade = Player.CrusadeService.GetCurrentInstance();
        crusade?.Request();
        // With no current crusade there is nothing to request, and the map opens on the empty
        // scene.
        return crusade?.CrusadeSceneName ?? SceneName_Empty;
    }

    /// <summary>The pages that were open when the state was left, or else its first one.</summary>
    private static void OpenPages<T>(GameState state) where T : Window
    {
        // The first page is added only to an empty stack. A stack that came back with pages stays
        // as it is, even if T is not among them.
        if (WindowStack.LoadWindowStack(state) is { Empty: true } stack)
            stack.Push<T>();
    }

    /// <summary>Null where there is none to load.</summary>
    private string? GetSceneName() => gameState switch
    {
        GameState.Lobby => SceneName_Empty,
        GameState.Campaign_EpisodeMap => (EpisodeMap.EpisodeToLoad ??= GetFirstEpisode()).MapScene,
        GameState.CrusadeMap => GetCrusadeScene(),
        GameState.Hangar or GameState.Factory => HangarCore.s_sceneName,
        GameState.Containers or GameState.EventContainers or GameState.SkinContainers or GameState.PremiumContainers =>
            ContainersSceneCore.s_sceneWithAllChests,
        GameState.Destroyer => DestroyerSceneController.s_destroyerSceneName,
        GameState.Encounter_Map => EpisodeMap.EncounterToLoad,
        GameState.Battle => GetBattleSceneName(),
        GameState.Flappy => SceneName_Flappy,
        GameState.MaintenanceMinigame => SceneName_MaintenanceMinigame,
        GameState.SpaceAdventure01 => SceneName_AdventureScene_01,
        _ => null,
    };

    /// <summary>
    /// The order matters: location first, then the restart checks, then the windows, which so show
    /// a record that is up to date. A state without a case below opens nothing.
    /// </summary>
    private void SetUp()
    {
        // First, since a page that was left open is filled as soon as the stack is back, and some show what belongs to the place.
        if (gameState is GameState.Lobby or GameState.Campaign_EpisodeMap or GameState.Encounter_Map)
            Player.CurrentLocation = gameState;

        // CrusadeMap is not in this list; its crusade was already fetched by GetCrusadeScene,
        // before the scene was loaded.
        if (gameState is GameState.Lobby or GameState.Hangar or GameState.Factory
            or GameState.Campaign_EpisodeMap or GameState.Encounter_Map)
        {
            Player.CrusadeService.CheckAndRestart();
        }

        // Unlike the crusade check, this is done on entering any state but a battle.
        Player.Destroyer.CheckAndRestart();

        switch (gameState)
        {
            case GameState.Lobby:
                EnterLobby();
                break;
            case GameState.Campaign_EpisodeMap:
                EnterEpisodeMap();
                break;
            case GameState.Encounter_Map:
                // The cases with OpenPages bring back what was open when the player left; those
                // with WindowStack.Create start from a single page each time.
                OpenPages<CampaignPanel>(gameState);
                ModalWindowManager.Instance.ProcessMailPopups();
                UICore.Instance.ShowWindow<StatusPanel>();
                Player.Subscriptions.UpdateStates();
                break;
            case GameState.Hangar:
                OpenPages<FleetWindow>(gameState);
                UICore.Instance.ShowWindow<StatusPanel>();
                break;
            case GameState.Factory:
                OpenPages<ShipsFactoryWindow>(gameState);
                UICore.Instance.ShowWindow<StatusPanel>();
                break;
            case GameState.CrusadeMap:
                OpenPages<SelectCrusadeWindow>(gameState);
                UICore.Instance.ShowWindow<StatusPanel>();
                break;
            case GameState.Destroyer:
                OpenPages<DestroyerWindow>(gameState);
                UICore.Instance.ShowWindow<StatusPanel>();
                break;
            // The four kinds of containers share one scene and one window, so the window has to
            // tell them apart by other means than its type.
            case GameState.Containers or GameState.EventContainers or GameState.SkinContainers or GameState.PremiumContainers:
                WindowStack.Create().Push<ContainersWindow>();
                UICore.Instance.ShowWindow<StatusPanel>();
                break;
            case GameState.Flappy:
                WindowStack.Create().Push<FlappyPanel>();
                UICore.Instance.ShowWindow<StatusPanel>();
                break;
            case GameState.MaintenanceMinigame:
                // The one case that touches no window stack and shows no status panel.
                UICore.Instance.ShowWindow<SideScrollerWindow>();
                break;
            case GameState.SpaceAdventure01:
                WindowStack.Create().Push<RacingGamePanel>();
                UICore.Instance.ShowWindow<StatusPanel>();
                break;
        }
    }

    private void EnterLobby()
    {
        Player.NewModeUnlocked = false;
        // Tests for the lobby window itself and not for an empty stack, as OpenPages does: a stack
        // that came back with other pages only still gets the lobby, pushed last.
        if (WindowStack.LoadWindowStack(gameState) is var stack && !stack.Contains(typeof(LobbyWindow)))
            stack.Push<LobbyWindow>();
        UICore.Instance.ShowWindow<LobbyBackgroundWindow>();
        UICore.Instance.ShowWindow<StatusPanel>();
        ModalWindowManager.Instance.ProcessMailPopups();
        // The lobby refreshes the most: the episode map leaves out the daily reward grid, and the
        // encounter map updates subscriptions alone.
        Player.DailyRewardGridState.UpdateState();
        Player.Quests.UpdateQuests();
        Player.Subscriptions.UpdateStates();
    }

    /// <summary>
    /// GetSceneName has already put the first episode into EpisodeToLoad if none was chosen, so the
    /// location saved here matches the map that was loaded.
    /// </summary>
    private void EnterEpisodeMap()
    {
        // First, since the panel names the episode by it.
        if (EpisodeMap.EpisodeToLoad is { } episode)
            Player.CurrentLocationParam = episode.GetNumber();
        OpenPages<CampaignPanel>(gameState);
        ModalWindowManager.Instance.ProcessMailPopups();
        UICore.Instance.ShowWindow<StatusPanel>();
        Player.Quests.UpdateQuests();
        Player.Subscriptions.UpdateStates();
        // Comes last, so that the tutorial finds the pages and the status panel open and the
        // quests updated.
        Player.Tutorial.OnCampaignLoaded();
    }
}
