namespace Game.Net;

/// <summary>The bytes that have arrived and not been read. A command that was cut off stays until its end has come.</summary>
public sealed class ChatReceiveBuffer
{
    private readonly MemoryStream m_stream = new();

    /// <summary>Stands at the first unread byte after <see cref="Append"/> and <see cref="DropRead"/>.</summary>
    public Stream Stream => m_stream;

    public void Append(ReadOnlySpan<byte> bytes)
    {
        long position = m_stream.Position;
        m_stream.Position = m_stream.Length;
        m_stream.Write(bytes);
        m_stream.Position = position;
    }

    public void DropRead()
    {
        int read = (int)m_stream.Position, rest = (int)m_stream.Length - read;
        byte[] bytes = m_stream.GetBuffer();
        Buffer.BlockCopy(bytes, read, bytes, 0, rest);
        m_stream.SetLength(rest);
        m_stream.Position = 0;
    }
}
