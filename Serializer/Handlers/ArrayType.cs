/*
 * Stores arrays of any rank as one flat run of cells, which the handler of the element type
 * measures, writes and reads. GetContentSize and WriteContent go through the same parts, so a
 * change to the layout must be made in both and in Read. Read settles the shape before it creates
 * the array, then fills that array in place.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>A size prefix, the rank, the length of each dimension and the cells, the last index running fastest.</summary>
        private sealed class ArrayType<TArray, T>(Handler<T> element) : SizedHandler<TArray> where TArray : class
        {
            private readonly int m_rank = typeof(TArray).GetArrayRank();

            public override TArray? Read(Reader reader)
            {
                if (!reader.OpenCollection())
                    return null;

                // ReadRank lets only 1 to 32 through, so this takes at most 128 bytes of stack.
                Span<int> lengths = stackalloc int[ArrayShape.ReadRank(reader)];
                ArrayShape.ReadLengths(reader, lengths);
                // Without this check an array of the wrong rank would be created and filled before
                // the cast at the end failed.
                if (lengths.Length != m_rank)
                    throw new InvalidCastException($"An array of rank {lengths.Length} cannot be read as '{typeof(TArray)}'");

                // C# fixes the rank of an array expression at compile time, so ranks from 3 up are
                // created from the runtime type.
                Array array = lengths.Length switch
                {
                    1 => new T[lengths[0]],
                    2 => new T[lengths[0], lengths[1]],
                    _ => Array.CreateInstanceFromArrayType(typeof(TArray), lengths.ToArray()),
                };
                // The span covers the array's own memory: for lengths 2 and 3 it has six cells,
                // and the fourth read lands in [1, 0].
                element.ReadElements(Cells(array), reader);
                return (TArray)(object)array;
            }

            protected override long GetContentSize(TArray value, Writer writer)
            {
                var array = (Array)(object)value;
                // The 1 is the rank byte.
                long size = 1 + element.GetElementsSize(Cells(array), writer);
                for (int dimension = 0; dimension < m_rank; dimension++)
                    size += SizeCalculator.GetLengthSize(array.GetLength(dimension));
                return size;
            }

            protected override void WriteContent(TArray value, Writer writer)
            {
                var array = (Array)(object)value;
                writer.WriteByte((byte)m_rank);
                // Dimension 0 goes first, the order in which ReadLengths fills its span.
                for (int dimension = 0; dimension < m_rank; dimension++)
                    writer.WriteLength(array.GetLength(dimension));
                element.WriteElements(Cells(array), writer);
            }

            /// <summary>An array of any rank lies in memory in the stored order, so one flat loop serves them all.</summary>
            private static Span<T> Cells(Array array) =>
                MemoryMarshal.CreateSpan(ref Unsafe.As<byte, T>(ref MemoryMarshal.GetArrayDataReference(array)), array.Length);
        }
    }
}
