using System.Collections.Concurrent;
using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    internal sealed partial class DataType
    {
        private static readonly ConcurrentDictionary<Type, DataType> s_dataTypes = new();
        private static readonly Dictionary<Type, DataType> s_unfinished = [];
        private static readonly Lock s_mutex = new();

        private DataType(Type type)
        {
            Type = type;
            m_typeId = GetTypeId(type);
            m_assignableTypes = [.. TryGetAsAttributeParams(type).Where(entry => type.IsAssignableFrom(entry.Type))];
            m_constructor = type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes);
            if (m_constructor is null && m_assignableTypes.Length == 0)
                throw MissingConstructor();
        }

        /// <summary>Whether this thread is in the middle of describing a type.</summary>
        public static bool IsRegistering => s_mutex.IsHeldByCurrentThread;

        /// <summary>The description of a class or interface, registered on first use with the types of its members.</summary>
        public static DataType Get(Type type)
        {
            if (s_dataTypes.TryGetValue(type, out DataType? known))
                return known;

            lock (s_mutex)
                return s_dataTypes.GetValueOrDefault(type) ?? s_unfinished.GetValueOrDefault(type) ?? Register(type);
        }

        /// <summary>
        /// A type may contain itself, also through others, so it is listed before its members are built. All types of one
        /// registration may lead to each other: they are published together, or not at all.
        /// </summary>
        private static DataType Register(Type type)
        {
            bool isOutermost = s_unfinished.Count == 0;
            try
            {
                DataType dataType = s_unfinished[type] = new DataType(type);
                dataType.InitMembers();
                if (isOutermost)
                {
                    foreach (DataType finished in s_unfinished.Values)
                        s_dataTypes[finished.Type] = finished;
                }
                return dataType;
            }
            finally
            {
                if (isOutermost)
                    s_unfinished.Clear();
            }
        }

        private void InitMembers()
        {
            if (MemberDeclaration.LevelsOf(Type).Count() > MaxInheritanceDepth)
                throw new ArgumentException($"Max inheritance depth = {MaxInheritanceDepth}");

            List<MemberDeclaration> declarations = MemberDeclaration.Of(Type);
            Members = [.. declarations.Select(Build)];

            DataMember Build(MemberDeclaration declaration)
            {
                try
                {
                    declaration.Check(declarations);
                    return DataMember.Create(declaration);
                }
                catch (ArgumentException error) when (!error.Data.Contains(MEMBER_PATH))
                {
                    error.Data[MEMBER_PATH] = declaration.Path;
                    throw;
                }
            }
        }
    }
}
