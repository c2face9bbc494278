using System.Buffers.Binary;
using System.Runtime.CompilerServices;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>One call of <see cref="Serialize"/>: what the size pass noted, and the array that the write pass fills.</summary>
    internal sealed class Writer : PooledContext<Writer>
    {
        public Nesting Nesting;

        private readonly QueueWithIndexer<object?> m_references = new();
        private readonly QueueWithIndexer<UInt128> m_scalars = new(); // wide enough for every value kind
        private byte[] m_data = [];
        private int m_position, m_end;

        /// <summary>The totals of objects and collections, outer before inner.</summary>
        public QueueWithIndexer<int> Sizes { get; } = new();

        public int Position => m_position;

        public static IndexOutOfRangeException ValueChanged() => new("The value changed while it was being serialized");

        /// <summary>Keeps a property's value from the size pass, so that its getter runs only once.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void Keep<T>(T value)
        {
            if (typeof(T).IsValueType)
            {
                UInt128 slot = default;
                Unsafe.As<UInt128, T>(ref slot) = value;
                m_scalars.Enqueue(slot);
            }
            else
            {
                m_references.Enqueue(value);
            }
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public T TakeKept<T>()
        {
            if (!typeof(T).IsValueType)
                return (T)m_references.Dequeue()!;

            UInt128 slot = m_scalars.Dequeue();
            return Unsafe.As<UInt128, T>(ref slot);
        }

        /// <summary>Ends the size pass: obtains the output, which may be longer than asked for, and writes its header.</summary>
        public void Begin(long size, Func<int, byte[]> allocate)
        {
            if (HeaderSize + size > Array.MaxLength)
                throw SizeCalculator.TooLarge(size);

            m_data = allocate(m_end = HeaderSize + (int)size);
            WriteHeader(m_data, ref m_position);
        }

        public ArraySegment<byte> Finish() => m_position == m_end ? new(m_data, 0, m_end) : throw ValueChanged();

        public void WriteByte(byte value) => m_data[m_position++] = value;

        public void WriteBytes(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Reserve(bytes.Length));

        /// <summary>The next bytes of the output, for the caller to fill.</summary>
        public Span<byte> Reserve(int count)
        {
            if (count > m_end - m_position)
                throw ValueChanged();
            m_position += count;
            return m_data.AsSpan(m_position - count, count);
        }

        /// <summary>Writes the <paramref name="count"/> low bytes of a number, least significant first.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void WriteUnsigned(ulong value, int count)
        {
            // One wide store is faster than a loop; what it writes too much, the next values overwrite.
            if (BinaryPrimitives.TryWriteUInt64LittleEndian(m_data.AsSpan(m_position), value))
            {
                m_position += count;
                return;
            }

            for (int i = 0; i < count; i++)
                WriteByte((byte)(value >> (8 * i)));
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void WriteCounted(ulong value, int count)
        {
            WriteByte((byte)count);
            WriteUnsigned(value, count);
        }

        /// <summary>Writes a total, a count or a dimension behind its width. Unlike a scalar, zero takes a byte too.</summary>
        public void WriteLength(int length) => WriteCounted((uint)length, SizeCalculator.GetMinSize(length));

        protected override void Reset()
        {
            Sizes.Clear();
            m_references.Clear();
            m_scalars.Clear();
            m_data = [];
            m_position = 0;
            Nesting = default;
        }
    }
}
