namespace Game.Core;

public sealed partial class LoadSceneTask
{
    /// <summary><c>--scene NAME [FLEET FLEET]</c>. The engine's own switch knows only the bundles that are open.</summary>
    [DevSwitch("scene")]
    private static IEnumerator ShowAlone(string[] names)
    {
        string name = names.FirstOrDefault() ?? "";
        yield return GameContent.LoadSceneBundle(name);
        if (!Scenes.OpenNow(name))
            App.Quit(1);

        // A battle's scene has no camera of its own, and is judged with ships in it.
        if (BattleScene.Instance)
            FiringRange.Open(BattleSetup.Parse(names[1..]));
    }
}
