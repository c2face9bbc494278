/*
 * Checks how localized texts are found, read, switched, copied and imported. Most tests put a file
 * into an in-memory Source, which replaces the real loader, and then ask the static TextStorage
 * for an entry. The store and its loader are global, so set-up restarts them on the test's files
 * and tear-down gives the real ones back. The last tests cover texts that come from the server,
 * which carry their languages with them.
 */
namespace Tests;

public sealed class TextStorageTests : EngineTest
{
    /// <summary>
    /// Filled by CreateLinks with the text of the key OK, and renewed when the language changes.
    /// </summary>
    [TextStorage.Link("OK")] private static string s_linked = "";

    private ITextStorageLoader m_realLoader = null!;
    private Source m_source = null!;

    [SetUp]
    public void UseOwnTexts()
    {
        m_realLoader = TextStorage.Loader;
        TextStorage.Loader = m_source = new Source();
        // Blank lines and lines that begin with two slashes are passed over and names are trimmed,
        // so only ui.txt and errors.txt are read, in this order.
        m_source.Files["common_text_paths.txt"] = "ui.txt\n\n// old.txt\n errors.txt ";
        // A key ends at the first tab or space: Level has the text "Level {0}". Broken asks for a
        // second argument that the tests don't give, and ok differs from OK only in case.
        m_source.Files["en/common/ui.txt"] = "OK\tfirst\nLevel Level {0}\nBroken\tLevel {1}\nEmpty\nok\tsmall";
        m_source.Files["en/common/errors.txt"] = "OK\tFine";
        m_source.Files["de/common/ui.txt"] = "OK\tGut";
        Restart();
    }

    [TearDown]
    public void UseRealTexts()
    {
        // The real loader goes back first, so that whatever the next steps load no longer comes
        // from the test's files.
        TextStorage.Loader = m_realLoader;
        TextStorage.AvailableLoadFromAsset = false;
        TextStorage.Language = Language.English;
        // Drops the store that still holds texts of the test.
        EngineObject.DestroyNow(TextStorage.Instance);
    }

    /// <summary>
    /// A key is made of a kind, an id, a field and an index. The rest of the line is the text,
    /// trimmed but otherwise untouched, even with slashes in it. A later line replaces an earlier
    /// one, and a key alone sets an empty text.
    /// </summary>
    [TestCase("hero_1001_name_0\tAlpha", "Alpha", 0)]
    [TestCase("hero_1001_name_0 Alpha Beta", "Alpha Beta", 0)]
    [TestCase(" hero_1001_name_0\t\t  Alpha  ", "Alpha", 0)]
    [TestCase("hero_1001_name_7\tone\\ntwo // three", "one\\ntwo // three", 0)]
    [TestCase("hero_1001_name_0\tA\r\nhero_1001_name_0\tB\rhero_5_name_0\tC", "B", 0)]
    [TestCase("hero_1001_name_0\tA\nhero_1001_name_0", "", 0)]
    [TestCase("  // hero_1001_name_0\tAlpha", "", 0)]
    [TestCase("hero_1001_name_0_extra\tAlpha", "", 3)]
    [TestCase("mob_1001_name_0\tAlpha", "", 2)]
    [TestCase("hero_1001_name_x\tAlpha", "", 2)]
    [TestCase("hero_1001_title_0\tAlpha", "", 1)]
    public void ALineSetsOrReports(string file, string name, int errors)
    {
        // No refresh is needed after this, because the hero file is read only when a hero is asked
        // for.
        m_source.Files["en/heroes.txt"] = file;
        Logged.Clear();
        Assert.That(TextStorage.Heroes.Item(1001).Name, Is.EqualTo(name));
        Assert.That(TakeLogged(LogKind.Error), Has.Count.EqualTo(errors));
    }

    [Test]
    public void AListGrowsToItsIndexWithinBounds()
    {
        // Index 2 makes a list of three, with two blanks before c. The indexes -1 and 1001 lie out
        // of bounds and leave the list as it is.
        m_source.Files["en/dialogs.txt"] = "dialog_5_text_2\tc\ndialog_5_text_-1\tx\ndialog_5_text_1001\tx";
        DialogText dialog = TextStorage.Dialogs.Item(5);
        // GetText beyond the end answers with an empty text and leaves the count at 3, while Get
        // makes the list grow, so asking for index 5 brings it to 6.
        Assert.That((dialog.GetText(2), dialog.GetText(5), dialog.GetCount("text")), Is.EqualTo(("c", "", 3)));
        Assert.That((dialog.Get("text", 5), dialog.GetCount("text")), Is.EqualTo(("", 6)));
    }

    [TestCase("OK", ExpectedResult = "Fine", TestName = "the last file of the list wins")]
    [TestCase("ok", ExpectedResult = "small")]
    [TestCase("Level", ExpectedResult = "Level 5")]
    [TestCase("Broken", ExpectedResult = "[Broken]")]
    [TestCase("NoSuchKey", ExpectedResult = "[NoSuchKey]")]
    [TestCase("Empty", ExpectedResult = "")]
    [TestCase(null, ExpectedResult = "")]
    public string FindsACommonText(string? key) => TextStorage.GetText(key, 5);

    /// <summary>
    /// The exception from the argument must not reach the caller; the key in brackets is shown
    /// instead.
    /// </summary>
    [Test]
    public void AnArgumentThatCannotBeWrittenShowsTheKey() =>
        Assert.That(TextStorage.GetText("Level", new Unwritable()), Is.EqualTo("[Level]"));

    [Test]
    public void ASwitchUpdatesLinksBeforeItIsAnnouncedAndOutlivesARefresh()
    {
        m_source.Files["de/mobs.txt"] = "mob_1_name_0\tHaken";
        List<string> heard = [];
        // Notes the linked text at the moment of the event. Had the links been updated later, the
        // first entry would still show the English text.
        void Hear(Language language) => heard.Add($"{language} {s_linked}");
        TextStorage.CreateLinks(typeof(TextStorageTests));
        TextStorage.onLanguageChanged += Hear;
        TextStorage.Language = Language.German;
        m_source.Files["de/common/ui.txt"] = "OK\tBesser";
        // Reads the files again in the language in force and announces it once more, which gives
        // the second entry.
        TextStorage.RefreshData();
        TextStorage.onLanguageChanged -= Hear;

        Assert.That(heard, Is.EqualTo(new[] { "German Gut", "German Besser" }));
        Assert.That(TextStorage.Mobs.Item(1).Name, Is.EqualTo("Haken"));
    }

    [Test]
    public void ASnapshotStandsForTheFilesAndStaysAsItWas()
    {
        m_source.Files["en/heroes.txt"] = "hero_1_name_0\tAlpha";
        // Reads the hero file before the store is cloned; otherwise the snapshot would hold no
        // heroes.
        TextStorage.Heroes.Item(1);
        TextStorage snapshot = EngineObject.Clone(TextStorage.Instance);
        snapshot.name = TextStorage.ParsedDataAssetName;
        m_source.Snapshot = snapshot;
        TextStorage.AvailableLoadFromAsset = true;
        // From here on the files can't answer, so the texts after the refresh have to come from
        // the snapshot.
        m_source.Files.Clear();

        TextStorage.Language = Language.English;
        Assert.That((TextStorage.GetText("OK"), TextStorage.Heroes.Item(1).Name), Is.EqualTo(("Fine", "Alpha")));
        // Asking for an unknown id adds an entry to the working texts. After the refresh it is
        // gone, which shows that the snapshot itself was not changed.
        TextStorage.Heroes.Item(999);
        Assert.That(TextStorage.Heroes.TryGetValue(999, out _));
        TextStorage.RefreshData();
        Assert.That(TextStorage.Heroes.TryGetValue(999, out _), Is.False);
    }

    [Test]
    public void BeforeTheBundleIsOpenTheBuiltInTextsAnswerInTheChosenLanguage()
    {
        TextStorage.Language = Language.German;
        // The language is chosen while the source is still open. Once it is closed only the
        // built-in texts answer, so OK is not found although the files have it.
        m_source.IsOpen = false;
        Assert.That(TextStorage.GetTextOrEmptyIfNotExist("ContentDownloading_Window_Retry"), Is.EqualTo("Noch einmal"));
        Assert.That(TextStorage.GetTextOrEmptyIfNotExist("OK"), Is.Empty);
    }

    [Test]
    public void ACopyIsMarked()
    {
        m_source.Files["en/items/heroSkin.txt"] =
            "itemsHeroSkin_1_name_0 N\nitemsHeroSkin_1_desc_0 D\nitemsHeroSkin_1_skinName_0 S\nitemsHeroSkin_1_skinDescription_0 X";
        TextStorage.Copy(StorageType.Items_HeroSkin, 1, 2);
        HeroSkinText copy = TextStorage.Items_HeroSkin.Item(2);
        // Each field has its own rule: the name gets an ending, the description is copied as it
        // is, the skin's name gets a longer ending and the skin's description is left empty.
        Assert.That((copy.Name, copy.Desc, copy.SkinName, copy.SkinDescription), Is.EqualTo(("N_copy", "D", "S____copy", "")));
    }

    [Test]
    public void AnImportCountsWhatItChanges()
    {
        m_source.Files["en/heroes.txt"] = "hero_1_name_0\tAlpha";
        string table = Path.Combine(App.savePath, "texts.csv");
        // The columns are folder, key, English and German. The second row has a key of the wrong
        // kind and the third an unknown folder. That leaves four cells: the English Alpha is
        // modified, two German texts are added, and Fine is skipped as equal.
        File.WriteAllText(table,
            "Heroes/;hero_1_name_0;\"Be\nta\";Beta\nHeroes/;mob_1_name_0;x;y\nElsewhere/;a;b;c\nCommon/errors/;OK;Fine;Gut\n");

        Assert.That(Import(), Is.EqualTo("Modified=1, Added=2, Skipped=1"));
        Assert.That(TextStorage.Heroes.Item(1).Name, Is.EqualTo("Be\\nta"));
        // The same four cells now match what is stored, so a second import changes nothing.
        Assert.That(Import(), Is.EqualTo("Skipped=4"));

        string Import() => TextStorage.ImportFromCsv(table, Language.English, [Language.German]).GetReport();
    }

    /// <summary>
    /// The language asked for comes first, then English, then Chinese, and a notice if all are
    /// empty. The text is serialized and read back before it is asked.
    /// </summary>
    [TestCase(Language.German, "Hello", "你好", ExpectedResult = "Hallo")]
    [TestCase(Language.French, "Hello", "你好", ExpectedResult = "Hello")]
    [TestCase(Language.French, "", "你好", ExpectedResult = "你好")]
    [TestCase(Language.French, "", "", ExpectedResult = "[French] is not defined")]
    public string AServerTextIsReadInTheLanguageAskedFor(Language language, string english, string chinese) =>
        Rududa.Deserialize<LocalizedString>(Rududa.Serialize(
            new LocalizedString(english) { [Language.Chinese] = chinese, [Language.German] = "Hallo" }))![language];

    [Test]
    public void TheEventCurrencyIsPutInOnceItsScheduleHasBegun()
    {
        var text = new LocalizedString("Find {event_currency}");
        GeneralData real = GeneralData.Current;
        // Without a schedule there is no label to put in, so the placeholder stays as it is.
        GeneralData.Current = new GeneralData();
        string before = text.GetStringForCurrentLanguage();
        // The label contains the placeholder itself. It is put in once and not searched again, or
        // the replacement would never end.
        GeneralData.Current = new GeneralData
            { DynamicCurrencyConfig = { Schedule = [new() { CurrencyLabel = new("seeds of {event_currency}") }] } };
        string after = text.GetStringForCurrentLanguage();
        // Put back before the check, so that a failure doesn't leave the test's data to later
        // tests.
        GeneralData.Current = real;
        Assert.That((before, after), Is.EqualTo(("Find {event_currency}", "Find seeds of {event_currency}")));
    }

    /// <summary>
    /// Columns are found by their headings, not their places. The English text becomes the key and
    /// the Chinese one the value; the first of two equal keys wins, and a row without Chinese is
    /// left out.
    /// </summary>
    [Test]
    public void OverridesComeFromTheNamedColumns() => Assert.That(
        ServerTextOverrides.Parse("id;zh-CN;eng\n1;甲;a\n2;乙;a\n3;;b"u8.ToArray()),
            Is.EquivalentTo(new Dictionary<string, string> { ["a"] = "甲" }));

    /// <summary>
    /// Loading from a snapshot is switched off first, so that the refresh reads the files.
    /// </summary>
    private static void Restart()
    {
        TextStorage.AvailableLoadFromAsset = false;
        TextStorage.Language = Language.English;
        TextStorage.RefreshData();
    }

    private sealed class Unwritable
    {
        public override string ToString() => throw new InvalidOperationException();
    }

    /// <summary>
    /// Holds files by their path below the localization folder, such as en/heroes.txt. A test may
    /// change them at any time.
    /// </summary>
    private sealed class Source : ITextStorageLoader
    {
        public Dictionary<string, string> Files { get; } = [];
        public TextStorage? Snapshot { get; set; }
        public bool IsOpen { get; set; } = true;

        public bool IsAvailableTextStorage() => IsOpen;
        /// <summary>
        /// Only English has a snapshot; for other languages the null leaves the files to answer.
        /// </summary>
        public TextStorage? LoadTextStorage(string path) => path.EndsWith("/en/_parsed_data.asset") ? Snapshot : null;
        public string? LoadTextAsset(string path) => Files.GetValueOrDefault(path[TextStorage.LocalizationPath.Length..]);
    }
}
