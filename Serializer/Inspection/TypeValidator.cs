using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>Checks the records of a module in the background; the result has one line for each fault.</summary>
    public static Task<IReadOnlyList<string>> ValidateTypes(Module module) => Task.Run(() => ValidateTypes(module.GetTypes()));

    /// <summary>Checks the declarations of all records among the types, and writes and reads a fresh instance of each.</summary>
    public static IReadOnlyList<string> ValidateTypes(IEnumerable<Type> types) => new TypeValidator(types).Run();

    /// <summary>Finds what would otherwise fail at the first save, or lose data without a word.</summary>
    private sealed class TypeValidator(IEnumerable<Type> types)
    {
        private readonly Dictionary<Type, List<MemberDeclaration>> m_records = types
            .Select(type => KeyValuePair.Create(type, MemberDeclaration.Of(type)))
            .Where(record => record.Value.Count > 0)
            .ToDictionary();

        private readonly HashSet<Type> m_checkedBases = [];
        private readonly SortedSet<string> m_faults = new(StringComparer.Ordinal);

        public List<string> Run()
        {
            foreach ((Type type, List<MemberDeclaration> members) in m_records)
            {
                foreach (MemberDeclaration member in members)
                    Collect(member.Path, () => CheckMember(member, members));
                if (!type.IsAbstract && !type.ContainsGenericParameters)
                    Collect(NameOf(type), () => Deserialize(Serialize(DataType.Get(type).CreateInstance()), type));
            }
            return [.. m_faults];
        }

        private void CheckMember(MemberDeclaration member, List<MemberDeclaration> all)
        {
            member.Check(all);
            TypeHelper.Get(member.Type);
            if (Type.GetTypeCode(member.Type) == TypeCode.SByte)
                m_faults.Add($"{member.Path}: a build that lacks this sbyte member could not skip it; use a wider type");
            CheckSubclasses(member.Type);
        }

        private void CheckSubclasses(Type declared)
        {
            if (declared.IsArray)
            {
                CheckSubclasses(declared.GetElementType()!);
            }
            else if (IsGenericList(declared) || IsGenericDictionary(declared))
            {
                Array.ForEach(declared.GenericTypeArguments, CheckSubclasses);
            }
            else if (IsRecord(declared) && declared != typeof(object) && m_checkedBases.Add(declared))
            {
                foreach (Type subclass in m_records.Keys.Where(type => IsLostUnder(declared, type)))
                    m_faults.Add($"{NameOf(subclass)}: no As attribute of {NameOf(declared)} names it, so storing it loses members");
            }
        }

        private bool IsLostUnder(Type declared, Type subclass)
        {
            if (subclass == declared || subclass.IsAbstract || !declared.IsAssignableFrom(subclass))
                return false;

            var dataType = DataType.Get(declared);
            bool needsOwnId = declared.IsAbstract || m_records[subclass].Count > dataType.Members.Length;
            return needsOwnId && !dataType.Lists(subclass);
        }

        /// <summary>A fault is filed under the member that has it, so it is told once however many records lead there.</summary>
        private void Collect(string place, Action check)
        {
            try
            {
                check();
            }
            catch (Exception error)
            {
                m_faults.Add($"{error.Data[MEMBER_PATH] ?? place}: {error.Message}");
            }
        }
    }
}
