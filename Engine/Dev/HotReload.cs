/*
 * Turns file changes below the Content folder into new content in the open bundles. The watcher's
 * events only note paths and a time; OnFrame does the rest. Once the saves pause it recompiles
 * templates, then starts the builder in the background, and in a later frame it collects the
 * result and refreshes the bundles. Faults from both stages go through one list, which is drawn on
 * the screen.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// <c>--watch</c>: a saved source changes the running game. Templates are compiled here at once; for everything else the builder runs,
/// and the open bundles are read again. A source with faults leaves the last good version, with the faults over it.
/// </summary>
internal sealed class HotReload : Component
{
    // Editors save in several steps.
    private const double QUIET_SECONDS = 0.1;

    private readonly ConcurrentDictionary<string, bool> m_saved = new();
    private FileSystemWatcher? m_watcher;
    /// <summary>
    /// Stopwatch ticks of the latest event. Watcher events arrive on other threads, hence the
    /// volatile access to this and the concurrent dictionary, whose keys serve as a set.
    /// </summary>
    private long m_lastSave;
    private Task<string[]>? m_build;
    private bool m_buildDue;
    private IReadOnlyList<string> m_faults = [];

    private static string sources => Path.Combine(App.projectPath ?? ".", "Content");

    protected override void OnWake()
    {
        m_watcher = new FileSystemWatcher(sources) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        m_watcher.Changed += Note;
        m_watcher.Created += Note;
        m_watcher.Renamed += Note;
    }

    protected override void OnDestroy() => m_watcher?.Dispose();

    protected override void OnFrame()
    {
        if (!m_saved.IsEmpty && Stopwatch.GetElapsedTime(Volatile.Read(ref m_lastSave)).TotalSeconds > QUIET_SECONDS)
        {
            // A path is taken out before its file is read, so a save during the compile is noted
            // again for a later frame. Paths that no longer exist, or that name a folder, drop
            // out.
            string[] saved = [.. m_saved.Keys.Where(file => m_saved.TryRemove(file, out _) && File.Exists(file))];
            m_faults = RecompileTemplates(saved.Where(file => file.EndsWith(".xml", StringComparison.Ordinal)));
            m_buildDue |= m_faults.Count == 0;
        }

        if (m_build is { IsCompleted: true } finished)
        {
            // Cleared before Result is read: that throws if the task failed, and would otherwise
            // throw again in the next frame.
            m_build = null;
            m_faults = finished.Result;
            foreach (Bundle bundle in m_faults.Count == 0 ? Assets.bundles : [])
                bundle.Refresh();
        }

        // One builder runs at a time; a save during its run leaves m_buildDue set until it has
        // ended.
        if (m_buildDue && m_build is null)
        {
            m_build = Task.Run(RunBuilder);
            m_buildDue = false;
        }
        foreach (string fault in m_faults.Take(12))
            Dev.Text(fault);
    }

    private static IReadOnlyList<string> RecompileTemplates(IEnumerable<string> saved)
    {
        var report = new ContentReport();
        var compiler = new TemplateCompiler(report);
        Dictionary<string, Tag> roots = [];
        foreach (string file in Directory.EnumerateFiles(sources, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (Tag.Parse(File.ReadAllText(file), PlaceOf(file), report) is { } root)
                compiler.Learn(roots[file] = root);
        }

        foreach (string file in saved.Where(file => roots.ContainsKey(file) && !TemplateCompiler.IsKit(roots[file])))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            foreach ((Bundle bundle, BundleEntry entry) in Assets.Candidates(Assets.bundles, name, typeof(SceneObject)).ToList())
            {
                // Candidates are looked up by bare name; the source path kept in the template
                // tells apart files of one name in different folders.
                if (PackedTemplate.Unpack(bundle.ReadBytes(entry.Path)).root.place.file != PlaceOf(file))
                    continue;
                byte[] compiled = compiler.Compile(roots[file], name);
                Templates.Check(compiled, entry.Path, report);
                // The count covers the whole report, so a fault in any source keeps the old bytes
                // here.
                if (report.errorCount == 0)
                    bundle.Replace(entry.Path, compiled);
            }
        }

        return report.errorCount == 0 ? [] : report.lines;
    }

    private static string PlaceOf(string file) => Path.GetRelativePath(App.projectPath ?? ".", file).Replace('\\', '/');

    private static string[] RunBuilder()
    {
        // In the same configuration as this program, which may be a copy and stand elsewhere.
        string configuration = new DirectoryInfo(App.dataPath).Name;
        // A data path that ends in Debug leads to artifacts/bin/Builder/Debug/Builder.dll.
        string builder = Path.Combine(App.projectPath ?? ".", "artifacts", "bin", "Builder", configuration, "Builder.dll");
        var start = new ProcessStartInfo("dotnet", [builder, "build"])
            { WorkingDirectory = App.projectPath, RedirectStandardOutput = true, RedirectStandardError = true };
        using Process process = Process.Start(start)!;
        // Both streams are drained at once; a full error pipe would stall the builder while this
        // thread waits for its output to end.
        Task<string> errors = process.StandardError.ReadToEndAsync();
        string printed = process.StandardOutput.ReadToEnd() + errors.Result;
        process.WaitForExit();
        return process.ExitCode == 0 ? [] : printed.Split('\n', StringSplitOptions.RemoveEmptyEntries);
    }

    private void Note(object sender, FileSystemEventArgs change)
    {
        Volatile.Write(ref m_lastSave, Stopwatch.GetTimestamp());
        m_saved[change.FullPath] = true;
    }
}
