namespace Game.Net;

/// <summary>One command on its way out. Disposing sends it once; a chat line stays until a connection has taken it.</summary>
public sealed class CommandSender : IDisposable
{
    private const int CLIENT_COMMAND_BUFFER_SIZE = 4096;

    private static int s_sendedMessagesCount;

    private readonly IChatConnector? m_forClient;
    private volatile bool m_sending, m_sended;

    public CommandSender(IChatConnector? forClient, ChatCommand command)
    {
        m_forClient = forClient;
        Command = command;
        CommandBuffer = new BinaryWriter(MemoryStream);
        CommandBuffer.Write((byte)command);
    }

    /// <summary>The commands that have gone out since the start.</summary>
    public static int SendedMessagesCount => s_sendedMessagesCount;

    public ChatCommand Command { get; }

    public MemoryStream MemoryStream { get; } = new(CLIENT_COMMAND_BUFFER_SIZE);

    /// <summary>Takes the command's fields.</summary>
    public BinaryWriter CommandBuffer { get; }

    public bool Sending => m_sending;
    public bool Sended => m_sended;

    /// <summary>Does nothing with a command that has gone out or is about to.</summary>
    public void Send(IChatConnector? connector)
    {
        if (connector == null || m_sending || m_sended)
            return;

        m_sending = true;
        if (!TryBegin(connector))
            m_sending = false;
    }

    public void Dispose() => Send(m_forClient);

    /// <summary>A connector that throws has sent nothing, so the command can be sent again as after any other failure.</summary>
    private bool TryBegin(IChatConnector connector)
    {
        try
        {
            return connector.Send(MemoryStream.GetBuffer(), (int)MemoryStream.Length, OnSent);
        }
        catch (Exception error)
        {
            KzLog.Info($"A chat command was not sent: {error.Message}");
            return false;
        }
    }

    private void OnSent(bool isSent)
    {
        if (isSent)
            Interlocked.Increment(ref s_sendedMessagesCount);
        m_sended = isSent;
        m_sending = false;
    }
}
