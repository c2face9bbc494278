/*
 * Shows the letters of one conversation as speech bubbles. Each row holds two bubbles, one per
 * side, and MailThreadListNode shows the one that fits the sender and passes the letter on to it.
 */
namespace Game.UI;

public sealed class MailThreadItem(PlayerMessage letter) : ScrollableItemData<PlayerMessage>(letter)
{
    /// <summary>
    /// The letter itself is the key, so each has its own row, unlike the mail list, where a
    /// conversation shares one.
    /// </summary>
    public override object Key => Data;
}

/// <summary>The letters of a conversation.</summary>
public sealed class MailThreadList : ScrollableList<MailThreadItem, MailThreadListNode>;

/// <summary>One letter: the player's own stand at the right, the others at the left.</summary>
public sealed class MailThreadListNode : ScrollableListNode<MailThreadItem>
{
    [Serialize] private MailThreadMessageWidget m_playerSideMessage = null!, m_otherSideMessage = null!;

    public override void SetContent(MailThreadItem data)
    {
        bool isOwn = data.Data.SenderId == PlayerSession.ClientId;
        // Both sides are set each time, so a row filled again with the other writer's letter
        // doesn't show two bubbles.
        m_playerSideMessage.obj.SetActive(isOwn);
        m_otherSideMessage.obj.SetActive(!isOwn);
        (isOwn ? m_playerSideMessage : m_otherSideMessage).SetContent(data.Data);
    }
}

/// <summary>A speech bubble beside the portrait of its writer. It grows with its text.</summary>
public sealed class MailThreadMessageWidget : Form
{
    private const int HEIGHT_AROUND_TEXT = 75;

    [Serialize] private UILabel m_message = null!, m_time = null!, m_name = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!, m_background = null!;
    [Serialize] private float m_minHeight;

    public void SetContent(PlayerMessage message)
    {
        m_message.text = Names.GetMessageFormatted(message.Message);
        m_time.text = MailWidget.GetTime(message);
        m_name.text = UIHelper.GetSignature(message.SenderName, message.SenderId);
        Avatars.SetAvatar(m_avatar, UIHelper.TryGetPlayerAvatar(message.SenderId), m_avatarFrame,
            UIHelper.TryGetPlayerFrame(message.SenderId));
        // Comes after the text is set, because the label's height depends on it. With a minimum of
        // 100, a label of 40 gives 115, while one of 10 gives 85 and is raised to 100.
        m_background.height = Mathf.RoundToInt(MathF.Max(m_minHeight, m_message.height + HEIGHT_AROUND_TEXT));
    }
}
