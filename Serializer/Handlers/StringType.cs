/*
 * Stores a string as its UTF-16 memory, aligned to two bytes within the array. Write decides from
 * its position where the padding byte goes and marks that in the first byte, which Read uses to
 * find the text. Sizes are computed afresh in both passes, so strings take no slot in the size
 * queue.
 */
using System.Runtime.InteropServices;

namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>
        /// A size prefix and raw UTF-16 code units that start at an even position of the whole array. One zero byte stands either
        /// before or behind them, so the size is the same wherever the string lands.
        /// </summary>
        private sealed class StringType : Handler<string?>
        {
            /// <summary>
            /// Shares the first byte with the width of the size and must be masked off before that
            /// width is used.
            /// </summary>
            private const byte ForwardPaddingMark = 0x80;
            private const byte PaddingValue = 0;

            public override int GetSize(string? value, Writer writer) =>
                value is null ? MinDataSize : SizeCalculator.GetTotal(2L * value.Length + 1);

            public override void Write(string? value, Writer writer)
            {
                if (value is null)
                {
                    writer.WriteByte(NullReference);
                    return;
                }

                int total = GetSize(value, writer);
                int width = SizeCalculator.GetMinSize(total);
                // The text would start after the first byte and the size. For "ab" the total is 7
                // and the width 1: at position 0 the text starts at 2 and the padding follows it,
                // at position 1 it would start at 3, so the padding goes in front.
                bool padsInFront = int.IsOddInteger(writer.Position + 1 + width);
                writer.WriteByte((byte)(padsInFront ? width | ForwardPaddingMark : width));
                writer.WriteUnsigned((uint)total, width);
                if (padsInFront)
                    writer.WriteByte(PaddingValue);
                writer.WriteBytes(MemoryMarshal.AsBytes(value.AsSpan()));
                if (!padsInFront)
                    writer.WriteByte(PaddingValue);
            }

            public override string? Read(Reader reader)
            {
                byte first = reader.ReadByte();
                if (first == NullReference)
                    return null;

                int end = reader.ReadEnd(first & ~ForwardPaddingMark);
                int length = (end - reader.Position - 1) / 2;
                int start = ((first & ForwardPaddingMark) != 0 ? reader.Position + 1 : reader.Position) & ~1;
                // Skipping goes by the stored end, so a text cut down to the limit is still passed
                // over whole.
                reader.SkipTo(end);
                return new string(MemoryMarshal.Cast<byte, char>(reader.Slice(start, 2 * Math.Min(length, reader.Limits.Text))));
            }
        }
    }
}
