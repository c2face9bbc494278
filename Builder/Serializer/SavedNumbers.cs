using System.Reflection;
using System.Text.RegularExpressions;
using Server;

namespace Builder;

/// <summary>
/// What saves, server calls and stored tables say instead of names: the number of every member, subclass and enumeration value.
/// The lines in Tests/SavedNumbers hold them fast, one file for each folder of the code, so that changes made side by side merge.
/// </summary>
public sealed partial class SavedNumbers
{
    private const BindingFlags OWN_MEMBERS =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Assembly[] s_assemblies = [typeof(GameStart).Assembly, typeof(GameServer).Assembly];

    private readonly string m_folder;
    private readonly HashSet<string> m_noted;
    private readonly Dictionary<string, Type> m_present = [];

    public SavedNumbers(string project)
    {
        m_folder = Path.Combine(project, "Tests", "SavedNumbers");
        m_noted = [.. Directory.GetFiles(m_folder, "*.txt").SelectMany(File.ReadLines).Where(line => line.Length > 0)];
        Type[] types = [.. s_assemblies.SelectMany(assembly => assembly.GetTypes())];
        foreach (Type type in types.Where(type => !type.IsEnum).Concat(types.SelectMany(StoredEnums).Distinct()))
        {
            foreach (string line in LinesOf(type))
                m_present.TryAdd(line, type);
        }
    }

    /// <summary>Lines that no code stands for any more: what was saved under them would be lost or misread.</summary>
    public IEnumerable<string> Broken => m_noted.Where(line => !m_present.ContainsKey(line)).Order(StringComparer.Ordinal);

    public IEnumerable<string> New => m_present.Keys.Where(line => !m_noted.Contains(line)).Order(StringComparer.Ordinal);

    /// <summary>Writes the files as the code stands now.</summary>
    public void Accept()
    {
        ILookup<string, string> files = m_present.ToLookup(line => $"{FolderOf(line.Value)}.txt", line => line.Key);
        foreach (string file in Directory.GetFiles(m_folder, "*.txt").Where(file => !files.Contains(Path.GetFileName(file))))
            File.Delete(file);
        foreach (IGrouping<string, string> file in files)
            File.WriteAllText(Path.Combine(m_folder, file.Key), string.Concat(file.Order(new ByNumber()).Select(line => line + "\n")));
    }

    private static IEnumerable<string> LinesOf(Type type)
    {
        string name = NameOf(type);
        if (type.IsEnum)
            return type.GetFields(BindingFlags.Static | BindingFlags.Public)
                .Select(value => $"{name} = {value.GetRawConstantValue()} {value.Name}");

        // The numbers of a base class count from the concrete one, so its place in the hierarchy is saved as well.
        string[] bases = [.. BasesOf(type).Select(NameOf)];
        string[] place = bases.Length > 0 && BasesOf(type).Any(level => StoredMembers(level).Any())
            ? [$"{name} : {string.Join(" : ", bases)}"] : [];
        return
        [
            .. place,
            .. type.GetCustomAttributes<AsAttribute>(inherit: false).Select(known => $"{name} as {known.Id} {NameOf(known.Type)}"),
            .. StoredMembers(type).Select(member => $"{name} {member.Number} {member.Info.Name} {NameOf(member.Type)}"),
        ];
    }

    private static IEnumerable<(int Number, MemberInfo Info, Type Type)> StoredMembers(Type type) =>
        from info in type.GetMembers(OWN_MEMBERS)
        let attribute = info.GetCustomAttribute<MemberAttribute>(inherit: false)
        where attribute != null
        select ((int)attribute.Id, info, info is FieldInfo field ? field.FieldType : ((PropertyInfo)info).PropertyType);

    private static IEnumerable<Type> BasesOf(Type type)
    {
        for (Type? level = type.BaseType; level != null && level != typeof(object); level = level.BaseType)
            yield return level;
    }

    private static IEnumerable<Type> StoredEnums(Type type) =>
        StoredMembers(type).SelectMany(member => PartsOf(member.Type))
            .Where(part => part.IsEnum && part.Assembly != typeof(object).Assembly);

    private static IEnumerable<Type> PartsOf(Type type) => type switch
    {
        { IsArray: true } => PartsOf(type.GetElementType()!),
        { IsGenericType: true } => type.GenericTypeArguments.SelectMany(PartsOf).Prepend(type),
        _ => [type],
    };

    /// <summary>The name as code writes it, with the classes around it.</summary>
    private static string NameOf(Type type)
    {
        if (type.IsArray)
            return $"{NameOf(type.GetElementType()!)}[{new string(',', type.GetArrayRank() - 1)}]";
        string name = type.Name.Split('`')[0];
        if (type.IsGenericType)
            name += $"<{string.Join(", ", type.GetGenericArguments().Select(NameOf))}>";
        return type is { IsNested: true, IsGenericParameter: false } ? $"{NameOf(type.DeclaringType!)}.{name}" : name;
    }

    /// <summary>Where a type is written; the first folder, if there are several. Namespaces end at the top folders.</summary>
    private static string FolderOf(Type type)
    {
        while (type.DeclaringType != null)
            type = type.DeclaringType;
        string file = CodeIndex.Of(type.Assembly.GetName().Name!).FilesOf(type).Order(StringComparer.Ordinal).First();
        return file[..file.LastIndexOf('/')].Replace('/', '.');
    }

    /// <summary>Sorts "X 2 …" before "X 10 …".</summary>
    private sealed partial class ByNumber : IComparer<string>
    {
        public int Compare(string? one, string? other) => string.CompareOrdinal(Padded(one), Padded(other));

        private static string Padded(string? line) => Number().Replace(line ?? "", number => number.Value.PadLeft(12, '0'), 1);

        [GeneratedRegex(@"(?<= )-?\d+\b")]
        private static partial Regex Number();
    }
}
