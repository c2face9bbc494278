namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>A code unit in one to three bytes.</summary>
        private sealed class CharType() : CompactHandler<char>(sizeof(char))
        {
            protected override ulong ToBits(char value) => value;

            protected override char FromBits(ulong bits) => (char)bits;
        }
    }
}
