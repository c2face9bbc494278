namespace Serializer;

public static partial class Rududa
{
    /// <summary>Null, or a size prefix and a content. The size pass notes each total and the write pass takes it back.</summary>
    internal abstract class SizedHandler<T> : Handler<T?> where T : class
    {
        public sealed override int GetSize(T? value, Writer writer)
        {
            if (value is null)
                return MinDataSize;

            // The slot is taken before the content is measured, because the write pass needs the outer size first.
            int slot = writer.Sizes.Count;
            writer.Sizes.Enqueue(0);
            int total = SizeCalculator.GetTotal(GetContentSize(value, writer));
            writer.Sizes[slot] = total;
            return total;
        }

        public sealed override void Write(T? value, Writer writer)
        {
            if (value is null)
            {
                writer.WriteByte(NullReference);
                return;
            }

            writer.WriteLength(writer.Sizes.Dequeue());
            WriteContent(value, writer);
        }

        protected abstract long GetContentSize(T value, Writer writer);

        protected abstract void WriteContent(T value, Writer writer);
    }
}
