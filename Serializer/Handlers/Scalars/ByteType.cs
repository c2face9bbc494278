/*
 * Stores bytes in the compact form, with bulk routines for whole spans. The bulk routines must
 * produce and accept the same bytes as the one-by-one path, which still serves single members and
 * takes over when a bulk read meets bad data. For example, 0, 5, 0 becomes 00 01 05 00: twice
 * three, less two zeros, makes four bytes.
 */
namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>Zero is 00, any other byte 01 and itself.</summary>
        private sealed class ByteType() : CompactHandler<byte>(sizeof(byte))
        {
            // A whole player record travels as an array of bytes, so these three spare each byte its two virtual calls.
            public override long GetElementsSize(ReadOnlySpan<byte> elements, Writer writer) =>
                2L * elements.Length - elements.Count((byte)0);

            public override void WriteElements(ReadOnlySpan<byte> elements, Writer writer)
            {
                Span<byte> target = writer.Reserve((int)GetElementsSize(elements, writer));
                int position = 0;
                foreach (byte element in elements)
                {
                    if (element != 0)
                        target[position++] = 1;
                    target[position++] = element;
                }
            }

            public override void ReadElements(Span<byte> elements, Reader reader)
            {
                // The reader stays where it is until the final SkipTo, so the general loop can
                // start again from the first element.
                ReadOnlySpan<byte> source = reader.Slice(reader.Position, reader.Remaining);
                int position = 0;
                for (int i = 0; i < elements.Length; i++)
                {
                    int count = position < source.Length ? source[position++] : -1;
                    // A count of -1 means that the data ran out; the second test catches a 1 with
                    // no byte behind it.
                    if (count is not (0 or 1) || position + count > source.Length)
                    {
                        // The general loop names the fault and its place.
                        base.ReadElements(elements, reader);
                        return;
                    }

                    elements[i] = count == 0 ? (byte)0 : source[position++];
                }
                reader.SkipTo(reader.Position + position);
            }

            protected override ulong ToBits(byte value) => value;

            protected override byte FromBits(ulong bits) => (byte)bits;
        }
    }
}
