/*
 * Puts a clock on the sender's side of a request: Traffic.Run wraps both bodies in it, and each
 * asynchronous read, write or flush marks its start in the passage and clears the mark when it
 * ends. Traffic's timer aborts a request whose mark is older than Patience.
 */
namespace Server;

/// <summary>A body or an answer of which its <see cref="Passage"/> knows whether it moves.</summary>
public sealed class WatchedStream(Stream inner, Passage passage) : Stream
{
    public override bool CanRead => inner.CanRead;
    public override bool CanSeek => false;
    public override bool CanWrite => inner.CanWrite;
    public override long Length => throw new NotSupportedException();
    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancel = default)
    {
        using (passage.Watch())
        {
            int count = await inner.ReadAsync(buffer, cancel);
            // Adds to the total that IsSlow weighs against the body's length; the 0 at the end of
            // the body changes nothing.
            passage.Receive(count);
            return count;
        }
    }

    public override async ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancel = default)
    {
        // Each write starts the clock anew: with a Patience of 20 seconds, three writes of 15
        // seconds each don't count as standing still.
        using (passage.Watch())
            await inner.WriteAsync(buffer, cancel);
    }

    public override async Task FlushAsync(CancellationToken cancel)
    {
        using (passage.Watch())
            await inner.FlushAsync(cancel);
    }

    /// <summary>
    /// Goes through the overload above, so that these bytes are timed and counted too, and just
    /// once.
    /// </summary>
    public override Task<int> ReadAsync(byte[] buffer, int offset, int count, CancellationToken cancel) =>
        ReadAsync(buffer.AsMemory(offset, count), cancel).AsTask();

    public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancel) =>
        WriteAsync(buffer.AsMemory(offset, count), cancel).AsTask();

    // The server answers asynchronously only.
    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
    public override void Flush() => throw new NotSupportedException();
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();
}
