namespace Game.Net;

/// <summary>
/// Reads chat commands as their bytes arrive. <see cref="ReadAll"/> leaves a command that is not complete for the next time.
/// </summary>
public sealed class ChatReader(Stream stream)
{
    private const int MAX_BLOCK = 1024, MAX_TEXT = 64 * 1024;

    private readonly BinaryReader m_reader = new(stream);

    /// <summary>Hands over each whole command, up to the first that is cut off.</summary>
    /// <param name="read">Reads all fields of a command before it acts: it may be called again for the same one.</param>
    /// <exception cref="InvalidDataException">The other side doesn't speak this protocol, so what follows makes no sense.</exception>
    public void ReadAll(Action<ChatCommand, ChatReader> read)
    {
        while (stream.Position < stream.Length)
        {
            long start = stream.Position;
            try
            {
                read((ChatCommand)m_reader.ReadByte(), this);
            }
            catch (EndOfStreamException)
            {
                stream.Position = start;
                return;
            }
        }
    }

    public int ReadInt32() => m_reader.ReadInt32();

    public string ReadString()
    {
        try
        {
            return System.Text.Encoding.UTF8.GetString(ReadBytes(m_reader.Read7BitEncodedInt(), MAX_TEXT));
        }
        catch (FormatException error)
        {
            throw new InvalidDataException("The length of a chat text is malformed", error);
        }
    }

    public byte[] ReadBlock() => ReadBytes(m_reader.ReadInt32(), MAX_BLOCK);

    private byte[] ReadBytes(int count, int limit)
    {
        if (count < 0 || count > limit)
            throw new InvalidDataException($"A chat command announces {count} bytes");

        byte[] bytes = new byte[count];
        stream.ReadExactly(bytes);
        return bytes;
    }
}
