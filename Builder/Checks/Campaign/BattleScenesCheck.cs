/*
 * Gathers the names of the packed scenes in the battle folder, then looks for each setting's scene
 * name among them.
 */
namespace Builder;

/// <summary>Each setting's battle scene exists; the game would quietly fight in the first one instead.</summary>
public sealed class BattleScenesCheck : IContentCheck
{
    private const string SETTINGS = "data/battle_scene_data", SCENES = "/scenes/battle/";

    public void Run(ContentBuild build)
    {
        // Without the settings there is nothing to compare.
        if (!DesignData.TypesByPath.ContainsKey(SETTINGS) || BattleSceneStorage.Instance.Count == 0)
            return;

        // Letter case is ignored for the folder but not for the scene's name, which the set
        // compares exactly.
        HashSet<string> scenes =
        [
            .. build.Entries.Select(entry => entry.Path).Where(path => path.Contains(SCENES, StringComparison.OrdinalIgnoreCase))
                .Select(path => Path.GetFileNameWithoutExtension(path)),
        ];
        foreach (BattleSceneData setting in BattleSceneStorage.Instance.Items)
        {
            string scene = BattleSceneStorage.Const.GetBattleSceneName(setting.Type);
            if (!scenes.Contains(scene))
                build.Error(setting, $"there is no battle scene \"{scene}\" for {setting.Type}");
        }
    }
}
