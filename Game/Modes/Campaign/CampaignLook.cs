/*
 * Chooses scene, music and the pages after a campaign battle. Scene and music are read from
 * Campaign.ActiveMission at the moment of asking, so they fit the mission only between
 * SetMissionParameters and CancelMission; outside that span the base scene and the ordinary battle
 * track apply.
 */
namespace Game.Modes;

/// <summary>How the campaign's missions look and sound.</summary>
public sealed class CampaignLook : BattleLook
{
    public override string SceneName => Campaign.ActiveMission is { } mission ? GetSceneName(mission) : base.SceneName;

    public override MusicType Music =>
        Campaign.ActiveMission is { IsBossMission: true } && MusicManager.HasTrack(MusicType.Battle_Boss)
            ? MusicType.Battle_Boss : MusicType.Battle_01;

    /// <summary>
    /// Leads to the current episode's map whatever the kind.
    /// </summary>
    public override void OpenPage(Challenge.Mode kind) =>
        GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.LastUnlockedMission);

    public override ResultWindow AfterVictory(BattleResult result) =>
        ResultWindow.Of<CampaignVictoryDebriefingWindow>(BattleCore.OnCampaignShowVictoryDebriefing);

    /// <summary>A mission may name its scene; the others are fought in that of their episode.</summary>
    private static string GetSceneName(MissionData mission)
    {
        // An unknown scene id or an empty name falls through to the episode's scene.
        if (BattleSceneData.Get(mission.BattleSceneId) is { } scene
            && BattleSceneStorage.Const.GetBattleSceneName(scene.Type) is not "" and var name)
            return name;

        // Episodes 2 and 4, those above 8 and a mission without an episode share the last arm, so
        // a new episode works before it has a scene of its own.
        return mission.Episode?.GetNumber() switch
        {
            1 or 3 => InitializeGameStateTask.SceneName_Battle_Campaign_01,
            5 => InitializeGameStateTask.SceneName_Battle_Campaign_05,
            6 => InitializeGameStateTask.SceneName_Battle_Campaign_06_01,
            7 => InitializeGameStateTask.SceneName_Battle_Campaign_07_01,
            8 => InitializeGameStateTask.SceneName_Battle_Campaign_08_01,
            _ => InitializeGameStateTask.SceneName_Battle_Campaign_02,
        };
    }
}
