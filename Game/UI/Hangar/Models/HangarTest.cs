namespace Game.UI;

/// <summary>Put into an empty scene, it opens the hangar and shows a ship there.</summary>
public sealed class HangarTest : Component
{
    private const int SHIP_ID = 11614;

    protected override void OnStart()
    {
        obj.keep = true;
        DelegateTask.Run(Open());
    }

    private static IEnumerator Open()
    {
        yield return new LoadSceneTask(HangarCore.s_sceneName, dontReload: false);
        yield return null;
        if (HeroInstance.Create(SHIP_ID, level: 1) is { } ship)
            HangarCore.Instance?.LoadModel(ship);
    }
}
