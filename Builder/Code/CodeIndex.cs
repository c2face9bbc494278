using System.Collections.Concurrent;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Builder;

/// <summary>
/// Who names whom in the compiled code of one project, with file and line. It knows what no search in the sources does: which of several
/// things with one name is meant, and what an inferred type is. What the compiler folds is no longer in there: constants, the values of
/// enumerations and <c>nameof</c>.
/// </summary>
public sealed class CodeIndex
{
    private static readonly ConcurrentDictionary<string, Lazy<CodeIndex>> s_known = new();

    private readonly Dictionary<string, List<string>> m_files = [];
    private readonly List<CodeUse> m_uses = [];
    private readonly Dictionary<TypeReference, string> m_names = [];
    private readonly Dictionary<string, string> m_texts = [];
    private readonly ILookup<string, CodeUse> m_byType;

    private CodeIndex(string project)
    {
        string library = Path.Combine(AppContext.BaseDirectory, project + ".dll");
        using var module = ModuleDefinition.ReadModule(library, new ReaderParameters { ReadSymbols = true });
        List<TypeDefinition> types = [.. module.GetTypes()];
        foreach (TypeDefinition type in types)
            ReadCode(type);
        foreach ((int token, string file) in TypesWithoutCode.Read(Path.ChangeExtension(library, ".pdb")))
            FilesOf(Written((TypeDefinition)module.LookupToken(token))).Add(Short(file));
        foreach (TypeDefinition type in types.Where(type => !IsGenerated(type)))
            ReadDeclarations(type);

        m_byType = m_uses.ToLookup(use => use.Type);
    }

    public IReadOnlyList<CodeUse> Uses => m_uses;

    /// <param name="project">Such as "Game". What it was compiled to lies beside this program.</param>
    public static CodeIndex Of(string project) => s_known.GetOrAdd(project, name => new Lazy<CodeIndex>(() => new CodeIndex(name))).Value;

    /// <summary>For a fault of the type as a whole.</summary>
    public static Place PlaceOf(Type type) => new(Of(type.Assembly.GetName().Name!).FilesOf(type)[0]);

    public IEnumerable<CodeUse> UsesOf(Type type) => m_byType[type.FullName!];

    public IEnumerable<CodeUse> UsesOf(Type type, string member) => UsesOf(type).Where(use => use.Name == member);

    /// <summary>The files that a type is written in, from the project's folder on.</summary>
    public IReadOnlyList<string> FilesOf(Type type) => m_files.GetValueOrDefault(type.FullName!) ?? [];

    private static string Short(string file) => Path.GetRelativePath(App.projectPath ?? ".", file).Replace('\\', '/');

    /// <summary>Closures and iterators are types of the compiler's own, inside the one that was written.</summary>
    private static bool IsGenerated(TypeDefinition type) => type.Name.StartsWith('<');

    private static TypeDefinition Written(TypeDefinition type) =>
        type.DeclaringType is { } outer && (IsGenerated(type) || IsGenerated(outer)) ? Written(outer) : type;

    /// <summary>"&lt;Open&gt;b__3_0" of a closure in Open, or the step of an iterator of that name.</summary>
    private static string Written(MethodDefinition method)
    {
        string name = method.Name.StartsWith('<') || !IsGenerated(method.DeclaringType) ? method.Name : method.DeclaringType.Name;
        return name.TrimStart('<').Split('>')[0] is { Length: > 0 } written ? written : method.Name;
    }

    private List<string> FilesOf(TypeDefinition type)
    {
        string name = NameOf(type);
        if (!m_files.TryGetValue(name, out List<string>? files))
            m_files[name] = files = [];
        return files;
    }

    private string NameOf(TypeReference type)
    {
        if (!m_names.TryGetValue(type, out string? name))
            m_names[type] = name = type.GetElementType().FullName.Replace('/', '+');
        return name;
    }

    private void ReadCode(TypeDefinition type)
    {
        TypeDefinition written = Written(type);
        List<string> files = FilesOf(written);
        foreach (MethodDefinition method in type.Methods.Where(method => method.HasBody))
        {
            SequencePoint[] lines = [.. method.DebugInformation.SequencePoints.Where(point => !point.IsHidden)];
            if (lines.Length == 0)
                continue;

            int line = 0;
            string user = NameOf(written), member = Written(method);
            Place place = PlaceOf(lines[0], files);
            ReadSignature(method, place, user, member);
            foreach (Instruction code in method.Body.Instructions)
            {
                while (line < lines.Length && lines[line].Offset <= code.Offset)
                    place = PlaceOf(lines[line++], files);
                Add(new CodeUse(place, user, member, "", "", code), code.Operand as MemberReference);
            }
        }
    }

    private static Place PlaceOf(SequencePoint line, List<string> files)
    {
        string file = Short(line.Document.Url);
        if (!files.Contains(file))
            files.Add(file);
        return new Place(file, line.StartLine);
    }

    private void ReadSignature(MethodDefinition method, Place place, string user, string member)
    {
        var use = new CodeUse(place, user, member, "", "", null);
        Add(use, method.ReturnType);
        foreach (ParameterDefinition parameter in method.Parameters)
            Add(use, parameter.ParameterType);
        ReadAttributes(use, method);
    }

    /// <summary>What was compiled to no code, so that the compiler has noted no line of it. Its name tells the line.</summary>
    private void ReadDeclarations(TypeDefinition type)
    {
        List<string> files = FilesOf(type);
        if (files.Count == 0 && type.DeclaringType is { } outer)
            files.AddRange(FilesOf(outer));

        var use = new CodeUse(PlaceOf($" {type.Name.Split('`')[0]}", files), NameOf(type), "", "", "", null);
        Add(use, type.BaseType);
        foreach (InterfaceImplementation contract in type.Interfaces)
            Add(use, contract.InterfaceType);
        ReadAttributes(use, type);
        foreach (FieldDefinition field in type.Fields.Where(field => !field.Name.StartsWith('<')))
        {
            CodeUse own = use with { Member = field.Name, Place = PlaceOf($" {field.Name}", files) };
            Add(own, field.FieldType);
            ReadAttributes(own, field);
        }

        foreach (PropertyDefinition property in type.Properties)
            ReadAttributes(use with { Member = property.Name }, property);
        foreach (MethodDefinition method in type.Methods.Where(method => !method.HasBody))
            ReadSignature(method, PlaceOf($" {method.Name.Replace("get_", "").Replace("set_", "")}", files), use.User, method.Name);
    }

    /// <summary>The first line with that text. No other is likely to come before a declaration.</summary>
    private Place PlaceOf(string text, List<string> files)
    {
        foreach (string file in files)
        {
            int start = TextOf(file).IndexOf(text, StringComparison.Ordinal);
            if (start >= 0)
                return new Place(file, TextOf(file).AsSpan(0, start).Count('\n') + 1);
        }

        return new Place(files.FirstOrDefault() ?? "");
    }

    /// <summary>Nothing for what the compiler's own generators write, and where the builder runs outside the repository.</summary>
    private string TextOf(string file)
    {
        if (!m_texts.TryGetValue(file, out string? text))
        {
            string path = Path.Combine(App.projectPath ?? "", file);
            m_texts[file] = text = File.Exists(path) ? File.ReadAllText(path) : "";
        }

        return text;
    }

    private void ReadAttributes(CodeUse use, ICustomAttributeProvider owner)
    {
        foreach (CustomAttribute attribute in owner.CustomAttributes)
        {
            Add(use, attribute.AttributeType);
            foreach (CustomAttributeArgument argument in attribute.ConstructorArguments)
                Add(use, argument.Value as TypeReference);
        }
    }

    /// <summary>Notes what is named, and each type within: a list of ships names the ship.</summary>
    private void Add(CodeUse use, MemberReference? named)
    {
        switch (named)
        {
            case null or GenericParameter:
                return;
            case GenericInstanceType generic:
                m_uses.Add(use with { Type = NameOf(generic) });
                AddAll(generic.GenericArguments);
                break;
            case TypeSpecification part:
                Add(use, part.ElementType);
                break;
            case TypeReference type:
                m_uses.Add(use with { Type = NameOf(type) });
                break;
            default:
                m_uses.Add(use with { Type = NameOf(named.DeclaringType), Name = named.Name });
                AddAll((named.DeclaringType as GenericInstanceType)?.GenericArguments);
                AddAll((named as GenericInstanceMethod)?.GenericArguments);
                break;
        }

        void AddAll(IEnumerable<TypeReference>? arguments)
        {
            foreach (TypeReference argument in arguments ?? [])
                Add(use, argument);
        }
    }
}
