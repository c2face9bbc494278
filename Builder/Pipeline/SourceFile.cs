using System.Text;

namespace Builder;

/// <summary>A file below <c>Content/</c>, or one that a step has made as if it lay there.</summary>
public sealed class SourceFile
{
    private readonly Lazy<byte[]> m_bytes;
    private readonly Place? m_origin;

    internal SourceFile(string path, Func<byte[]> read, Place? origin = null)
    {
        Path = path;
        m_bytes = new(read);
        m_origin = origin;
    }

    /// <summary>Below <c>Content/</c>, with forward slashes.</summary>
    public string Path { get; }

    /// <summary>Without folder and extension.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Extension => System.IO.Path.GetExtension(Path).ToLowerInvariant();
    public byte[] Bytes => m_bytes.Value;
    public string Text => field ??= Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');
    public bool IsGenerated { get; internal init; }

    /// <summary>Its lines stand where they stood in the recipe.</summary>
    internal bool KeepsLines { get; init; }

    /// <summary>Where to report a fault of this line; for a generated file, that is its recipe.</summary>
    public Place At(int line = 0) => m_origin switch
    {
        null => new Place("Content/" + Path, line),
        { } origin when KeepsLines => origin with { line = line },
        { } origin => origin,
    };

    public static SourceFile FromText(string path, string text) => new(path, () => Encoding.UTF8.GetBytes(text));

    public override string ToString() => Path;
}
