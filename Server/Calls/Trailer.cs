namespace Server;

/// <summary>What stands behind the parameters of every call.</summary>
public sealed record Trailer(string SessionId, int ClientId, string Version)
{
    /// <summary>Null unless the bytes from <paramref name="start"/> on are just one trailer.</summary>
    public static Trailer? Read(ArraySegment<byte> body, int start)
    {
        if (start < 0 || start > body.Count)
            return null;

        try
        {
            using var reader = new BinaryReader(new MemoryStream(body.Array!, body.Offset + start, body.Count - start));
            var trailer = new Trailer(reader.ReadString(), reader.ReadInt32(), reader.ReadString());
            return reader.BaseStream.Position == reader.BaseStream.Length ? trailer : null;
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            return null;
        }
    }
}
