namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>The IEEE 754 pattern, so that negative zero and every NaN come back unchanged.</summary>
        private sealed class FloatType() : CompactHandler<float>(sizeof(float))
        {
            protected override ulong ToBits(float value) => BitConverter.SingleToUInt32Bits(value);

            protected override float FromBits(ulong bits) => BitConverter.UInt32BitsToSingle((uint)bits);
        }
    }
}
