/*
 * Runs one build and keeps going past faults, since each step, the packing, the loading and each
 * check go through Attempt. Run works in stages: Aside steps overlap with the others, the rest
 * follow in order, then the entries are collected and written, and the written bundles are opened
 * for the checks. All of them share the one ContentBuild, which carries files, tables, texts and
 * the report from stage to stage.
 */
using System.Diagnostics;

namespace Builder;

/// <summary>One build from sources to checked bundles. No fault stops it: what is sound is packed, and the rest is reported.</summary>
public sealed class Pipeline(ContentBuild build, string output)
{
    private static readonly BundleType[] s_dataBundles = [BundleType.GameData, BundleType.Localization];

    /// <summary>Hears how long each step and check took.</summary>
    public Action<string, TimeSpan>? Timed { get; init; }

    public static string ContentFolder => Switches.Value("content") ?? Path.Combine(App.projectPath ?? ".", "Content");
    public static string BundleFolder => Switches.Value("bundles") ?? App.bundlePath;

    /// <summary>Starts the engine without a window and without touching the builder's switches.</summary>
    public static void StartEngine(string[] arguments)
    {
        // The switches are set after the start, so the arguments given here have the last word.
        App.StartHeadless(typeof(GameStart).Assembly);
        Switches.Set(arguments);
    }

    /// <summary>Opens the bundles of a folder in place of those that are open, and loads their tables and texts.</summary>
    public static void Open(string folder, IEnumerable<BundleType> types)
    {
        foreach (BundleType type in types)
        {
            BundleManager.Instance.Unload(type, unloadAllLoadedObjects: true);
            BundleManager.Instance.Open(type, Path.Combine(folder, BundleManager.GetBundleData(type)!.Name));
        }

        DesignData.LoadAll();
        TextStorage.AvailableLoadFromAsset = false;
        TextStorage.RefreshData();
    }

    /// <returns>How many bundle files have changed.</returns>
    public int Run(bool slowChecks)
    {
        SafeFile.Sweep(output);
        GeneratorCache.Sweep();
        List<IBuildStep> steps = TypeCatalog.CreateAll<IBuildStep>(typeof(Pipeline).Assembly);
        // LongRunning asks for a thread outside the pool. These steps overlap with all the later
        // stages, so they can't count on what those emit, nor those on them.
        Task aside = Task.Factory.StartNew(() => RunSteps(BuildStage.Aside), TaskCreationOptions.LongRunning);
        RunSteps(BuildStage.Generate);
        Attempt("preview of tables and texts", LoadPreview);
        RunSteps(BuildStage.AfterTables);
        RunSteps(BuildStage.Last);
        // Packing must not begin before the Aside steps have emitted their files. Their faults are
        // caught in Attempt and so don't surface here.
        aside.Wait();

        int written = 0;
        Attempt("packing", () =>
        {
            // Data is compiled again rather than taken from the preview, so that rows added since
            // then are packed. CompileData finishes before Untaken is read.
            build.Entries = Packer.Collect(build, CompileData().Concat(build.Untaken));
            written = Packer.Write(output, Packer.AllBundleFiles, build.Entries, build.Report);
        });
        Attempt("loading", LoadResult);
        RunChecks(slowChecks);
        return written;

        void RunSteps(BuildStage stage)
        {
            foreach (IBuildStep step in steps.Where(step => step.Stage == stage))
                Attempt(step.GetType().Name, () => step.Run(build));
        }
    }

    private void RunChecks(bool withSlow)
    {
        List<IContentCheck> checks =
            TypeCatalog.CreateAll<IContentCheck>(typeof(Pipeline).Assembly).FindAll(check => withSlow || !check.IsSlow);
        using Batch batch = build.Begin("checks", checks.Count);
        // Attempt swallows a check's exception, so the batch advances past a broken check too and
        // still reaches its count.
        foreach (IContentCheck check in checks)
        {
            Attempt(check.GetType().Name, () => check.Run(build));
            batch.Advance();
        }
    }

    private List<SourceFile> CompileData()
    {
        // Compile gets a build that already holds this round's texts; they become files only after
        // it.
        build.Texts = TextCompiler.Read(build);
        build.Tables = TableSet.Compile(build);
        return [.. build.Tables.Files, .. TextCompiler.Write(build.Texts)];
    }

    // In a folder of its own, since later steps may add rows and a running game must never see the tables without them.
    internal void LoadPreview()
    {
        DirectoryInfo scratch = Directory.CreateTempSubdirectory("emberwake-preview-");
        // Registered before anything is written, so the folder is also removed when packing or
        // opening throws.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => DropPreview(scratch);
        IEnumerable<string> files = s_dataBundles.Select(type => BundleManager.GetBundleData(type)!.Name);
        Packer.Write(scratch.FullName, files, Packer.Collect(build, CompileData()), build.Report);
        Open(scratch.FullName, s_dataBundles);
        build.Tables.Locate();
    }

    private static void DropPreview(DirectoryInfo scratch)
    {
        // Unloading comes first, because some systems refuse to delete a file that is still open.
        Array.ForEach(s_dataBundles, type => BundleManager.Instance.Unload(type, unloadAllLoadedObjects: false));
        scratch.Delete(recursive: true);
    }

    private void LoadResult()
    {
        // The built-in file has no bundle type of its own, so Open can't replace it and it is
        // swapped here. The checks thus see what lies on disk.
        Assets.builtIn?.Close(withObjects: true);
        Assets.builtIn = Bundle.Open(Path.Combine(output, Assets.BUILT_IN_FILE));
        Open(output, BundleManager.UsedBundleTypes);
        build.Tables.Locate();

        build.Remote = RemoteContent.Load(build.Report);
        build.Remote.Install();
        build.Tables.Locate(build.Remote);
    }

    private void Attempt(string what, Action work)
    {
        long started = Stopwatch.GetTimestamp();
        try
        {
            work();
        }
        catch (Exception error)
        {
            build.Report.Error(new Place("Content"), $"{what} broke off: {error}");
        }
        // Also reached after a fault. Aside steps call it from their own thread, so a listener may
        // hear two calls at once.
        Timed?.Invoke(what, Stopwatch.GetElapsedTime(started));
    }
}
