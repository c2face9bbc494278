/*
 * Stores a class value through the description of its declared type. A nested value has a size
 * prefix and is read inside a frame; the top-level value has neither. Both root methods for
 * writing bypass the size queue, so the size pass and the write pass stay in step.
 */
namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>A class value: nested behind a size prefix, or bare to the end of the array at the top level.</summary>
        private sealed class ObjectType<T> : SizedHandler<T> where T : class
        {
            private readonly DataType m_dataType = DataType.Get(typeof(T));

            public override long GetRootSize(object value, Writer writer) => m_dataType.GetDataSize(value, writer);

            public override void WriteRoot(object value, Writer writer) => m_dataType.WriteValues(value, writer);

            public override T? ReadRoot(T? target, Reader reader)
            {
                object? instance = target;
                // The type id is only peeked at, because ReadValues starts at that same byte. A
                // given target is filled in place and no instance is created.
                if (instance is not null || m_dataType.TryCreateInstance(reader.PeekByte(), out instance))
                    m_dataType.ReadValues(instance, reader);
                return (T?)instance;
            }

            public override T? Read(Reader reader)
            {
                byte width = reader.ReadByte();
                if (width == NullReference)
                    return null;

                // Members are read up to the end of the frame, so the end of the enclosing one is
                // kept and handed back afterwards.
                int outerEnd = reader.EnterFrame(reader.ReadEnd(width));
                T? instance = ReadRoot(null, reader);
                reader.LeaveFrame(outerEnd);
                return instance;
            }

            protected override long GetContentSize(T value, Writer writer)
            {
                writer.Nesting.Enter();
                long size = m_dataType.GetDataSize(value, writer);
                writer.Nesting.Leave();
                return size;
            }

            protected override void WriteContent(T value, Writer writer)
            {
                writer.Nesting.Enter();
                m_dataType.WriteValues(value, writer);
                writer.Nesting.Leave();
            }
        }
    }
}
