namespace Serializer;

public static partial class Rududa
{
    /// <summary>Measures, writes and reads one declared type. This untyped face serves the top-level value.</summary>
    internal abstract class Handler
    {
        public abstract long GetRootSize(object value, Writer writer);

        public abstract void WriteRoot(object value, Writer writer);

        public abstract object? ReadRootObject(Reader reader);
    }

    /// <summary>The typed face, for members and elements: no value is boxed. Handlers keep no state of a call.</summary>
    internal abstract class Handler<T> : Handler
    {
        /// <summary>Exactly the number of bytes that <see cref="Write"/> stores.</summary>
        public abstract int GetSize(T value, Writer writer);

        public abstract void Write(T value, Writer writer);

        public abstract T Read(Reader reader);

        /// <summary>Reads the top-level value. Only records make use of an existing <paramref name="target"/>.</summary>
        public virtual T ReadRoot(T target, Reader reader) => Read(reader);

        public override long GetRootSize(object value, Writer writer) => GetSize((T)value, writer);

        public override void WriteRoot(object value, Writer writer) => Write((T)value, writer);

        public sealed override object? ReadRootObject(Reader reader) => ReadRoot(default!, reader);

        public virtual long GetElementsSize(ReadOnlySpan<T> elements, Writer writer)
        {
            long size = 0;
            foreach (T element in elements)
                size += GetSize(element, writer);
            return size;
        }

        public virtual void WriteElements(ReadOnlySpan<T> elements, Writer writer)
        {
            foreach (T element in elements)
                Write(element, writer);
        }

        public virtual void ReadElements(Span<T> elements, Reader reader)
        {
            reader.EnterPath(null);
            for (int i = 0; i < elements.Length; i++)
            {
                reader.SetPathIndex(i);
                elements[i] = Read(reader);
            }
            reader.LeavePath();
        }
    }
}
