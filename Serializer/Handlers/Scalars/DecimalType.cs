using System.Runtime.InteropServices;

namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>
        /// A count byte and the 16-byte image without its trailing zeros. The image is flags, hi, lo, mid:
        /// the order in memory, not that of <see cref="decimal.GetBits(decimal)"/>.
        /// </summary>
        private sealed class DecimalType : Handler<decimal>
        {
            public override int GetSize(decimal value, Writer writer) => 1 + UsedBytes(in value).Length;

            public override void Write(decimal value, Writer writer)
            {
                ReadOnlySpan<byte> bytes = UsedBytes(in value);
                writer.WriteByte((byte)bytes.Length);
                writer.WriteBytes(bytes);
            }

            public override decimal Read(Reader reader)
            {
                int count = reader.ReadByte();
                if (count > sizeof(decimal))
                    throw new ArgumentException("Invalid data size");

                decimal value = default;
                reader.ReadBytes(count).CopyTo(MemoryMarshal.AsBytes(new Span<decimal>(ref value)));
                return value;
            }

            private static ReadOnlySpan<byte> UsedBytes(ref readonly decimal value) =>
                MemoryMarshal.AsBytes(new ReadOnlySpan<decimal>(in value)).TrimEnd((byte)0);
        }
    }
}
