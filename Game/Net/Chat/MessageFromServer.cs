namespace Game.Net;

/// <summary>A line of the chat.</summary>
public sealed class MessageFromServer
{
    public int senderId;
    public string senderName = "";
    public int senderTitleId;

    /// <summary>The sender's tag, shown before the name of one without a title.</summary>
    public string senderPrefix = "";

    public string message = "";

    /// <summary>Rises within a room. 0 for what the client adds itself.</summary>
    public int timeStamp;

    public bool clanMsg;

    /// <summary>The notice of the clan, which nobody has said.</summary>
    public bool clanInfoMsg;
}
