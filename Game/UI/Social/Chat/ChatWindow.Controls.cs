/*
 * Handles what the player does in the chat: opening it, changing tabs, writing, sending and
 * unblocking people. BindControls ties the controls to these methods. Text goes from the field
 * through SendChatMessage, which either refuses it, shows it to the player alone or passes it to
 * TrySend. A prepared reply waits in m_inputText until the field gets the focus. The blacklist tab
 * pairs the player's own list of blocked ids with names from the server by position, so the two
 * must be in step.
 */
namespace Game.UI;

// What the player does in the chat, and its samples.
public sealed partial class ChatWindow
{
    /// <summary>Begins an answer to somebody, once the chat is shown.</summary>
    public void WriteReply(string name)
    {
        // The words don't go into the field yet: focusChanged moves them there when it gets the
        // focus. In an open chat that is a frame later, otherwise whenever the player first
        // selects the field.
        m_inputText = $"{name}, ";
        if (obj.active)
            StartRoutine(SelectInput());
    }

    /// <summary>Opens the chat once the player has said that he is old enough for it.</summary>
    public void VerifyPlayerAge() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        // Nothing changes unless the player accepts. What is stored is the version of the
        // agreement now in force, not a plain yes, so that an acceptance of an older version can
        // be told apart.
        dialog.MessageKey = "ChatWindow_13YearsAgreement";
        dialog.OnAcceptClick = () =>
        {
            Me.AcceptedVersionOfChatAgreement = PlayerSession.Config.ActualVersionOfChatAgreement;
            SetOpened(true);
        };
    });

    [Sample]
    private static void Closed(ChatWindow window) => window.Fill(isOpened: false, Mode.Global);

    [Sample]
    private static void Open(ChatWindow window) => window.Fill(isOpened: true, Mode.Global);

    [Sample]
    private static void Ignored(ChatWindow window) => window.Fill(isOpened: true, Mode.Blacklist);

    /// <summary>
    /// The sample is filled first, so that the reply begins on the global tab.
    /// </summary>
    [Sample]
    private static void Reply(ChatWindow window)
    {
        window.Fill(isOpened: true, Mode.Global);
        window.WriteReply("Ottoline");
    }

    [Sample]
    private static void AgeQuestion(ChatWindow window)
    {
        window.Fill(isOpened: false, Mode.Global);
        window.VerifyPlayerAge();
    }

    /// <summary>
    /// Makes 18 messages out of 6 lines. Senders repeat after 7 and lines after 6, so a repeated
    /// line gets another sender: the first is said by persons 1, 7 and 6. Messages 4 and 11,
    /// counted from 0, are the player's own.
    /// </summary>
    private void Fill(bool isOpened, Mode mode)
    {
        string[] lines =
        [
            "Anyone up for the titan tonight?", "Me. I bring two guards and a repair ship.", "hello there [b]x",
            "Then somebody has to bring guns. My last crew healed so well that the battle never ended, " +
            "and the harbour office sent a bill for the light.",
            "The Choir is singing again off the ice belts. Leave your radio on if you like being hummed at.", "Good hunting!",
        ];
        // Makes LoadBlacklist show fixed names instead of asking the server.
        m_isSample = true;
        m_startsOpened = isOpened;
        m_mode = mode;
        m_globalMessages.Clear();
        m_globalMessages.AddRange(Enumerable.Range(0, 3 * lines.Length).Select(i =>
        {
            PlayerInfo sender = SamplePeople.Get(i % 7 == 4 ? PlayerSession.ClientId : i % 7 + 1);
            return new Message
                { ClientId = sender.ClientId, Name = sender.Name ?? "", TitleId = sender.TitleId, Text = lines[i % lines.Length] };
        }));
    }

    /// <summary>
    /// To be called once for a window: the handlers added with += would pile up on a second call,
    /// while the assigned ones would just be replaced.
    /// </summary>
    private void BindControls()
    {
        Bind(m_openButton, "chat_open", () => SetOpened(true));
        Bind(m_closeButton, "chat_open", () => SetOpened(false));
        m_rulesButton.OnAction = () => WindowStack.Create().Push<RulesWindow>(window => window.CurrentMode = RulesWindow.Mode.ChatRules);
        m_sendButton.OnAction = TrySubmitCurrentMessage;
        m_input.submitted += SendChatMessage;
        // Keeps the message on one line, also when text is pasted: "a", a tab and "b" become "ab".
        // The field is written only when something was removed, so a change raised by that very
        // assignment finds nothing more to do and ends.
        m_input.changed += () =>
        {
            string line = string.Concat(m_input.value.Where(letter => letter is not ('\t' or '\n' or '\r')));
            if (line != m_input.value)
                m_input.value = line;
        };
        m_input.focusChanged += () =>
        {
            // The waiting reply replaces whatever the field holds, and is then emptied so that the
            // next focus doesn't insert it again.
            if (m_input.focused && m_inputText.Length > 0)
            {
                m_input.value = m_inputText;
                m_inputText = "";
            }
        };
        foreach (Mode mode in Enum.GetValues<Mode>())
        {
            // The buttons must stand in the order of the enum's numbers: Global, Clan, Blacklist.
            m_modeButtons[(int)mode].onStateChange = (isOn, source) =>
            {
                // Code may set the tabs too, as after a refusal; only a click counts as the
                // player's choice.
                if (isOn && source == UICheckbox.Source.Click)
                    OnModeClick(mode);
            };
        }
    }

    private static void Bind(UIButton2 button, string action, Action act) => button.OnAction = () =>
    {
        EventManager.SendNewPlayerAction(action);
        act();
    };

    private void OnModeClick(Mode mode)
    {
        EventManager.SendNewPlayerAction($"chat_{mode}".ToLowerInvariant());
        // Comes before the choice below, which relies on HasClan.
        ValidateClan();
        // The clan's tab needs a clan, and the blacklist needs somebody on it; the refusal is the
        // key of the notice.
        string? refusal = mode switch
        {
            Mode.Clan when !HasClan => "ChatWindow_NotAClanMember",
            Mode.Blacklist when Me.Blacklist.Count == 0 => "ChatWindow_Blacklist",
            _ => null,
        };
        if (refusal is not null)
            Notice.Queue(refusal);
        // On a refusal the current mode is set again, because the click has already lit the
        // refused tab.
        SetMode(refusal is null ? mode : m_mode);
    }

    private void TrySubmitCurrentMessage()
    {
        if (m_mode == Mode.Blacklist)
            return;

        EventManager.SendNewPlayerAction("chat_send");
        // With nothing written, the send button puts the cursor in the field. The field's own
        // submit skips this and goes straight to SendChatMessage.
        if (m_input.value.Length == 0)
            StartRoutine(SelectInput());
        else
            SendChatMessage();
    }

    /// <summary>After the frame, when the click that asked for it can't take the focus away again.</summary>
    private IEnumerator SelectInput()
    {
        yield return null;
        m_input.focused = true;
    }

    private void SendChatMessage()
    {
        string text = m_input.value;
        // Checked here again, since the field's submit arrives without passing through
        // TrySubmitCurrentMessage.
        if (text.Length == 0 || m_mode == Mode.Blacklist)
            return;

        LogicSession? session = GameCore.Instance?.Session;
        // The first case that fits decides. A mute doesn't reach the clan's chat, and a muted line
        // neither waits for the cooldown nor starts it. The cooldown runs from the last message
        // handed to the client: with 5 seconds and a message at 100, one at 103 is refused and one
        // at 105 goes out. Before the first message there is no time to compare with.
        if (session is { ChatMuted: true } && m_mode != Mode.Clan)
            ShowMuted(text, session.ChatMutedTill);
        else if (m_lastSentMessageTime is { } last && Time.now - last < PlayerSession.Config.ChatMessagesSendCooldownSeconds)
            Notice.Queue("ChatWindow_Coodown");
        else if (string.IsNullOrWhiteSpace(text))
            Notice.Queue("ChatWindow_FormattingError");
        else if (!TrySend(text))
            return;

        // Reached by refused lines too; only a missing connection returns earlier and keeps the
        // text.
        m_input.value = "";
        m_input.focused = false;
    }

    /// <summary>Without a connection the text stays where it is.</summary>
    private bool TrySend(string text)
    {
        if (ChatObserverTask.ChatClient is not { } client)
        {
            KzLog.Error("There is no chat to send a message to");
            return false;
        }

        // Set here alone, so just a message that has a client to go to starts the cooldown.
        m_lastSentMessageTime = Time.now;
        client.SendMessage(text, clanChat: m_mode == Mode.Clan);
        return true;
    }

    /// <summary>Only the player himself sees what he says now, with the time until which that holds.</summary>
    private void ShowMuted(string text, int mutedTill) => ProcessMessage(new Message
    {
        ClientId = PlayerSession.ClientId, Name = Me.Name ?? "", TitleId = Me.EquippedTitleId, Prefix = PlayerSession.NameTag
            ?? "", Text = text,
        SystemMessage = TextStorage.GetText("ChatWindow_Muted", TimeFormatter.GetFullDateString(
            TimeConverter.ConvertUnixTimeToDateTime(TimeManager.UtcToLocal(mutedTill)))),
    });

    /// <summary>The server names those whom its own copy of the record holds, in the same order.</summary>
    private IEnumerator LoadBlacklist()
    {
        // Empties the rows first, so that old names don't stand there during the wait.
        ShowBlacklist([], []);
        if (m_isSample)
        {
            ShowBlacklist([1, 2, 3, 4], ["Marlow [b]Quill", "Ottoline", "WWWWWWWWWWWWWWWWWWWW", "Pim"]);
            yield break;
        }

        Func<bool> isAwaited = Ask();
        // The player's latest changes must reach the server before it is asked, or its names would
        // belong to a different list than the one read below.
        yield return DataSync.CommitAndWait();
        // A copy, because the list can change before the answer comes. With 7, 9 and 12 blocked,
        // removing 7 meanwhile would otherwise put its name on 9.
        List<int> blocked = [.. Me.Blacklist];
        SocialServiceProxy.RemoteInstance.GetBlacklistNames(PlayerSession.ClientId, (names, code) =>
        {
            // An answer that is no longer awaited, comes after a change of tab or reports an error
            // is dropped, and the list stays as it is.
            if (isAwaited() && m_mode == Mode.Blacklist && code == ServerResponseCodes.OK)
                ShowBlacklist(blocked, names ?? []);
        });
    }

    private void ShowBlacklist(List<int> blocked, List<string> names)
    {
        // Ids and names are matched by index, so the shorter list sets the number of rows: 3 ids
        // with 2 names give 2 rows.
        int count = Math.Min(blocked.Count, names.Count);
        // Unblocking removes the id, commits the change and hides that one row. The others aren't
        // rebuilt, so no new request for names is needed.
        UIHelper.InitWidgets(m_blacklistEntries, count, (i, row) => row.Setup(blocked[i], names[i], clientId =>
        {
            Me.Blacklist.Remove(clientId);
            DataSync.CommitAll();
            row.obj.SetActive(false);
        }));
        m_blacklistScroll.ResetPosition();
    }
}
