/*
 * Stores an unsigned 16-bit number in the compact form by widening it to 64 bits and narrowing it
 * back.
 */
namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>One to three bytes.</summary>
        private sealed class UShortType() : CompactHandler<ushort>(sizeof(ushort))
        {
            protected override ulong ToBits(ushort value) => value;

            protected override ushort FromBits(ulong bits) => (ushort)bits;
        }
    }
}
