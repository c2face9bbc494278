/*
 * Checks bundles, the files that hold packed content: loading, replacing and decoding ahead,
 * damaged files, scenes and templates. A test packs its entries with a BundleWriter, and Open
 * writes the bytes to a file in the cache folder, opens it and remembers the bundle for
 * CloseBundles. The probe types at the end show what the reader fills in and in which order it
 * calls them. Faults are expected as logged errors that name the file, and not as exceptions.
 */
using System.Text;

namespace Tests;

public sealed class BundleTests : EngineTest
{
    private readonly List<Bundle> m_opened = [];

    /// <summary>
    /// Closes the bundles together with the objects loaded from them, so these don't reach the next
    /// test. A bundle that a test has closed itself is closed again here, so Close has to bear
    /// that.
    /// </summary>
    [TearDown]
    public void CloseBundles() => m_opened.ForEach(bundle => bundle.Close(withObjects: true));

    [Test]
    public void ADataFileLoadsOnceWithDefaultsSubclassesAndReferences()
    {
        // The 600 zero bytes after the end must not disturb the reading. The note is given by its
        // bare name and found in another folder, and the second row names a subclass by its $type.
        Bundle bundle = Open([.. Pack(
            ("Data/Probe.asset", AssetKind.Data, """
                {
                  "type": "ProbeTable", "m_note": "probe_note", "m_byId": {"7": 1.5},
                  "m_rows": [{"m_day": "Friday"}, {"$type": "WideRow", "m_size": [1, 2]}]
                }
                """),
            ("texts/probe_note.txt", AssetKind.Text, "hello")), .. new byte[600]])!;

        Loading<EngineObject> loading = bundle.LoadAsync("DATA/probe.ASSET", typeof(ProbeTable));
        Until(() => loading.done);

        var table = (ProbeTable)loading.result!;
        // A different spelling of the path, and loading at once instead of later, must still give
        // the same object.
        Assert.That(bundle.Load<ProbeTable>("data/probe.asset"), Is.SameAs(table));
        Assert.That((table.m_note!.text, table.m_rows[0].m_day, table.m_rows[1].m_day, table.m_byId[7]),
            Is.EqualTo(("hello", DayOfWeek.Friday, DayOfWeek.Monday, 1.5f)));
        // OnEnable saw two finished rows, so AfterRead runs on the rows before the table is
        // enabled.
        Assert.That((((WideRow)table.m_rows[1]).m_size, table.ReadRowsAtEnable), Is.EqualTo((new Vector2(1, 2), 2)));
    }

    [Test]
    public void ATableThatIsSavedAgainTakesTheOldOnesPlace()
    {
        Bundle bundle = Open(Pack(("probe.asset", AssetKind.Data, """{"type": "ProbeTable", "m_byId": {"7": 1}}""")))!;
        ProbeTable old = bundle.Load<ProbeTable>("probe.asset")!;

        bundle.Replace("probe.asset", Encoding.UTF8.GetBytes("""{"type": "ProbeTable", "m_byId": {"7": 2}}"""));

        // Replace ends the old object, so whoever kept it has to load the table again to get the
        // new value.
        Assert.That((old.exists, bundle.Load<ProbeTable>("probe.asset")!.m_byId[7]), Is.EqualTo((false, 2f)));
    }

    [Test]
    public void WhatWasDecodedAheadLoadsAsUsualAndItsFaultIsToldAtTheLoad()
    {
        var picture = new Picture32(1, 2, [1, 2, 3, 255, 250, 0, 0, 255]);
        var writer = new BundleWriter();
        writer.Add("good.png", AssetKind.Texture, Backend.codec.Encode(picture, ImageKind.Png, 0));
        writer.Add("bad.png", AssetKind.Texture, [1, 2, 3]);
        Bundle bundle = Open(writer.ToArray())!;
        // Asking twice, for a damaged picture or for a missing one is allowed and logs nothing
        // yet. The single error comes when bad.png is loaded.
        foreach (string path in new[] { "good.png", "good.png", "bad.png", "missing.png" })
            bundle.DecodeAhead(path);

        Assert.That(bundle.Load<Texture>("good.png")!.ToPicture().bytes, Is.EqualTo(picture.bytes));
        Assert.That(bundle.Load<Texture>("bad.png"), Is.Null);
        Assert.That(TakeLogged(LogKind.Error).Single(), Does.Contain("bad.png"));
    }

    [Test]
    public void APictureDecodedLaterEqualsOneDecodedAtOnceAndADamagedOneIsToldAndStaysBlank()
    {
        var picture = new Picture32(2, 3, [.. Enumerable.Range(1, 24).Select(value => (byte)value)]);
        byte[] file = Backend.codec.Encode(picture, ImageKind.Png, 0);
        byte[] photograph = Backend.codec.Encode(picture, ImageKind.Jpeg, 90);
        var reader = AssetReader.For(AssetKind.Texture);
        // Goes the two steps of the reader: DecodeLater gets a function for the bytes, and Make
        // turns its result into the texture.
        Texture Later(byte[] bytes, string path) => (Texture)reader.Make(reader.DecodeLater(() => bytes, path), path, new ContentReport());

        Assert.That(reader.DecodeLater(() => photograph, "good.jpg"), Is.TypeOf<LatePicture>());
        Assert.That(Later(photograph, "good.jpg").Read(), Is.EqualTo(Texture.Decode(photograph)!.Read()));
        Assert.That(Later(file, "good.png").Read(), Is.EqualTo(Texture.Decode(file)!.Read()));
        // Forty bytes hold the PNG header with the size but not the whole picture, so the texture
        // gets its 2 x 3 pixels as 24 zero bytes. The error is looked for only after the step that
        // follows.
        Assert.That(Later(file[..40], "cut.png").ToPicture().bytes, Is.EqualTo(new byte[24]));
        App.Step(0);
        Assert.That(TakeLogged(LogKind.Error).Single(), Does.Contain("cut.png"));
    }

    [Test]
    public void EveryFlippedByteAndEveryCutIsANamedError()
    {
        byte[] good = Pack(("a.txt", AssetKind.Text, "some text"));
        for (int i = 0; i < good.Length; i++)
        {
            byte[] flipped = [.. good];
            flipped[i] ^= 0x80;
            // The cuts run from an empty file to one that lacks only its last byte.
            foreach (byte[] damaged in new[] { flipped, good[..i] })
            {
                // Damage may show at opening or only at loading; both end in null, with exactly
                // one error.
                Assert.That(Open(damaged)?.Load<TextAsset>("a.txt"), Is.Null, $"byte {i}");
                Assert.That(TakeLogged(LogKind.Error).Single(), Does.Contain("probe.bundle"));
            }
        }
    }

    [Test]
    public void ASceneReplacesAllButWhatIsKeptAndAMissingOneChangesNothing()
    {
        var report = new ContentReport();
        var writer = new BundleWriter();
        writer.Add("scenes/probe_scene.scene", AssetKind.Scene,
            new TemplateCompiler(report).Compile(Tag.Parse("""<scene><object name="a"/>""" +
                """<object name="b"/></scene>""", "s.xml", report)!, "probe_scene"));
        Open(writer.ToArray());
        // Only the object marked keep survives the change of scene, and it stays before the new
        // ones.
        _ = (new SceneObject("old"), new SceneObject("kept") { keep = true });

        Scenes.Open("probe_scene");
        Frames();
        Loading<string> missing = Scenes.Open("probe_scene_2");
        Frames();

        Assert.That(SceneObject.roots.Select(root => root.name), Is.EqualTo(new[] { "kept", "a", "b" }));
        // Opening a missing scene does finish, but with null as its result, and the active scene
        // remains.
        Assert.That((missing.done, missing.result, Scenes.active), Is.EqualTo((true, (string?)null, "probe_scene")));
    }

    [Test]
    public void ATemplateThatIsTakenOutLivesOnWithoutItsBundleWhichBuildsAnother()
    {
        var writer = new BundleWriter();
        var report = new ContentReport();
        // The repeat makes two children of the same name; both have to be complete and alive at
        // the end, after the bundle has taken its own objects with it.
        Tag source = Tag.Parse("""<object><object repeat="2"><object name="same"/></object></object>""", "t.xml", report)!;
        writer.Add("probe.prefab", AssetKind.Template, new TemplateCompiler(report).Compile(source, "probe"));
        Bundle bundle = Open(writer.ToArray())!;
        SceneObject taken = bundle.Load<SceneObject>("probe.prefab")!;

        Templates.TakeOut(taken, null);
        // Once taken out, the template no longer belongs to the bundle, so the next load has to
        // build a new one.
        Assert.That(bundle.Load<SceneObject>("probe.prefab"), Is.Not.SameAs(taken).And.Property("isTemplate").True);
        bundle.Close(withObjects: true);
        Assert.That(taken.All<Transform>().Count(part => part is { name: "same", live: true }), Is.EqualTo(2));
    }

    private static byte[] Pack(params (string Path, AssetKind Kind, string Text)[] entries)
    {
        var writer = new BundleWriter();
        foreach ((string path, AssetKind kind, string text) in entries)
            writer.Add(path, kind, Encoding.UTF8.GetBytes(text));
        return writer.ToArray();
    }

    private Bundle? Open(byte[] bytes)
    {
        string file = Path.Combine(App.cachePath, "probe.bundle");
        // Does nothing if there is no file. The bundles of a test share this path, and an earlier
        // one may still be open, so the file is made anew instead of being overwritten.
        File.Delete(file);
        File.WriteAllBytes(file, bytes);
        var bundle = Bundle.Open(file);
        if (bundle is not null)
            m_opened.Add(bundle);
        return bundle;
    }

    private sealed class ProbeTable : Asset
    {
        public TextAsset? m_note;
        public List<NarrowRow> m_rows = [];
        public Dictionary<int, float> m_byId = [];

        public int ReadRowsAtEnable { get; private set; }

        /// <summary>
        /// Counts only rows whose AfterRead has run; if the table were enabled too early, this
        /// would be 0.
        /// </summary>
        protected override void OnEnable() => ReadRowsAtEnable = m_rows.Count(row => row.WasRead);
    }

    private class NarrowRow
    {
        /// <summary>
        /// Differs from the zero value of DayOfWeek, which is Sunday, so a row without m_day shows
        /// that the initial value was kept.
        /// </summary>
        public DayOfWeek m_day = DayOfWeek.Monday;

        public bool WasRead { get; private set; }

        /// <summary>
        /// Not called from here; the reader finds it by name.
        /// </summary>
        private void AfterRead() => WasRead = true;
    }

    private sealed class WideRow : NarrowRow
    {
        public Vector2 m_size;
    }
}
