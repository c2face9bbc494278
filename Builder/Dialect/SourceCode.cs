using System.Collections.Concurrent;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Builder;

/// <summary>
/// The project's own code as the compiler reads it. A file is parsed when it is asked for; only a question about a type needs all others.
/// </summary>
internal sealed class SourceCode
{
    private readonly string m_project;
    private readonly ConcurrentDictionary<string, SyntaxTree> m_trees = new();
    private readonly Lazy<Compilation> m_all;

    public SourceCode(string project)
    {
        m_project = project;
        m_all = new Lazy<Compilation>(Compile);
    }

    /// <summary>All but what builds generate.</summary>
    public IEnumerable<string> Files =>
        from folder in Directory.GetDirectories(m_project)
        where File.Exists(ProjectFile(Path.GetFileName(folder)))
        from file in Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories).Append(Path.Combine(m_project, "Usings.cs"))
        select file;

    public string NameOf(string file) => Path.GetRelativePath(m_project, file).Replace('\\', '/');

    public SyntaxTree Parse(string file) =>
        m_trees.GetOrAdd(file, static file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), path: file));

    public SemanticModel ModelOf(SyntaxTree tree) => m_all.Value.GetSemanticModel(tree);

    private string ProjectFile(string name) => Path.Combine(m_project, name, name + ".csproj");

    /// <summary>As one program: nothing runs it, and a type that isn't found is only a question without an answer.</summary>
    private CSharpCompilation Compile()
    {
        string generated = Path.Combine(m_project, "artifacts", "obj", "Tests", "debug", "Tests.GlobalUsings.g.cs");
        SyntaxTree[] trees = [.. Files.Append(generated).Distinct().Where(File.Exists).AsParallel().Select(Parse)];
        IEnumerable<string> libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(library => !File.Exists(ProjectFile(Path.GetFileNameWithoutExtension(library))));
        return CSharpCompilation.Create("All", trees, libraries.Select(library => MetadataReference.CreateFromFile(library)),
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));
    }
}
