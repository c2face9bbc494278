using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// What is known of one class or interface: its members and the subclasses it lists. It writes and reads the class value,
    /// which is a type id and then members up to the end of the frame.
    /// </summary>
    internal sealed partial class DataType
    {
        public const int InvalidMemberIndex = -1;

        private readonly byte m_typeId;
        private readonly TypeId[] m_assignableTypes;
        private readonly ConstructorInfo? m_constructor;
        private Func<object>? m_create;

        public Type Type { get; }

        /// <summary>In write order.</summary>
        public DataMember[] Members { get; private set; } = [];

        public long GetDataSize(object instance, Writer writer)
        {
            DataMember[] members = ForClass(instance.GetType()).Members;
            long size = sizeof(byte) + members.Length * DataMember.HeaderSize;
            foreach (DataMember member in members)
                size += member.GetSize(instance, writer);
            return size;
        }

        public void WriteValues(object instance, Writer writer)
        {
            DataType dataType = ForClass(instance.GetType());
            writer.WriteByte(dataType.m_typeId);
            foreach (DataMember member in dataType.Members)
                member.WriteValue(instance, writer);
        }

        /// <summary>Creates the object that a stored type id stands for; false if this type does not know the id.</summary>
        public bool TryCreateInstance(byte typeId, [NotNullWhen(true)] out object? instance)
        {
            instance = ForId(typeId)?.CreateInstance();
            return instance is not null;
        }

        public object CreateInstance() =>
            (m_create ??= m_constructor is null || Type.IsAbstract ? throw MissingConstructor() : Accessors.Creator(m_constructor))();

        /// <summary>Reads a class value into an object. One of an unknown class leaves the object as it is.</summary>
        public void ReadValues(object instance, Reader reader)
        {
            var callbacks = instance as ICallbacks;
            callbacks?.BeforeDeserialize();
            if (ForId(reader.ReadByte()) is not { } stored)
                return;

            if (stored != this)
                callbacks?.BeforeDeserialize();
            stored.ReadMembers(instance, callbacks, reader);
            callbacks?.AfterDeserialize();
        }

        /// <summary>Whether an <see cref="AsAttribute"/> names the class, or a constructed form of a generic one.</summary>
        public bool Lists(Type subclass) => m_assignableTypes.Any(entry =>
            entry.Type == subclass || (entry.Type.IsGenericType && entry.Type.GetGenericTypeDefinition() == subclass));

        /// <summary>The description that an object of the given class is written with: its own if it is listed, else this one.</summary>
        public DataType ForClass(Type actual)
        {
            foreach (TypeId entry in m_assignableTypes)
            {
                if (ReferenceEquals(entry.Type, actual))
                    return entry.GetDataType();
            }
            return this;
        }

        /// <summary>The description that a stored type id stands for, or null.</summary>
        public DataType? ForId(byte typeId)
        {
            if (typeId == 0 || typeId == m_typeId)
                return this;

            foreach (TypeId entry in m_assignableTypes)
            {
                if (entry.Id == typeId)
                    return entry.GetDataType();
            }
            return null;
        }

        public int GetMemberIndex(ushort id)
        {
            for (int i = 0; i < Members.Length; i++)
            {
                if (Members[i].Id == id)
                    return i;
            }
            return InvalidMemberIndex;
        }

        private void ReadMembers(object instance, ICallbacks? callbacks, Reader reader)
        {
            DataMember[] members = Members;
            int next = 0;
            reader.EnterPath(this);
            while (reader.Remaining > 0)
            {
                (ushort id, bool isValueKind) = reader.ReadMemberHeader();

                // Data of the same build arrives in table order, so the search is rarely needed.
                int index = next < members.Length && members[next].Id == id ? next : GetMemberIndex(id);
                bool isKnown = index != InvalidMemberIndex;
                reader.SetPathIndex(index);
                callbacks?.BeforeSetValue(id, isKnown);
                if (isKnown)
                {
                    members[index].ReadValue(instance, reader);
                    next = index + 1;
                }
                else
                {
                    reader.SkipValue(isValueKind);
                }
                callbacks?.AfterSetValue(id, isKnown);
                reader.SetPathIndex(InvalidMemberIndex);
            }
            reader.LeavePath();
        }

        private ArgumentException MissingConstructor() => new($"Required default constructor for type '{Type.FullName}'");
    }
}
