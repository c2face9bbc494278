namespace Game.UI;

/// <summary>The letters exchanged with one player, and a place to write the next.</summary>
public sealed class MailThreadWindow : Window, IShowBackground
{
    [Serialize] private MailThreadList m_list = null!;
    [Serialize] private SceneObject m_emptyNote = null!;

    /// <summary>The buttons, and in their place the input while something is being written.</summary>
    [Serialize] private SceneObject m_defaultPanel = null!, m_replyPanel = null!;
    [Serialize] private UIButton2 m_replyButton = null!, m_removeButton = null!, m_sendButton = null!;
    [Serialize] private TextInput m_input = null!;

    /// <summary>The other player's.</summary>
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private UILabel m_name = null!;

    /// <summary>The newest first.</summary>
    private List<PlayerMessage> m_thread = [];

    /// <summary>The other player. Set before the window shows.</summary>
    public int ClientId { get; set; }

    /// <summary>
    /// The other player's, ready for a label, where the opener knows it. Otherwise it is that of his letters, or of a friend.
    /// </summary>
    public string? Name { get; set; }

    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_replyButton.OnAction = () =>
        {
            m_defaultPanel.SetActive(false);
            m_replyPanel.SetActive(true);
            StartRoutine(SelectInput());
        };
        m_removeButton.OnAction = AskToRemove;
        m_sendButton.OnAction = Submit;
        m_input.submitted += Submit;
        m_input.focusChanged += UpdatePanels;
    }

    protected override void OnShow()
    {
        m_input.value = "";
        Avatars.SetAvatar(m_avatar, UIHelper.TryGetPlayerAvatar(ClientId), m_avatarFrame, UIHelper.TryGetPlayerFrame(ClientId));
        m_list.ClearData();
        UpdateList();
        m_name.text = Name ?? UIHelper.GetSignature(m_thread.Find(letter => letter.SenderId == ClientId)?.SenderName, ClientId);
        UpdatePanels();
        Listen(() => PlayerData.OnMailAdded += OnMailAdded, () => PlayerData.OnMailAdded -= OnMailAdded);
    }

    protected override Action GetChoice()
    {
        string typed = m_input.value;
        return () =>
        {
            m_input.value = typed;
            UpdatePanels();
        };
    }

    protected override void OnHide() => Name = null;

    [Sample]
    private static void Typical(MailThreadWindow window) => window.ClientId = SampleMail.FillThread();

    private void UpdateList()
    {
        m_thread = MailHelper.GetThread(ClientId);
        m_thread.ForEach(letter => letter.IsRead = true);
        m_list.Renew(() => m_thread.Select(letter => new MailThreadItem(letter)));
        m_removeButton.obj.SetActive(m_thread.Count > 0);
        m_emptyNote.SetActive(m_thread.Count == 0);
    }

    private void UpdatePanels()
    {
        bool isWriting = m_input.focused || m_input.value.Length > 0;
        m_replyPanel.SetActive(isWriting);
        m_defaultPanel.SetActive(!isWriting);
    }

    private void OnMailAdded(MailDataBase mail)
    {
        if (mail is PlayerMessage letter && (letter.SenderId == ClientId || letter.ReceiverId == ClientId))
            UpdateList();
    }

    /// <summary>After the frame, when the click that asked for it can't take the focus away again.</summary>
    private IEnumerator SelectInput()
    {
        yield return null;
        m_input.focused = true;
    }

    private void Submit()
    {
        string text = m_input.value;
        if (!string.IsNullOrWhiteSpace(text))
        {
            InboxManager.SendMessage(new PlayerMessage { ReceiverId = ClientId, SenderName = PlayerData.Current.Name, Message = text });

            // What players write to each other is nobody else's business.
            EventManager.SendMessageSent(ClientId, Figures.Id(text.Length));
            m_input.value = "";
            m_input.focused = false;
        }

        UpdatePanels();
    }

    private void AskToRemove() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = "MailThreadWindow_RemoveMessage";
        dialog.OnAcceptClick = () =>
        {
            MailHelper.RemoveThread(ClientId);
            Close();
        };
    });
}
