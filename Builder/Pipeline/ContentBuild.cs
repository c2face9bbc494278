using System.Runtime.CompilerServices;
using System.Text;

namespace Builder;

/// <summary>What steps and checks work with: the sources, the place for what they make, and the report. Safe for several threads.</summary>
public sealed class ContentBuild
{
    private readonly Lock m_lock = new();
    private readonly SortedDictionary<string, SourceFile> m_files = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<SourceFile> m_read = [];
    private readonly HashSet<SourceFile> m_taken = [];
    private readonly List<Batch> m_batches = [];

    public ContentBuild(params IEnumerable<SourceFile> sources)
    {
        foreach (SourceFile source in sources)
            Add(source);
    }

    public ContentReport Report { get; } = new();

    /// <summary>The compiled tables, from the stage <see cref="BuildStage.AfterTables"/> on.</summary>
    public TableSet Tables { get; internal set; } = new();

    /// <summary>The lines of all text sources, from the stage <see cref="BuildStage.AfterTables"/> on.</summary>
    public IReadOnlyList<TextLine> Texts { get; internal set; } = [];

    /// <summary>The remote configuration as its sources spell it, before the calendar has dated anything; for checks.</summary>
    public RemoteContent Remote { get; internal set; } = new();

    /// <summary>Everything that is packed; for checks.</summary>
    public IReadOnlyList<PackedEntry> Entries { get; internal set; } = [];

    /// <summary>What is under way.</summary>
    internal List<Batch> Batches => Locked(() => m_batches.ToList());

    /// <summary>The files that are left to be packed.</summary>
    internal IReadOnlyList<SourceFile> Untaken => Locked(() => m_files.Values.Except(m_taken).ToList());

    /// <summary>All but the pages, and the scripts from which somebody once rendered a picture that lies here ready.</summary>
    public static ContentBuild FromFolder(string folder) => new(
        from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        let path = Path.GetRelativePath(folder, file).Replace('\\', '/')
        where !Path.GetFileName(path).StartsWith('.') && Path.GetExtension(path) is not (".md" or ".py")
        select new SourceFile(path, () => File.ReadAllBytes(file)));

    /// <summary>The files in a folder and all below it, in the order of their paths; also those emitted so far.</summary>
    public IReadOnlyList<SourceFile> Files(string folder, string extension = "") => Locked(() =>
    {
        string prefix = folder.Length > 0 ? folder.TrimEnd('/') + "/" : "";
        List<SourceFile> files = [.. m_files.Values.Where(file =>
            file.Path.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)
                && file.Path.EndsWith(extension, StringComparison.OrdinalIgnoreCase))];
        m_read.UnionWith(files);
        return files;
    });

    /// <summary><see cref="Files"/>, for recipes that would otherwise be packed themselves: XML, pictures.</summary>
    public IReadOnlyList<SourceFile> Take(string folder, string extension = "")
    {
        IReadOnlyList<SourceFile> files = Files(folder, extension);
        lock (m_lock)
            m_taken.UnionWith(files);
        return files;
    }

    public SourceFile? Find(string path) => Locked(() =>
    {
        if (m_files.TryGetValue(path, out SourceFile? file))
            m_read.Add(file);
        return file;
    });

    /// <summary>Adds a file as if it lay at this path below <c>Content/</c>; <see cref="Rules"/> then say where it goes.</summary>
    /// <param name="from">The recipe, at which faults of the file are reported.</param>
    public void Emit(string path, byte[] bytes, SourceFile? from = null) =>
        Add(new SourceFile(path, () => bytes, from?.At()) { IsGenerated = true });

    /// <inheritdoc cref="Emit(string, byte[], SourceFile?)"/>
    public void Emit(string path, string text, SourceFile? from = null) => Emit(path, Encoding.UTF8.GetBytes(text), from);

    /// <summary>For a recipe that is packed itself, completed behind its last line or within one.</summary>
    public void EmitCompleted(string path, string text, SourceFile recipe) =>
        Add(new SourceFile(path, () => Encoding.UTF8.GetBytes(text), recipe.At()) { IsGenerated = true, KeepsLines = true });

    /// <summary>For a file that is made of one line of its recipe.</summary>
    public void Emit(string path, string text, Place from) =>
        Add(new SourceFile(path, () => Encoding.UTF8.GetBytes(text), from) { IsGenerated = true });

    /// <summary>Makes something of each, several at once. Whoever waits for the build is told how many are done.</summary>
    /// <param name="kind">What they are, such as "ships".</param>
    public void ForEach<T>(string kind, IReadOnlyCollection<T> items, Action<T> make)
    {
        using Batch batch = Begin(kind, items.Count);
        Workers.ForEach(items, item =>
        {
            make(item);
            batch.Advance();
        });
    }

    /// <summary>For what goes one after the other.</summary>
    internal Batch Begin(string kind, int count)
    {
        var batch = new Batch(kind, count, ended => Locked(() => m_batches.Remove(ended)));
        lock (m_lock)
            m_batches.Add(batch);
        return batch;
    }

    /// <summary>The cache of the generator whose code lies in the caller's folder.</summary>
    /// <param name="moreSources">Other folders or files of the repository whose code shapes the result.</param>
    public GeneratorCache Cache(string[]? moreSources = null, [CallerFilePath] string caller = "") =>
        GeneratorCache.For([Path.GetDirectoryName(caller)!, .. moreSources ?? []]);

    /// <summary>Reports a fault at the line where a loaded table, record, or anything inside a record was written.</summary>
    public void Error(object record, string text) => Report.Error(Tables.PlaceOf(record), text);

    internal bool WasRead(SourceFile file) => Locked(() => m_read.Contains(file));

    private void Add(SourceFile file)
    {
        if (!Locked(() => m_files.TryAdd(file.Path, file)))
            Report.Error(file.At(), $"there is a \"{file.Path}\" already");
    }

    private T Locked<T>(Func<T> read)
    {
        lock (m_lock)
            return read();
    }
}
