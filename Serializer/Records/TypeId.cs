using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>The id that an <see cref="AsAttribute"/> of a class, its bases or its interfaces gives it; 0 if none does.</summary>
    public static byte GetTypeId(Type type)
    {
        byte typeId = 0;
        var seen = new HashSet<byte>();
        foreach (Type carrier in type.GetInterfaces().Prepend(type))
        {
            foreach (TypeId entry in TryGetAsAttributeParams(carrier))
            {
                bool namesType = entry.Type == type;
                if (!seen.Add(entry.Id) && !(namesType && carrier == type))
                    throw DeclaredTwice(entry.Id, carrier);
                if (namesType && typeId != 0 && typeId != entry.Id)
                    throw DeclaredTwice(type.Name, carrier);
                if (namesType)
                    typeId = entry.Id;
            }
        }
        return typeId;

        static ArgumentException DeclaredTwice(object what, Type carrier) =>
            new($"Type identifier '{what}' declared more than once for type {carrier.Name}");
    }

    /// <summary>The subclasses that a type and its base classes list, its own first.</summary>
    private static List<TypeId> TryGetAsAttributeParams(Type carrier) =>
    [
        .. carrier.GetCustomAttributes<AsAttribute>(inherit: true).Select(declaration => declaration.Id > 0
            ? new TypeId(declaration.Id, declaration.Type)
            : throw new ArgumentException("Type identifier must be greater than 0")),
    ];

    /// <summary>A subclass under its stored id. It is registered only when the first of its objects turns up.</summary>
    private sealed class TypeId(byte id, Type type)
    {
        private DataType? m_dataType;

        public byte Id => id;
        public Type Type => type;

        public DataType GetDataType() => m_dataType ??= DataType.Get(type);
    }
}
