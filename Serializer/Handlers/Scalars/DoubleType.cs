namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>The IEEE 754 pattern in up to nine bytes; only positive zero is a single one.</summary>
        private sealed class DoubleType() : CompactHandler<double>(sizeof(double))
        {
            protected override ulong ToBits(double value) => BitConverter.DoubleToUInt64Bits(value);

            protected override double FromBits(ulong bits) => BitConverter.UInt64BitsToDouble(bits);
        }
    }
}
