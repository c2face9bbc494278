namespace Serializer;

public static partial class Rududa
{
    /// <summary>Reads the shape of an array and refuses one that the data cannot fill or the runtime cannot create.</summary>
    private static class ArrayShape
    {
        private const int MAX_RANK = 32;

        public static int ReadRank(Reader reader)
        {
            int rank = reader.ReadByte();
            return rank is >= 1 and <= MAX_RANK ? rank : throw new ArgumentException($"Invalid array rank: {rank}");
        }

        /// <summary>Fills in the length of each dimension and returns the number of cells.</summary>
        public static int ReadLengths(Reader reader, Span<int> lengths)
        {
            const long TOO_MANY = uint.MaxValue + 1L;
            long cells = 1;
            bool isCreatable = true;
            foreach (ref int length in lengths)
            {
                length = (int)reader.ReadLength();
                if (length < 0)
                    throw new ArgumentException($"Invalid array length: {(uint)length}");

                // The runtime multiplies in this order and gives up on the way, even if a later zero makes the array empty.
                cells = Math.Min(cells * length, TOO_MANY);
                isCreatable &= cells < TOO_MANY && length <= Array.MaxLength;
            }

            int count = reader.Claim(cells);
            return isCreatable ? count : throw new ArgumentException($"Invalid array shape: {string.Join(" x ", lengths.ToArray())}");
        }
    }
}
