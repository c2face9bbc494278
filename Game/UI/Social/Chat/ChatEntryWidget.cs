namespace Game.UI;

public sealed class ChatLine(ChatWindow.Message message) : ScrollableItemData<ChatWindow.Message>(message);

/// <summary>The lines of a tab, the newest at the bottom.</summary>
public sealed class ChatList : ScrollableList<ChatLine, ChatEntryWidget>;

/// <summary>A line of the chat: also the one that is seen while the chat is closed. A tap on it opens the menu about its sender.</summary>
public sealed class ChatEntryWidget : ScrollableListNode<ChatLine>
{
    [Serialize] private UILabel m_label = null!;

    /// <summary>The ground of what the player has said himself.</summary>
    [Serialize] private SceneObject? m_ownFrame;
    [Serialize] private Color m_nameColor = Color.blue;

    /// <summary>What the clan tells all its members.</summary>
    [Serialize] private Color m_noticeColor = Color.magenta;
    [Serialize] private bool m_shortText;
    [Serialize] private int m_shortTextLength = 21;

    public enum Mode { PlayerMessage = 0, ClanMessage = 1 }

    public Mode CurrentMode { get; private set; }

    /// <summary>-1 for an empty line.</summary>
    public int ClientId { get; private set; } = SharedConsts.INVALID_CLIENT_ID;

    public ChatWindow.Message? CurrentMessageData { get; private set; }

    public override void SetContent(ChatLine data)
    {
        if (data.Data.ClanInfoMessage)
            SetClanMessage(data.Data.Text);
        else
            SetPlayerMessage(data.Data.ClientId, data.Data);
    }

    public void SetPlayerMessage(int clientId, ChatWindow.Message? message)
    {
        ClientId = clientId;
        CurrentMessageData = message;
        CurrentMode = Mode.PlayerMessage;
        m_ownFrame?.SetActive(clientId == PlayerSession.ClientId);
        m_label.text = message?.GetFormattedLine(m_shortText ? m_shortTextLength : 0, m_nameColor) ?? "";
        UIHelper.AddGMMenuTooltip(this, m_label, clientId, message?.FormattedName ?? "", message?.Words ?? "");
    }

    public void SetClanMessage(string text)
    {
        ClientId = SharedConsts.INVALID_CLIENT_ID;
        CurrentMessageData = null;
        CurrentMode = Mode.ClanMessage;
        m_ownFrame?.SetActive(false);
        m_label.text = UIHelper.GetColoredText(Names.GetClanMessageValidated(text), m_noticeColor);
        UIHelper.AddGMMenuTooltip(this, m_label, ClientId, "", "");
    }
}

/// <summary>Somebody whose lines the player doesn't want to see.</summary>
public sealed class BlacklistEntryWidget : Form
{
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UIButton2 m_deleteButton = null!;

    private int m_clientId;

    /// <param name="clientId">Who is blocked.</param>
    /// <param name="name">As the server has it.</param>
    /// <param name="onDelete">Lets him back.</param>
    public void Setup(int clientId, string name, Action<int> onDelete)
    {
        m_clientId = clientId;
        m_name.text = Names.Escape(Names.GetPlayerNameValidated(name));
        m_deleteButton.OnAction = () => onDelete(m_clientId);
    }
}
