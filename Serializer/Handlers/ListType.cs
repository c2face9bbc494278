/*
 * Stores a list as a nullable, size-prefixed collection. Both directions hand the list's own
 * memory to the element handler as a span, so a type with a bulk routine, such as byte, avoids the
 * loop over single elements. The list must not change its length while such a span is in use.
 */
using System.Runtime.InteropServices;

namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>A size prefix, the count and the elements.</summary>
        private sealed class ListType<T> : SizedHandler<List<T>>
        {
            private readonly Handler<T> m_element = Get<T>();

            public override List<T>? Read(Reader reader)
            {
                int start = reader.Position;
                if (!reader.OpenCollection())
                    return null;

                int stored = reader.Claim(reader.ReadLength());
                int count = Math.Min(stored, reader.Limits.Elements);
                var list = new List<T>(count);
                // The span covers counted elements only, so the count is set before reading;
                // otherwise it would be empty.
                CollectionsMarshal.SetCount(list, count);
                m_element.ReadElements(CollectionsMarshal.AsSpan(list), reader);
                if (count < stored)
                    reader.LeaveCollection(start);
                return list;
            }

            protected override long GetContentSize(List<T> list, Writer writer) =>
                SizeCalculator.GetLengthSize(list.Count) + m_element.GetElementsSize(CollectionsMarshal.AsSpan(list), writer);

            protected override void WriteContent(List<T> list, Writer writer)
            {
                writer.WriteLength(list.Count);
                m_element.WriteElements(CollectionsMarshal.AsSpan(list), writer);
            }
        }
    }
}
