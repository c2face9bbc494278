namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>One to nine bytes; a negative number takes all nine.</summary>
        private sealed class LongType() : CompactHandler<long>(sizeof(long))
        {
            protected override ulong ToBits(long value) => (ulong)value;

            protected override long FromBits(ulong bits) => (long)bits;
        }
    }
}
