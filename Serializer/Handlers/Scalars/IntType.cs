namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>One to five bytes; a negative number takes all five.</summary>
        private sealed class IntType() : CompactHandler<int>(sizeof(int))
        {
            protected override ulong ToBits(int value) => (uint)value;

            protected override int FromBits(ulong bits) => (int)bits;
        }
    }
}
