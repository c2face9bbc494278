namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>False is 00, true 01 01; any value byte but zero reads as true.</summary>
        private sealed class BoolType() : CompactHandler<bool>(sizeof(byte))
        {
            protected override ulong ToBits(bool value) => value ? 1UL : 0UL;

            protected override bool FromBits(ulong bits) => bits != 0;
        }
    }
}
