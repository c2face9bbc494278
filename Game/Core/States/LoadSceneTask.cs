namespace Game.Core;

/// <summary>
/// Opens a scene's bundle, takes in announced content where that is safe, and opens the scene in place of the present one.
/// </summary>
/// <param name="dontReload">Does nothing when that scene is the active one.</param>
public sealed partial class LoadSceneTask(string sceneName, bool dontReload) : TaskBase
{
    private static BundleManager Bundles => BundleManager.Instance;

    private bool IsMissionScene => BundleManager.GetSceneBundleType(sceneName).ToString() is var bundle
        && (bundle.StartsWith("Scene_Campaign", StringComparison.Ordinal)
            || bundle.StartsWith("Scene_Encounters", StringComparison.Ordinal));

    protected override IEnumerator Routine()
    {
        if (dontReload && Scenes.active == sceneName)
            yield break;

        yield return GameContent.LoadSceneBundle(sceneName);
        if (Bundles.BundlesToUpdate is [BundleType.Config])
            yield return LookForNewVersion();
        else if (Bundles.BundlesToUpdate.Count > 0 && IsMissionScene)
            yield return Bundles.Reload();
        yield return Scenes.Open(sceneName);
    }

    private static IEnumerator LookForNewVersion()
    {
        int version = GameConfig.Current.bundleVersion;
        yield return Bundles.Reload();
        Bundles.NewBundlesAvailable |= GameConfig.Current.bundleVersion != version;
    }
}
