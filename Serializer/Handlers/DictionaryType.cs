/*
 * Stores a dictionary as a nullable, size-prefixed collection and rebuilds it entry by entry. The
 * key and value handlers are fetched once, when this handler is built, and do the work for each
 * entry. The size pass and the write pass must visit the entries in the same order, because nested
 * sizes are queued by the first and taken back by the second.
 */
namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>A size prefix, the count, and key and value of each entry in the order of enumeration.</summary>
        private sealed class DictionaryType<TKey, TValue> : SizedHandler<Dictionary<TKey, TValue>> where TKey : notnull
        {
            private readonly Handler<TKey> m_key = Get<TKey>();
            private readonly Handler<TValue> m_value = Get<TValue>();

            public override Dictionary<TKey, TValue>? Read(Reader reader)
            {
                int start = reader.Position;
                if (!reader.OpenCollection())
                    return null;

                // An entry takes at least two bytes, one for the key and one for the value.
                int stored = reader.Claim(reader.ReadLength(), bytesEach: 2);
                int count = Math.Min(stored, reader.Limits.Elements);
                var dictionary = new Dictionary<TKey, TValue>(count);
                reader.EnterPath(null);
                for (int i = 0; i < count; i++)
                {
                    reader.SetPathIndex(i);
                    // Arguments are evaluated left to right, so the key is read before the value,
                    // as written. Add throws on a repeated key.
                    dictionary.Add(m_key.Read(reader), m_value.Read(reader));
                }
                reader.LeavePath();
                // Entries beyond the limit are still unread here, so the reader needs the start of
                // the collection to leave it.
                if (count < stored)
                    reader.LeaveCollection(start);
                return dictionary;
            }

            protected override long GetContentSize(Dictionary<TKey, TValue> dictionary, Writer writer)
            {
                long size = SizeCalculator.GetLengthSize(dictionary.Count);
                foreach ((TKey key, TValue value) in dictionary)
                {
                    size += m_key.GetSize(key, writer);
                    size += m_value.GetSize(value, writer);
                }
                return size;
            }

            protected override void WriteContent(Dictionary<TKey, TValue> dictionary, Writer writer)
            {
                writer.WriteLength(dictionary.Count);
                foreach ((TKey key, TValue value) in dictionary)
                {
                    m_key.Write(key, writer);
                    m_value.Write(value, writer);
                }
            }
        }
    }
}
