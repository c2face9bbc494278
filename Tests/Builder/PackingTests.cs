/*
 * Checks how sources become bundles: the rights of the written file, the bundle and path each
 * source is given, the padding of lengths, and the cache of generated files. The tests are
 * independent of each other and write only below the folders of App. The table of paths is a
 * contract with the game, which asks for assets by these very names.
 */
using Builder;

namespace Tests;

public sealed class PackingTests : EngineTest
{
    private const string B = DataLoader.ResourcesPath;

    [Test, Platform(Exclude = "Win"), System.Runtime.Versioning.UnsupportedOSPlatform("windows")]
    public void WhoeverMayReadNewFilesMayReadABundle()
    {
        string bundle = Path.Combine(App.savePath, "a.bundle"), plain = Path.Combine(App.savePath, "plain");
        Packer.WriteBundle(bundle, new byte[9]);
        File.WriteAllText(plain, "");
        // The mode is compared with that of a file written the ordinary way, not with a fixed one,
        // because the umask of the machine decides what new files allow.
        Assert.That(File.GetUnixFileMode(bundle), Is.EqualTo(File.GetUnixFileMode(plain)));
    }

    /// <summary>
    /// Folder and root element both count: under ships an object becomes a prefab and an anim an
    /// animation, while under scenes an object becomes a scene too. Some folders are dropped on the
    /// way, as battle and ormund are, and others are kept, as campaign/ship is.
    /// </summary>
    [TestCase("ui/windows/battle/HudWindow.xml", "<object/>", "ui", B + "UI/Windows/HudWindow.prefab")]
    [TestCase("ui/textures/ships/a.png", "", "ui_textures", B + "UI/Textures/ships/a.png")]
    [TestCase("ui/textures/offers/x/a.png", "", "ui_offers", B + "UI/Textures/offers/x/a.png")]
    [TestCase("ui/textures/offers/x/remote/a.png", "", "ui_remote_offers", B + "UI/Textures/offers/x/remote/a.png")]
    [TestCase("ships/ormund/windlass.xml", "<object/>", "ships", B + "prefabs/ships/windlass.prefab")]
    [TestCase("ships/animations/idle.xml", "<anim/>", "ship_animations", B + "prefabs/ships/animations/idle.anim")]
    [TestCase("effects/guns/bolt.xml", "<object/>", "ability_effects", "assets/effects_library/abilities/bolt.prefab")]
    [TestCase("sounds/click.xml", "<object/>", "sounds", B + "sounds/prefabs/click.prefab")]
    [TestCase("campaign/ship/dreadnought_ship.xml", "<object/>", "campaign_prefabs", B + "prefabs/campaign/ship/dreadnought_ship.prefab")]
    [TestCase("scenes/chests.xml", "<object/>", "chests", "assets/scenes/Chest_scenes/chests.zedivo")]
    [TestCase("scenes/hangar/floor.png", "", "hangar", "assets/scenes/hangar/floor.png")]
    [TestCase("scenes/encounters/wreck.xml", "<scene/>", "encounters", "assets/scenes/encounters/wreck.zedivo")]
    [TestCase("scenes/empty.xml", "<scene/>", "builtin", "scenes/empty.zedivo")]
    [TestCase("builtin/prefabs/Pointer.xml", "<object/>", "builtin", "prefabs/Pointer.prefab")]
    public void ASourceGoesWhereTheGameAsksForIt(string source, string text, string bundle, string path)
    {
        // Single also demands that one source yields exactly one entry.
        PackedEntry entry = Packer.Collect(new ContentBuild(), [SourceFile.FromText(source, text)]).Single();
        Assert.That(Path.GetFileNameWithoutExtension(entry.Bundle), Is.EqualTo(bundle));
        Assert.That(entry.Path, Is.EqualTo(path).IgnoreCase);
    }

    /// <summary>
    /// A length is never cut: 44 grows to 513, exactly 512 KiB grows by one byte, and one byte over
    /// 1 MiB stays.
    /// </summary>
    [TestCase(44, ExpectedResult = 513)]
    [TestCase(524_288, ExpectedResult = 524_289)]
    [TestCase(1_048_577, ExpectedResult = 1_048_577)]
    public int PadsWhatCouldNotBeDownloaded(int length) => Packer.PaddedLength(length);

    [Test]
    public void TheCacheIsKeyedByRecipeAndCodeAndDistrustsCodeThatWasNotCompiled()
    {
        string code = Path.Combine(App.savePath, "Generator.cs");
        int made = 0;
        // The number tells which run of the generator made the answer. Going back to v1 with
        // recipe a finds 1 again, so older results are kept. The 4 made by uncompiled code is not
        // reused, and the next call makes 5.
        Assert.That(
            new[] { Ask("v1", "a"), Ask("v1", "a"), Ask("v1", "b"), Ask("v2", "a"), Ask("v1", "a"),
                Ask("v3", "a", compiled: false), Ask("v3", "a") },
            Is.EqualTo(new[] { 1, 1, 2, 3, 1, 4, 5 }));

        int Ask(string text, string recipe, bool compiled = true)
        {
            File.WriteAllText(code, text);
            // Each call opens a new cache, so a hit must come from the disk. The date is when the
            // code was compiled: MinValue lies before the file was written, which means the
            // running code may not match it.
            var cache = new GeneratorCache(App.cachePath, [new FileInfo(code)], compiled ? DateTime.MaxValue : DateTime.MinValue);
            // The counter rises only if the cache calls the generator, and the file without bytes
            // must survive storage as well.
            return cache.GetFiles(recipe, () => new Dictionary<string, byte[]> { ["empty"] = [], ["count"] = [(byte)++made] })["count"][0];
        }
    }
}
