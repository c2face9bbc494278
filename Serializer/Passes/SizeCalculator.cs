using System.Numerics;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>The widths of size and count fields.</summary>
    internal static class SizeCalculator
    {
        /// <summary>The bytes of a number without its high zero ones; none for zero.</summary>
        public static int CountBytes(ulong value) => (71 - BitOperations.LeadingZeroCount(value)) >> 3;

        /// <summary>The width that holds <paramref name="value"/>; zero takes one byte here.</summary>
        public static int GetMinSize(int value) => CountBytes((uint)value | 1);

        /// <summary>The width that holds <paramref name="size"/> plus that width itself.</summary>
        public static int GetMinSize2(long size) => size switch
        {
            < 0xFF => 1,
            < 0xFFFE => 2,
            < 0xFFFFFD => 3,
            < 0x7FFFFFFC => 4,
            _ => throw TooLarge(size),
        };

        /// <summary>The size of a content together with its width byte and size field.</summary>
        public static int GetTotal(long contentSize) => (int)(1 + contentSize + GetMinSize2(1 + contentSize));

        /// <summary>The size of a count together with its width byte.</summary>
        public static int GetLengthSize(int length) => 1 + GetMinSize(length);

        public static ArgumentException TooLarge(long size) => new($"Invalid data size: {size}");
    }
}
