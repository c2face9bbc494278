namespace Serializer;

public static partial class Rududa
{
    /// <summary>A scalar that is stored as its bit pattern: a count byte, then the bytes without the high zero ones.</summary>
    internal abstract class CompactHandler<T>(int width) : Handler<T> where T : struct
    {
        public sealed override int GetSize(T value, Writer writer) => 1 + SizeCalculator.CountBytes(ToBits(value));

        public sealed override void Write(T value, Writer writer)
        {
            ulong bits = ToBits(value);
            writer.WriteCounted(bits, SizeCalculator.CountBytes(bits));
        }

        public sealed override T Read(Reader reader)
        {
            int count = reader.ReadByte();
            return count <= width ? FromBits(reader.ReadUnsigned(count)) : throw Reader.InvalidCount(count);
        }

        /// <summary>The pattern without sign extension, so that it never exceeds the type's width.</summary>
        protected abstract ulong ToBits(T value);

        protected abstract T FromBits(ulong bits);
    }
}
