/*
 * Carries a mission into the battle state: with a window or the play switch it ends after that
 * change, otherwise automatic play is set beforehand and the staged battle is told.
 */
namespace Game.Modes;

// A mission as it is seen.
public static partial class MissionCommands
{
    private static IEnumerator Show(MissionData mission, MissionDifficulty difficulty)
    {
        Reach(mission, difficulty);
        Enter(mission, difficulty);
        if (!App.headless || Switches.Has("play"))
        {
            yield return GameStateTransitionTask.Start(GameState.Battle);
            yield break;
        }

        LocalSettings.Instance.GetSettings(BattleType.Campaign_Mission).AutoBattle = true;
        using var story = new StagedStory();
        GameStateTransitionTask.Start(GameState.Battle);
        yield return SceneCommands.Tell(story);
    }
}
