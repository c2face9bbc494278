// Shell: the states other than the start page and the battle are still to come.
namespace Game.Core;

/// <summary>Enters a state: loads its scene and sets up its windows.</summary>
public sealed class InitializeGameStateTask(GameState gameState) : TaskBase
{
    public const string SceneName_Empty = "empty";
    public const string SceneName_Battle_Campaign_01 = "battle_scene_episode_01-03";
    public const string SceneName_Battle_Campaign_02 = "battle_scene_02";
    public const string SceneName_Battle_Campaign_05 = "battle_scene_alien";
    public const string SceneName_Battle_Campaign_06_01 = "battle_scene_episode_06-01";
    public const string SceneName_Battle_Campaign_07_01 = "battle_scene_episode_07-01";
    public const string SceneName_Battle_Campaign_08_01 = "battle_scene_episode_08-01";
    public const string SceneName_Arena = "battle_scene_arena";
    public const string SceneName_BattleCrusade01 = "battle_scene_crusade01";
    public const string SceneName_Titan = SceneName_Battle_Campaign_05;
    public const string SceneName_ClanBoss = SceneName_Battle_Campaign_02;
    public const string SceneName_ClanWar = SceneName_Battle_Campaign_02;
    public const string SceneName_Destroyer = "battle_scene_destroyer";

    /// <summary>The scene of the battle that has been entered.</summary>
    public static string GetBattleSceneName() => BattleCore.Type switch
    {
        BattleType.Campaign_Mission when Campaign.ActiveMission is { } mission => GetSceneName(mission),
        BattleType.Crusade => SceneName_BattleCrusade01,
        BattleType.Arena or BattleType.GrandArena => SceneName_Arena,
        BattleType.Titan => SceneName_Titan,
        BattleType.ClanBoss => SceneName_ClanBoss,
        BattleType.ClanWar => SceneName_ClanWar,
        BattleType.Destroyer => SceneName_Destroyer,
        _ => SceneName_Battle_Campaign_01,
    };

    protected override IEnumerator Routine()
    {
        switch (gameState)
        {
            case GameState.Campaign_EpisodeMap:
                yield return new LoadSceneTask((EpisodeMap.EpisodeToLoad ??= GetFirstEpisode()).MapScene, dontReload: false).Run();
                if (WindowStack.LoadWindowStack(gameState) is { Empty: true } map)
                    map.Push<CampaignPanel>();
                ModalWindowManager.Instance.ProcessMailPopups();
                (PlayerData.Current.CurrentLocation, PlayerData.Current.CurrentLocationParam) = (gameState, EpisodeMap.EpisodeToLoad.GetNumber());
                break;
            case GameState.Lobby:
                yield return new LoadSceneTask(SceneName_Empty, dontReload: true).Run();
                if (WindowStack.LoadWindowStack(gameState) is var stack && !stack.Contains(typeof(LobbyWindow)))
                    stack.Push<LobbyWindow>();
                ModalWindowManager.Instance.ProcessMailPopups();
                break;
            case GameState.Battle:
                yield return new LoadSceneTask(GetBattleSceneName(), dontReload: false).Run();
                if (!BattleScene.Instance)
                    yield return new LoadSceneTask(SceneName_Battle_Campaign_01, dontReload: false).Run();
                WindowStack.Create();
                BattleCore.Start();
                yield return Wait.Seconds(0.1f);
                break;
        }

        ModalWindowManager.Instance.ProcessPendingTasks(gameState);
    }

    private static EpisodeData GetFirstEpisode() => EpisodeStorage.Instance.OrderedItems[0]!;

    private static string GetSceneName(MissionData mission)
    {
        if (BattleSceneData.Get(mission.BattleSceneId) is { } scene && BattleSceneStorage.Const.GetBattleSceneName(scene.Type) is not "" and var name)
            return name;

        return mission.Episode?.GetNumber() switch
        {
            1 or 3 => SceneName_Battle_Campaign_01,
            5 => SceneName_Battle_Campaign_05,
            6 => SceneName_Battle_Campaign_06_01,
            7 => SceneName_Battle_Campaign_07_01,
            8 => SceneName_Battle_Campaign_08_01,
            _ => SceneName_Battle_Campaign_02,
        };
    }
}
