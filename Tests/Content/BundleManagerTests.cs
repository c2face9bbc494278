/*
 * Exercises the shared BundleManager and the DataLoader above it: how scene names and bundle types
 * are looked up, how loads that overlap are handled, and what happens after a bundle is unloaded.
 * Loads report through callbacks, so the tests collect the results in lists and run frames until
 * enough have come. Since the manager outlives a test, a test that needs a fresh load first
 * unloads the bundle itself.
 */
namespace Tests;

public sealed class BundleManagerTests : EngineTest
{
    private static BundleManager Bundles => BundleManager.Instance;

    /// <summary>
    /// A full path in capitals and a bare scene name are both understood.
    /// </summary>
    [TestCase("ASSETS/SCENES/BATTLE/BATTLE_SCENE_ARENA.ZEDIVO", ExpectedResult = BundleType.Scene_Battle_01)]
    [TestCase("survival_scene_christmas_01", ExpectedResult = BundleType.Scene_Adventure_01)]
    [TestCase("empty", ExpectedResult = BundleManager.InvalidType)]
    public BundleType FindsAScenesBundle(string scene) => BundleManager.GetSceneBundleType(scene);

    [TestCase(BundleType.Scene_Battle_05, ExpectedResult = BundleDownloader.PackType.Battle_Crusade)]
    [TestCase(BundleType.Ships, ExpectedResult = BundleDownloader.PackType.Other)]
    [TestCase(BundleType.Scene_EventChests, ExpectedResult = BundleDownloader.PackType.Other)]
    public BundleDownloader.PackType FindsABundlesPack(BundleType type) => BundleDownloader.Instance.GetPackType(type);

    [Test]
    public void TwoLoadsOfOneBundleShareOneCopy()
    {
        // If the bundle were still open from an earlier test, the two loads below would not
        // overlap.
        Bundles.Unload(BundleType.Scene_Flappy, true);
        List<BundleManager.State> results = [];
        Bundles.Load(BundleType.Scene_Flappy, results.Add);
        Bundles.Load(BundleType.Scene_Flappy, results.Add);
        Until(() => results.Count == 2);

        Assert.That(results, Is.All.EqualTo(BundleManager.State.Success));
        Assert.That(Assets.bundles.Count(bundle => bundle.name == "april_fools.zedivo3d"), Is.EqualTo(1));
        Assert.That(Scenes.Exists("april_fools"));

        // A load that fails still calls back, so a caller that waits for its callback is not left
        // hanging.
        Bundles.Load(BundleType.Scene_EventChests, results.Add);
        Until(() => results.Count == 3);
        Assert.That(results[2], Is.EqualTo(BundleManager.State.Fail));
    }

    [Test]
    public void APathThatIsLoadingRefusesASecondRequestButNotOneFromItsCallback()
    {
        Bundles.Open(BundleType.Config);
        List<EngineObject?> loaded = [];
        // The callback asks for the same path again and records null if that is refused, which the
        // type check below would catch. Two entries therefore mean that both the outer and the
        // nested request delivered an asset.
        Assert.That(Ask(GameConfig.DefaultPath, asset => loaded.Add(Ask(GameConfig.DefaultPath, loaded.Add) ? asset : null)));
        // The path is still loading, and differing only in case does not make it another path.
        Assert.That(Ask(GameConfig.DefaultPath.ToUpperInvariant(), loaded.Add), Is.False);
        Until(() => loaded.Count == 2);
        // Leaves time for a third callback, which the refused request must not cause.
        Frames(3);
        Assert.That(loaded, Has.Count.EqualTo(2).And.All.InstanceOf<TextAsset>());

        static bool Ask(string path, Action<EngineObject?> done) => DataLoader.LoadAsync(path, BundleType.Config, typeof(TextAsset), done);
    }

    [Test]
    public void AnActionQueuedByAnActionWaitsForTheNextFrame()
    {
        int ran = 0;
        // The first frame runs the outer action, which only queues the inner one, so `ran` is
        // still 0; the later frames run the inner one exactly once.
        Bundles.AddLateUpdateCallback(() => Bundles.AddLateUpdateCallback(() => ran++));
        Frames();
        Assert.That(ran, Is.Zero);
        Frames(3);
        Assert.That(ran, Is.EqualTo(1));
    }

    [Test]
    public void ATableThatWentWithItsBundleLoadsAgain()
    {
        GameContent.Load();
        HeroStorage before = HeroStorage.Instance;
        // Destroys the loaded table together with its bundle, so Instance must not hand out the
        // old object once the bundle is open again.
        Bundles.Unload(BundleType.GameData, unloadAllLoadedObjects: true);
        Bundles.Open(BundleType.GameData);
        Assert.That(HeroStorage.Instance, Is.Not.Null.And.Not.SameAs(before));
    }
}
