/*
 * Damages copies of the bundles in a scratch folder and checks that the player is told which file
 * is at fault. Each test is repeated for every kind of Damage. Ordinary bundles are reported in
 * the download window and must load after the file is mended and the button clicked; the built-in
 * bundle is checked by BuiltInBundle before there is a window, so its message is captured as text.
 */
namespace Tests;

public sealed class DamagedBundleTests : EngineTest
{
    /// <summary>
    /// Read when the fixture is created, before UseOtherFolder redirects App.bundlePath; Copy takes
    /// the intact files from here.
    /// </summary>
    private readonly string m_built = App.bundlePath;

    [SetUp]
    public void UseOtherFolder()
    {
        Assert.That(Assets.builtIn, Is.Not.Null, "what tells of damage lies in it");
        App.bundlePath = SafeFile.Folder(Path.Combine(App.savePath, "bundles"));
    }

    [TearDown]
    public void UseBuiltFolder() => App.bundlePath = m_built;

    [Test]
    public void EachIsNamedToThePlayerAndOpensOnceItIsMended([Values] Damage damage)
    {
        foreach (BundleManager.BundleData bundle in BundleManager.Bundles)
        {
            // An earlier test may have left it open.
            BundleManager.Instance.Unload(bundle.Type, unloadAllLoadedObjects: false);
            // One bundle at a time goes through the whole cycle: copy, damage, failed load, mend,
            // click, finished load, delete.
            Copy(bundle.Name);
            damage.Inflict(Path.Combine(App.bundlePath, bundle.Name));
            Routine loading = BundleManager.Instance.StartRoutine(GameContent.LoadBundle(bundle.Type));
            Until(() => ContentDownloadingWindow.Shown is { DialogWindowActive: true }, what: bundle.Name);
            Assert.That(ContentDownloadingWindow.Instance.obj.transform.Find(
                "column/m_messageBoxPanel/m_messageBoxText")!.Get<Label>()!.text,
                Does.Contain(bundle.Name));
            Assert.That(App.exitCode, Is.EqualTo(1), "without a window nobody would press the button");

            // The file has to be mended before the click, because the click makes the waiting
            // routine try again at once.
            Copy(bundle.Name);
            Dev.Play($"click {nameof(ContentDownloadingWindow)}.m_messageBoxButton");
            Until(() => loading.done, what: bundle.Name);
            BundleManager.Instance.Unload(bundle.Type, unloadAllLoadedObjects: true);
            File.Delete(Path.Combine(App.bundlePath, bundle.Name));
        }
    }

    /// <summary>No window can tell of this one's damage.</summary>
    [Test]
    public void WithoutTheBuiltInOneTheGameDoesNotStart([Values] Damage damage)
    {
        // The intact file is accepted first, which shows that the later refusal comes from the
        // damage.
        Copy(Assets.BUILT_IN_FILE);
        BuiltInBundle.ReadAhead();
        Assert.That(BuiltInBundle.Require());

        damage.Inflict(Path.Combine(App.bundlePath, Assets.BUILT_IN_FILE));
        // Repeated so that Require judges the damaged file and not what was read ahead before.
        BuiltInBundle.ReadAhead();
        (int code, string told) = SerializerFixture.Capture(() => BuiltInBundle.Require() ? 0 : 1);
        Assert.That(code, Is.EqualTo(1));
        Assert.That(told, Does.Contain(Assets.BUILT_IN_FILE));
    }

    private void Copy(string name)
    {
        // The side file goes along with its bundle, and overwriting lets the same call mend a
        // damaged copy.
        foreach (string ending in (string[])["", SideFile.EXTENSION])
            File.Copy(Path.Combine(m_built, name + ending), Path.Combine(App.bundlePath, name + ending), overwrite: true);
    }
}
