using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>A field or property that carries a <see cref="MemberAttribute"/>, seen from one concrete class.</summary>
    /// <param name="Info">The field or property.</param>
    /// <param name="Level">0 for the class itself, 1 for its base class, and so on.</param>
    /// <param name="DeclaredId">The number in the attribute.</param>
    internal sealed record MemberDeclaration(MemberInfo Info, int Level, ushort DeclaredId)
    {
        private const BindingFlags OWN_MEMBERS =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

        public ushort FullId => (ushort)(Level * MaxMemberId + DeclaredId);
        public Type Type => Info is FieldInfo stored ? stored.FieldType : ((PropertyInfo)Info).PropertyType;
        public string Path => $"{NameOf(Info.DeclaringType!)}.{Info.Name}";

        /// <summary>The class and its bases below <see cref="object"/>, most derived first.</summary>
        public static IEnumerable<Type> LevelsOf(Type type)
        {
            for (Type? level = type; level is not null && level != typeof(object); level = level.BaseType)
                yield return level;
        }

        /// <summary>All members in write order: level by level, fields before properties, each as declared.</summary>
        public static List<MemberDeclaration> Of(Type type) =>
        [
            .. from level in LevelsOf(type).Index()
               from info in level.Item.GetFields(OWN_MEMBERS).Concat<MemberInfo>(level.Item.GetProperties(OWN_MEMBERS))
               let attribute = info.GetCustomAttribute<MemberAttribute>(inherit: false)
               where attribute is not null
               let declaration = new MemberDeclaration(info, level.Index, attribute.Id)
               where !declaration.Type.ContainsGenericParameters
               orderby level.Index, info is PropertyInfo, info.MetadataToken
               select declaration,
        ];

        /// <summary>Throws if the member cannot stand in one table with those before it.</summary>
        public void Check(IEnumerable<MemberDeclaration> all)
        {
            if (DeclaredId >= MaxMemberId)
                throw new ArgumentException($"Member identifier must be less than {MaxMemberId}");
            if (all.First(other => other.Level == Level && other.DeclaredId == DeclaredId) != this)
                throw new ArgumentException($"Member of '{Info.DeclaringType}' with identifier {DeclaredId} is already declared");
            if (Info is PropertyInfo property && (!property.CanRead || !property.CanWrite || property.GetIndexParameters().Length > 0))
                throw new ArgumentException($"Property '{Path}' needs a getter and a setter");
        }
    }
}
