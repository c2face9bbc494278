namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>
        /// Zero is 01, any other value 02 and its byte. This first byte is no count, so a reader cannot skip an unknown member of
        /// this type: records keep signed bytes in collections only.
        /// </summary>
        private sealed class SByteType : Handler<sbyte>
        {
            private const byte ZERO = 1;
            private const byte NON_ZERO = 2;

            public override int GetSize(sbyte value, Writer writer) => value == 0 ? 1 : 2;

            public override void Write(sbyte value, Writer writer)
            {
                writer.WriteByte(value == 0 ? ZERO : NON_ZERO);
                if (value != 0)
                    writer.WriteByte((byte)value);
            }

            public override sbyte Read(Reader reader) => reader.ReadByte() switch
            {
                ZERO => 0,
                NON_ZERO => (sbyte)reader.ReadByte(),
                var other => throw Reader.InvalidCount(other),
            };
        }
    }
}
