namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>The bytes of the signed number with the same 64 bits.</summary>
        private sealed class ULongType() : CompactHandler<ulong>(sizeof(ulong))
        {
            protected override ulong ToBits(ulong value) => value;

            protected override ulong FromBits(ulong bits) => bits;
        }
    }
}
