namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>Zero is 00, any other byte 01 and itself.</summary>
        private sealed class ByteType() : CompactHandler<byte>(sizeof(byte))
        {
            protected override ulong ToBits(byte value) => value;

            protected override byte FromBits(ulong bits) => (byte)bits;
        }
    }
}
