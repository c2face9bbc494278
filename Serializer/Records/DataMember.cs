using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>One stored member of a record: a two-byte header and its value.</summary>
    internal abstract class DataMember(MemberDeclaration declaration)
    {
        public const int HeaderSize = 2;

        /// <summary>The full id: class level × 1024 + declared id.</summary>
        public ushort Id { get; } = declaration.FullId;

        public string Name => Info.Name;
        public Type Type => declaration.Type;
        public MemberInfo Info => declaration.Info;

        public static DataMember Create(MemberDeclaration declaration)
        {
            Handler handler = TypeHelper.Get(declaration.Type);
            return TypeHelper.Construct<DataMember>(typeof(DataMember<>), [declaration.Type], declaration, handler);
        }

        /// <summary>The size of the value, without the header.</summary>
        public abstract int GetSize(object instance, Writer writer);

        /// <summary>Writes header and value.</summary>
        public abstract void WriteValue(object instance, Writer writer);

        /// <summary>Reads the value behind the header and sets it.</summary>
        public abstract void ReadValue(object instance, Reader reader);
    }

    /// <summary>A member with typed access. Each accessor is compiled on first use: many records only ever travel one way.</summary>
    private sealed class DataMember<T>(MemberDeclaration declaration, Handler<T> handler) : DataMember(declaration)
    {
        private readonly bool m_isProperty = declaration.Info is PropertyInfo;
        private Func<object, T>? m_get;
        private Action<object, T>? m_set;

        public override int GetSize(object instance, Writer writer)
        {
            T? value = (m_get ??= Accessors.Getter<T>(Info))(instance);
            if (m_isProperty)
                writer.Keep(value);
            return IsOwner(value, instance) ? sizeof(byte) : handler.GetSize(value, writer);
        }

        public override void WriteValue(object instance, Writer writer)
        {
            T? value = m_isProperty ? writer.TakeKept<T>() : m_get!(instance);
            writer.WriteUnsigned(typeof(T).IsValueType ? Id | (uint)IgnoreDataSizeBlockMark << 8 : Id, HeaderSize);
            if (IsOwner(value, instance))
                writer.WriteByte(SELF_MARKER);
            else
                handler.Write(value, writer);
        }

        public override void ReadValue(object instance, Reader reader)
        {
            bool isOwner = !typeof(T).IsValueType && reader.PeekByte() == SELF_MARKER;
            if (isOwner)
                reader.ReadByte();
            (m_set ??= Accessors.Setter<T>(Info))(instance, isOwner ? (T)instance : handler.Read(reader));
        }

        private static bool IsOwner(T value, object instance) => !typeof(T).IsValueType && ReferenceEquals(value, instance);
    }
}
