namespace Game.UI;

public sealed class MailListItem(MailDataBase mail) : ScrollableItemData<MailDataBase>(mail)
{
    /// <summary>A conversation keeps its row when the next letter comes.</summary>
    public override object Key => Data is PlayerMessage letter ? MailHelper.GetOtherParty(letter) : Data;
}

/// <summary>The rows of the mail window.</summary>
public sealed class MailList : ScrollableList<MailListItem, MailListNode>
{
    /// <summary>Takes out the first row with this mail.</summary>
    public void OnMailRemoved(string id)
    {
        for (LinkedListNode<MailListItem>? entry = dataList.first; entry is not null; entry = entry.Next)
        {
            if (entry.Value.Data.Id != id)
                continue;

            dataList.remove(entry);
            return;
        }
    }
}

/// <summary>A row: the summary of a mail on a plate that is lit until the mail has been read.</summary>
public sealed class MailListNode : ScrollableListNode<MailListItem>
{
    [Serialize] private MailWidget m_widget = null!;
    [Serialize] private SceneObject m_newFrame = null!, m_readFrame = null!;

    public override void SetContent(MailListItem data)
    {
        m_widget.SetContent(data.Data);
        m_newFrame.SetActive(!data.Data.IsRead);
        m_readFrame.SetActive(data.Data.IsRead);
    }

    protected override void OnInit() => GetEventListener().onClick = _ => Select();

    private void Select()
    {
        if (m_widget.Mail is not { } mail)
            return;

        EventManager.SendNewPlayerAction("mail_select");
        if (mail is PlayerMessage letter)
            WindowStack.Instance?.Push<MailThreadWindow>(window => window.ClientId = MailHelper.GetOtherParty(letter));
        else
            this.InParents<MailWindow>()?.OpenMail(mail);
    }
}
