/*
 * Exports the heroes' names and icons for a tool and reads the result back. The test adds a hero
 * whose icon path climbs out of the target folder, packs a texture for every hero into a bundle,
 * and checks which pictures were written.
 */
namespace Tests;

[Category("Content")]
public sealed class ToolNamesTests : EngineTest
{
    [Test]
    public void ExportsRussianNamesAndOnlyIconsThatStayBelowTheRoot()
    {
        GameContent.Load();
        TestData.Install();
        TestData.Add(HeroStorage.Instance, TestData.Hero(new { m_id = 11001, m_icon = "../../../../../escape" }));
        // Sets only the Russian text; the language in force stays English, and the export has to
        // leave it so.
        TextStorage.Heroes.TrySetValue(Language.Russian, $"hero_{TestData.WINDLASS}_name_0", "Брашпиль");

        var textures = new BundleWriter();
        // The climbing icon gets a texture too, so its absence later can't come from a missing
        // picture.
        foreach (HeroData hero in HeroStorage.Instance.Items)
            textures.Add($"{ToolNamesStorage.TEXTURES_SRC}{hero.Icon}.png", AssetKind.Texture, [1]);
        string bundle = Path.Combine(App.cachePath, "textures"), root = Path.Combine(App.savePath, "root");
        File.WriteAllBytes(bundle, textures.ToArray());
        BundleManager.Instance.Unload(BundleType.UI_Textures, true);
        BundleManager.Instance.Open(BundleType.UI_Textures, bundle);

        Assert.That(ToolNamesStorage.SaveNamesAndIconForTool(root));
        BundleManager.Instance.Unload(BundleType.UI_Textures, true);
        ToolNamesStorage.Load(File.ReadAllBytes($"{root}/Deploy/Server/data/tool_names.bin"));
        Assert.That((ToolNamesStorage.Instance.heroesDictionary[TestData.WINDLASS], TextStorage.Language),
            Is.EqualTo(("Брашпиль", Language.English)));
        // Searches the whole save folder, of which root is only a part.
        Assert.That(Directory.GetFiles(App.savePath, "*.png", SearchOption.AllDirectories).Select(Path.GetFileName),
            Has.Member("windlass.png").And.No.Member("escape.png"));
        // Drops the Russian name set above.
        TextStorage.RefreshData();
    }
}
