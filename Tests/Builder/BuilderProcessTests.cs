/*
 * Runs the Builder as a separate process and judges it by exit code, printed lines and files on
 * disk. Each test gets its own instance and temporary folder, so they can run side by side; Write
 * fills the content tree there and Run points the program at it. The last test leaves the folder
 * aside and verifies the game's own bundles.
 */
namespace Tests;

/// <summary>The real program on a small tree of its own.</summary>
[Parallelizable(ParallelScope.Children), FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
[Category("Programs")]
public sealed class BuilderProcessTests
{
    // Not made with the fixture: one more of those is built than is ever run, and would leave its folder behind.
    private DirectoryInfo m_root = null!;

    private string Bundles => Path.Combine(m_root.FullName, "bundles");

    [SetUp]
    public void MakeRoot() => m_root = Directory.CreateTempSubdirectory();

    [TearDown]
    public void DropRoot() => m_root.Delete(recursive: true);

    [Test]
    public void FaultsAreNamedWithTheirLinesAndLeaveUsableBundles()
    {
        Write("data/hint_data/a.table", "- id: 1001\n- id: 77");
        Write("data/hint_data/b.table", "- id: 1002\n  colour: red\n- id: 1001");
        Write("data/game_params.table", "player:\n  levelToExp: (2, 12) (1, 30) (100, 40)\nexpressionParams:\n  keys: atk, atk2");
        Write("texts/en/hints.txt", "hint_1001_name_0\tOne {0}\nhint_1003_name_0\tNobody\nhint_1001_title_0\tNo such field");
        Write("texts/de/hints.txt", "hint_1001_name_0\tEins {1}");
        Write("ui/windows/Note.xml", "<box>\n<label text=\"[Note_Missing]\"/>\n</box>");
        Write("effects/shot.xml", "<object>\n<object is=\"ColliderEventListener\"/>\n</object>");

        (int code, string[] faults) = Build();
        Assert.That(code, Is.EqualTo(1));
        Assert.That(faults.Select(line => line.Split(": ")[0]), Is.SupersetOf(new[]
        {
            "Content/data/hint_data/a.table(2)", "Content/data/hint_data/b.table(2)", "Content/data/hint_data/b.table(3)",
            "Content/data/game_params.table(2)", "Content/data/game_params.table(4)",
            "Content/texts/en/hints.txt(2)", "Content/texts/en/hints.txt(3)", "Content/texts/de/hints.txt(1)",
            "Content/ui/windows/Note.xml(2)", "Content/effects/shot.xml(2)",
        }));
        // The second build finds nothing changed to work on, yet it must not pass for a success by
        // staying silent about old faults.
        Assert.That(Build().Faults, Is.EqualTo(faults), "an unchanged tree keeps its faults");
        // The two tables hold four entries, and the bundle is still readable with three records.
        Assert.That(Run("verify").Lines, Has.Some.Match(@"^Hints +3 records"));

        // A slow machine also tells how far it is.
        (int Code, string[] Faults) Build()
        {
            (int code, string[] lines) = Run("build");
            return (code, [.. lines.Where(line => line.Contains(": error: "))]);
        }
    }

    [Test]
    public void AFullDiskTakesAwayNoReport()
    {
        Write("texts/en/hints.txt", "hint_1003_name_0\tNobody");

        // Where a folder lies no file can be written.
        Directory.CreateDirectory($"{Bundles}.stamp");
        (int code, string[] lines) = Run("build");
        // Code 2 marks a build that broke off, as opposed to 1 for faults in the content. The
        // fault found before the failure must still be printed.
        Assert.That(code, Is.EqualTo(2));
        Assert.That(lines, Has.Some.StartsWith("Content/texts/en/hints.txt(1): ").And.Some.StartsWith("The build could not be finished: "));
        Assert.That(lines, Has.None.StartsWith("at "), "a stack trace");
    }

    [Test]
    public void OnlyWhatChangedIsWrittenAndDamageIsFoundAndMended()
    {
        Write("texts/en/common/a.txt", "Key\tone");
        Run("build");
        // The write times are taken before any edit, so that later a bundle counts as rewritten
        // when its time differs.
        Dictionary<string, DateTime> written = Directory.GetFiles(Bundles, "*3d").ToDictionary(file => file, File.GetLastWriteTimeUtc);

        Write("texts/en/common/a.txt", "Key\ttwo");
        File.AppendAllText(Path.Combine(Bundles, "ships.zedivo3d"), "x");
        // Verify has to run before the build, which would mend the damaged bundle. Afterwards two
        // files have new times: localization because its text changed, and ships because of the
        // added byte.
        Assert.That(Run("verify").Code, Is.EqualTo(1));
        Run("build");
        Assert.That(written.Where(file => File.GetLastWriteTimeUtc(file.Key) != file.Value)
            .Select(file => Path.GetFileNameWithoutExtension(file.Key)),
            Is.EquivalentTo(new[] { "localization", "ships" }));
    }

    [Test]
    public void AnEditedTableOfTextsGoesBackIntoItsSources()
    {
        Write("data/hint_data.table", "- id: 1001");
        string english = Write("texts/en/hints/first.txt", "// kept\nhint_1001_name_0\tOne\nhint_1001_text_0\tPage\n");
        string table = Path.Combine(m_root.FullName, "texts.csv");
        Run("texts", "export", table);
        // The first replacement edits the English name, the second the last of the three columns
        // of the text row, which is the German one. If the export changed its quoting, neither
        // would match and the checks below would fail.
        File.WriteAllText(table, File.ReadAllText(table)
            .Replace("name_0\";\"One\"", "name_0\";\"Uno\"")
            .Replace("text_0\";\"Page\";\"Page\";\"Page\"", "text_0\";\"Page\";\"Page\";\"Seite\""));

        Assert.That(Run("texts", "import", table).Lines, Has.Some.Contains("Modified=2,").And.None.Contains("Added"));
        Assert.That(File.ReadAllText(english), Is.EqualTo("// kept\nhint_1001_name_0\tUno\nhint_1001_text_0\tPage\n"));
        // The German file did not exist. It is created at the matching path and holds just the
        // line that was translated, while the comment in the English file survives.
        Assert.That(File.ReadAllText(english.Replace("/en/", "/de/")), Is.EqualTo("hint_1001_text_0\tSeite\n"));
    }

    [Test]
    public void TheGamesOwnBundlesAreWhole()
    {
        (int code, string[] lines) = Programs.Run("Builder", "verify");
        // The totals are fixed here, so adding or removing a bundle or table means changing this
        // line too.
        Assert.That((code, lines[^1]), Is.EqualTo((0, "46 bundles, 32 tables")));
    }

    /// <summary>
    /// Both paths lie inside the temporary folder, so the game's own content and bundles stay
    /// untouched.
    /// </summary>
    private (int Code, string[] Lines) Run(params string[] verb) =>
        Programs.Run("Builder", [.. verb, "--content", Path.Combine(m_root.FullName, "content"), "--bundles", Bundles]);

    private string Write(string path, string text)
    {
        // Joined with forward slashes, because a test swaps /en/ for /de/ in the path returned.
        string file = $"{m_root.FullName}/content/{path}";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return file;
    }
}
