using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// One read. It trusts no stored number: the position only moves forward and never leaves the object that is being read.
    /// </summary>
    internal sealed class Reader : PooledContext<Reader>
    {
        private const int MAX_WIDTH = 4;
        private const int WIDTH_MASK = 0x0F;

        private byte[] m_data = [];
        private int m_end;
        private long m_unclaimedBytes;
        private Nesting m_nesting;
        private (DataType? Owner, int Index)[] m_path = new (DataType?, int)[16];
        private int m_pathLength;

        public ReadLimits Limits { get; set; } = ReadLimits.None;

        public int Position { get; private set; }

        /// <summary>The bytes up to the end of the current object.</summary>
        public int Remaining => m_end - Position;

        public static IndexOutOfRangeException OutOfRange() => new("A stored value does not fit into the data that holds it");

        public static ArgumentException InvalidCount(int count) => new($"Rududa.Read - Invalid data size = {count}");

        /// <summary>Checks the header, opens the envelope and stops at the top-level value.</summary>
        /// <param name="data">Starts where its array starts.</param>
        public void Open(ArraySegment<byte> data)
        {
            if (data[0] != Version)
                throw new ArgumentException($"Invalid version {data[0]}");
            if (data.Count < HeaderSize)
                throw OutOfRange();

            if ((data[1] & (byte)FormatFlags.LZ4Compression) != 0 && LZ4DecodeFunc is not null)
                data = LZ4Decode(data.Count == data.Array!.Length ? data.Array : data.ToArray());
            m_data = data.Array!;
            m_unclaimedBytes = m_end = data.Count;
            Position = HeaderSize;
        }

        public byte PeekByte() => Position < m_end ? m_data[Position] : throw OutOfRange();

        public byte ReadByte() => Position < m_end ? m_data[Position++] : throw OutOfRange();

        public ReadOnlySpan<byte> ReadBytes(int count) => Slice(Advance(count), count);

        public ReadOnlySpan<byte> Slice(int start, int count) => m_data.AsSpan(start, count);

        public void SkipTo(int end) => Advance(end - Position);

        /// <summary>Reads a number of up to eight bytes, least significant first.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public ulong ReadUnsigned(int count)
        {
            int start = Advance(count);
            if (BinaryPrimitives.TryReadUInt64LittleEndian(m_data.AsSpan(start), out ulong value))
                return count == sizeof(ulong) ? value : value & ((1UL << (8 * count)) - 1);

            for (int i = 0; i < count; i++)
                value |= (ulong)m_data[start + i] << (8 * i);
            return value;
        }

        /// <summary>Reads the size field behind a first byte and returns the position at which its value ends.</summary>
        public int ReadEnd(int width)
        {
            if (width is < 1 or > MAX_WIDTH)
                throw OutOfRange();

            long contentSize = (long)ReadUnsigned(width) - 1 - width;
            return contentSize >= 0 && contentSize <= Remaining ? Position + (int)contentSize : throw OutOfRange();
        }

        /// <summary>Steps over the size prefix of a collection, whose elements tell their own ends. False for null.</summary>
        public bool OpenCollection()
        {
            byte width = ReadByte();
            Advance(width);
            return width != NullReference;
        }

        /// <summary>Steps over the elements that were not read, by the size in front of the collection.</summary>
        /// <param name="start">Where <see cref="OpenCollection"/> began.</param>
        public void LeaveCollection(int start)
        {
            byte width = m_data[start];
            if (width > MAX_WIDTH)
                throw OutOfRange();

            long size = 0;
            for (int i = 0; i < width; i++)
                size |= (long)m_data[start + 1 + i] << (8 * i);
            SkipTo(size <= m_end - start ? start + (int)size : throw OutOfRange());
        }

        /// <summary>Reads a count or a dimension behind its width.</summary>
        public uint ReadLength()
        {
            ReadOnlySpan<byte> bytes = ReadBytes(ReadByte());
            uint length = 0;
            for (int i = 0; i < bytes.Length; i++)
                length += (uint)bytes[i] << (8 * (i % MAX_WIDTH));
            return length;
        }

        /// <summary>
        /// Admits a collection before it is allocated. Each element has a first byte of its own, so all counts together
        /// cannot exceed the data; otherwise a thousand nested lists could each claim the same bytes.
        /// </summary>
        public int Claim(long count, int bytesEach = 1)
        {
            m_unclaimedBytes -= count * bytesEach;
            return count * bytesEach <= Remaining && m_unclaimedBytes >= 0 ? (int)count : throw OutOfRange();
        }

        public (ushort Id, bool IsValueKind) ReadMemberHeader()
        {
            const int VALUE_MARK = IgnoreDataSizeBlockMark << 8;
            ushort header = BinaryPrimitives.ReadUInt16LittleEndian(ReadBytes(DataMember.HeaderSize));
            return ((ushort)(header & ~VALUE_MARK), (header & VALUE_MARK) != 0);
        }

        /// <summary>Steps over a value of unknown type by its framing.</summary>
        public void SkipValue(bool isValueKind)
        {
            byte first = ReadByte();
            if (isValueKind)
                Advance(first);
            else if (first != SELF_MARKER && (first & WIDTH_MASK) != 0)
                SkipTo(ReadEnd(first & WIDTH_MASK));
        }

        /// <summary>Confines reading to a nested object; returns what <see cref="LeaveFrame"/> needs.</summary>
        public int EnterFrame(int end)
        {
            m_nesting.Enter();
            int outerEnd = m_end;
            m_end = end;
            return outerEnd;
        }

        /// <summary>Continues behind the nested object, however much of it was read.</summary>
        public void LeaveFrame(int outerEnd)
        {
            m_nesting.Leave();
            Position = m_end;
            m_end = outerEnd;
        }

        /// <summary>
        /// Opens a step of the member path: in a record, or in a collection for null. A failure leaves the steps standing.
        /// </summary>
        public void EnterPath(DataType? owner)
        {
            if (m_pathLength == m_path.Length)
                Array.Resize(ref m_path, 2 * m_pathLength);
            m_path[m_pathLength++] = (owner, DataType.InvalidMemberIndex);
        }

        public void SetPathIndex(int index) => m_path[m_pathLength - 1].Index = index;

        public void LeavePath() => m_pathLength--;

        public string DescribePath(Type root)
        {
            var path = new StringBuilder(NameOf(root));
            foreach ((DataType? owner, int index) in m_path.AsSpan(0, m_pathLength))
            {
                if (index != DataType.InvalidMemberIndex)
                    path.Append(owner is null ? $"[{index}]" : $".{owner.Members[index].Name}");
            }
            return path.ToString();
        }

        protected override void Reset()
        {
            m_data = [];
            Limits = ReadLimits.None;
            m_nesting = default;
            Position = m_end = m_pathLength = 0;
        }

        /// <summary>Consumes bytes and returns where they start.</summary>
        private int Advance(int count)
        {
            if ((uint)count > (uint)Remaining)
                throw OutOfRange();

            int start = Position;
            Position = start + count;
            return start;
        }
    }
}
