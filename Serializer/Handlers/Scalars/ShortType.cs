namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>One to three bytes; a negative number takes all three.</summary>
        private sealed class ShortType() : CompactHandler<short>(sizeof(short))
        {
            protected override ulong ToBits(short value) => (ushort)value;

            protected override short FromBits(ulong bits) => (short)bits;
        }
    }
}
