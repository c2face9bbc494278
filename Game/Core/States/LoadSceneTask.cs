// Shell: applying bundle updates before the load is still to come.
namespace Game.Core;

/// <summary>Opens a scene's bundle, then the scene in place of the present one.</summary>
/// <param name="dontReload">Does nothing when that scene is the active one.</param>
public sealed class LoadSceneTask(string sceneName, bool dontReload) : TaskBase
{
    protected override IEnumerator Routine()
    {
        if (dontReload && Scenes.active == sceneName)
            yield break;
        yield return GameContent.LoadSceneBundle(sceneName);
        yield return Scenes.Open(sceneName);
    }

    /// <summary>The engine's own switch knows only the bundles that are open.</summary>
    [DevSwitch("scene")]
    private static IEnumerator ShowAlone(string[] names)
    {
        string name = names.FirstOrDefault() ?? "";
        yield return GameContent.LoadSceneBundle(name);
        if (!Scenes.OpenNow(name))
            App.Quit(1);
    }
}
