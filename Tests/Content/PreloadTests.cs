/*
 * Checks the preloading of unit templates and ability effects, the search for materials, and the
 * drawing that brings assets to the graphics card ahead of use. The loading tests build small
 * bundles with Pack and open them in place of the game's own, then run frames until the callback
 * comes. The other tests work on templates made from XML. They share a concern: duplicates, gaps
 * and templates that refer to each other must neither stall the work nor repeat it.
 */
namespace Tests;

public sealed class PreloadTests : EngineTest
{
    [TearDown]
    public void CloseOwnBundles()
    {
        // These bundles came from Pack, and a later test must not find them open.
        BundleManager.Instance.Unload(BundleType.Ships, true);
        BundleManager.Instance.Unload(BundleType.AbilityEffects, true);
    }

    [Test]
    public void ShipsThatShareATemplateOrHaveNoneDontHoldUpTheRest([Values] bool oneByOne)
    {
        TestData.Install();
        TestData.Add(HeroStorage.Instance, TestData.Hero(new { m_id = 11001 }), TestData.Hero(new { m_id = 11002, m_prefab = "last" }));
        Pack(BundleType.Ships, DataLoader.ShipsPath, "windlass", "last");
        // Holds a template used twice, a null unit, hero 11001 without a prefab and 11002 with its
        // own, so that a gap stands before work that remains.
        Unit?[] units = [UnitOf(TestData.WINDLASS), null, UnitOf(TestData.WINDLASS), UnitOf(11001), UnitOf(11002)];

        int completed = 0;
        Action<IEnumerable<Unit?>, Action> preload = oneByOne ? DataLoader.PreloadUnitsAsyncSeq : DataLoader.PreloadUnitsAsync;
        preload([], () => completed++);
        preload(units, () => completed += 10);
        // The empty list calls back at once and adds 1, while the units add 10 only after frames
        // have run. The final 11 proves one call each; a repeated callback would give 12 or 21.
        Assert.That(completed, Is.EqualTo(1));
        Until(() => completed > 1);

        List<SceneObject> loaded = [];
        Assets.All(loaded);
        Assert.That(loaded.Select(template => template.name), Is.SupersetOf(new[] { "windlass", "last" }));
        Frames(3);
        Assert.That(completed, Is.EqualTo(11));
    }

    [Test]
    public void AnAbilitysEffectsComeBackWithAGapForTheMissingOne()
    {
        Pack(BundleType.AbilityEffects, DataLoader.AbilityEffectsPath, "shot", "hit");
        // "shot" is named twice, by the sequence and by an action, but comes back once. The empty
        // and the missing name leave a single null between them.
        object[] actions = [new { m_effect = "hit" }, new { m_effect = "" }, new { m_effect = "missing" }, new { m_effect = "shot" }];
        AbilityData ability = Records.Make<AbilityData>(
            new { m_actionSequences = new[] { new { m_effect = "shot", m_actions = actions } } });

        List<EngineObject?>? loaded = null;
        DataLoader.PreloadAbilityEffectAsync(ability, effects => loaded = effects);
        Until(() => loaded is not null);
        Assert.That(loaded!.Select(effect => effect?.name), Is.EquivalentTo(new[] { "shot", "hit", null }));
    }

    [Test]
    public void MaterialsAreFoundOnceAlsoInHiddenPartsAndInTemplatesThatNameEachOther()
    {
        SceneObject shot = Templates.FromXml("""<object><mesh mesh="quad" shader="Engine/Flat"/></object>""");
        SceneObject hit = Templates.FromXml("""<mesh mesh="quad" shader="Engine/Lit"/>""");
        shot.InChildren<MeshRenderer>(inactive: true)!.obj.SetActive(false);
        // The two templates name each other, so a search that did not remember what it had visited
        // would never end.
        Records.Fill(shot.Add<FxBullet>(), new { m_fxHitPrefab = hit });
        Records.Fill(hit.Add<FxBullet>(), new { m_fxHitPrefab = shot });
        var search = new MaterialSearch();

        search.Search(shot);
        search.Search(hit);

        Assert.That(search.Found.Select(material => material.shader.name), Is.EquivalentTo(new[] { "Engine/Flat", "Engine/Lit" }));
    }

    [Test]
    public void NestedListsAreDrawnOnceUntilTheMemoryIsCleared()
    {
        SceneObject inner = Templates.FromXml("<object/>"), outer = Templates.FromXml("<object/>");
        // The list contains the object it sits on, a cycle that the preloader must survive.
        Records.Fill(outer.Add<PreloadList>(), new { m_list = new EngineObject[] { new Texture(1, 1), inner, outer } });
        int drawn = 0;
        // Creates the preloader's object, so that its camera can be found on the next line; each
        // preRender of that camera counts as one drawing.
        _ = AssetGPUPreloader.Instance;
        SceneObject.Find(nameof(AssetGPUPreloader))!.Get<Camera>()!.preRender += _ => drawn++;

        AssetGPUPreloader.Preload(outer.Get<PreloadList>());
        // A tuple is evaluated from left to right, so `drawn` is read before the second Preload.
        // That this refused call drew nothing shows below, where the count is 3 and not 4.
        Assert.That((drawn, AssetGPUPreloader.Preload(inner)), Is.EqualTo((2, false)));
        AssetGPUPreloader.Clear();
        Assert.That((AssetGPUPreloader.Preload(inner), drawn), Is.EqualTo((true, 3)));
    }

    private static Unit UnitOf(int heroId) => new HeadlessUnit(HeroInstance.Create(heroId, 1)!);

    /// <summary>
    /// Writes a bundle with one bare object per name and opens it under the given type. The type is
    /// unloaded first, because a bundle that is already open would stand in the way of the new
    /// file.
    /// </summary>
    private static void Pack(BundleType type, string folder, params string[] names)
    {
        var report = new ContentReport();
        var writer = new BundleWriter();
        foreach (string name in names)
            writer.Add($"assets/{folder}/{name}.prefab", AssetKind.Template,
                new TemplateCompiler(report).Compile(new Tag("object", new Place(name)), name));

        string file = Path.Combine(App.cachePath, type.ToString());
        File.WriteAllBytes(file, writer.ToArray());
        BundleManager.Instance.Unload(type, true);
        BundleManager.Instance.Open(type, file);
    }
}
