namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>The bytes of the signed number with the same 32 bits.</summary>
        private sealed class UIntType() : CompactHandler<uint>(sizeof(uint))
        {
            protected override ulong ToBits(uint value) => value;

            protected override uint FromBits(ulong bits) => (uint)bits;
        }
    }
}
