namespace Game.Net;

/// <summary>The body of a call: each parameter behind its length, then the trailer that says who calls.</summary>
public static class RequestBody
{
    private const int ROOM_FOR_TRAILER = 128;

    /// <summary>A writer that holds the parameters. Each is a whole serialised value; null is a frame of length 0.</summary>
    public static BinaryWriter Frame(params object?[] parameters)
    {
        byte[][] frames = Array.ConvertAll(parameters, Rududa.Serialize);
        var writer = new BinaryWriter(new MemoryStream(frames.Sum(frame => sizeof(int) + frame.Length) + ROOM_FOR_TRAILER));
        foreach (byte[] frame in frames)
        {
            writer.Write(frame.Length);
            writer.Write(frame);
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
}
