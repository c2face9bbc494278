using System.Buffers.Binary;
using System.Collections.Concurrent;

namespace Game.Net;

/// <summary>The body of a call: each parameter behind its length, then the trailer that says who calls.</summary>
public static class RequestBody
{
    /// <summary>
    /// A writer that holds the parameters. Each is a whole serialised value; null is a frame of length 0.
    /// Disposing it, once the body has been sent, hands its memory on to a later call.
    /// </summary>
    public static BinaryWriter Frame(params object?[] parameters)
    {
        var writer = new RecyclingWriter();
        var stream = (MemoryStream)writer.BaseStream;
        foreach (object? parameter in parameters)
        {
            int start = (int)stream.Length;
            writer.Write(0);
            Rududa.SerializeTo(stream, parameter);
            BinaryPrimitives.WriteInt32LittleEndian(stream.GetBuffer().AsSpan(start), (int)stream.Length - start - sizeof(int));
        }

        return writer;
    }

    /// <summary>Appends the trailer and returns the whole body.</summary>
    public static ArraySegment<byte> Close(BinaryWriter writer, string sessionId, int clientId, string version)
    {
        writer.Write(sessionId);
        writer.Write(clientId);
        writer.Write(version);
        var stream = (MemoryStream)writer.BaseStream;
        return new ArraySegment<byte>(stream.GetBuffer(), 0, (int)stream.Length);
    }

    /// <summary>A fresh buffer for each commit would be a large object, and every third would wait for a full collection.</summary>
    private sealed class RecyclingWriter() : BinaryWriter(s_idle.TryPop(out MemoryStream? idle) ? idle : new MemoryStream())
    {
        private const int MAX_KEPT_BYTES = 2 << 20, MAX_KEPT_STREAMS = 4;

        private static readonly ConcurrentStack<MemoryStream> s_idle = [];

        protected override void Dispose(bool disposing)
        {
            if (OutStream is MemoryStream { Capacity: <= MAX_KEPT_BYTES } stream && s_idle.Count < MAX_KEPT_STREAMS)
            {
                stream.SetLength(0);
                s_idle.Push(stream);
            }

            OutStream = Stream.Null;
        }
    }
}
