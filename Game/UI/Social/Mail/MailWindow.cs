namespace Game.UI;

/// <summary>The player's mail: a row for each mail and for each conversation, or in their place the mail that he reads.</summary>
public sealed class MailWindow : Window
{
    // A mail of a derived type is another kind, so these are compared exactly.
    private static readonly HashSet<Type> s_typesToDraw =
    [
        typeof(FriendInviteMessage), typeof(GiftMessage), typeof(TextMessage), typeof(PlayerMessage), typeof(SimpleRewardMessage),
        typeof(ArenaRewardMessage), typeof(TitanRewardMessage), typeof(GrandArenaRewardMessage), typeof(EventRewardMessage),
        typeof(ClanRewardMessage), typeof(ClanWarRewardMessage), typeof(GotBlueprintsMessage), typeof(MineRewardMessage),
        typeof(ValentinesGiftRewardMessage), typeof(MineLostMessage), typeof(MineCapturedMessage), typeof(MineDefendedMessage),
        typeof(DailyRaidTicketsMessage), typeof(PurchaseNotificationMessage), typeof(GenericMessage), typeof(BattlePassRewardMessage),
        typeof(BattlePassLeaderboardRewardMessage), typeof(BattlePassCompensationMessage), typeof(XsollaPurchaseRewardMessage),
        typeof(RemotePurchaseRewardMessage),
    ];

    [Serialize] private MailList m_mailList = null!;
    [Serialize] private MailWidgetFull m_openMail = null!;
    [Serialize] private SceneObject m_noMessages = null!;

    /// <summary>Whether closing the window leads back to the store that sold what has just been delivered.</summary>
    private bool reopenIAPPurchaseWindow;

    /// <summary>Opens in the reader with the window.</summary>
    private MailDataBase? OpenWhenShown { get; set; }

    private bool IsReading => m_openMail.obj.activeSelf;

    /// <summary>
    /// What the window lists: unread mail first, then the newest, and of each conversation only the first letter in this order.
    /// </summary>
    public static List<MailDataBase> GetListedMail()
    {
        var met = new HashSet<int>();
        return
        [
            .. Enumerable.Reverse(PlayerData.Current.Mail).Where(mail => s_typesToDraw.Contains(mail.GetType()))
                .OrderBy(mail => mail.IsRead).ThenByDescending(mail => mail.PostTime)
                .Where(mail => mail is not PlayerMessage letter || met.Add(MailHelper.GetOtherParty(letter))),
        ];
    }

    /// <summary>Opens the newest delivery of a purchase, if there is one.</summary>
    public void OpenLatestPurchaseMail()
    {
        if (PlayerData.Current.Mail.OfType<RemotePurchaseRewardMessage>().MaxBy(mail => mail.PostTime) is not { } latest)
            return;

        OpenMail(latest);
        reopenIAPPurchaseWindow = true;
    }

    public void OpenMail(MailDataBase mail)
    {
        m_mailList.obj.SetActive(false);
        m_openMail.obj.SetActive(true);
        m_openMail.SetContent(mail);
        UpdateNoMessages();
    }

    public void CloseMail()
    {
        UpdateElements(resetWidgetVisibility: true);
        UpdateNoMessages();
    }

    public void MailProcessEvent(MailDataBase mail) => Refresh();

    protected override void OnInit() => BindInputEvent(InputEvent.ButtonBack, GoBack);

    protected override void OnShow()
    {
        reopenIAPPurchaseWindow = false;
        PlayerData.Current.Mail.RemoveAll(IsMalformed);
        UpdateElements(resetWidgetVisibility: true);
        UpdateNoMessages();
        Listen(() => MailDataBase.OnProcess += MailProcessEvent, () => MailDataBase.OnProcess -= MailProcessEvent);
        Listen(() => PlayerData.OnMailRemoved += OnMailRemoved, () => PlayerData.OnMailRemoved -= OnMailRemoved);
        Listen(() => PlayerData.OnMailChanged += Refresh, () => PlayerData.OnMailChanged -= Refresh);
        if (OpenWhenShown is { } mail)
            OpenMail(mail);
        OpenWhenShown = null;
    }

    protected override Action? GetChoice()
    {
        string? read = IsReading ? m_openMail.Mail?.Id : null;
        return read is null ? null : () =>
        {
            if (GetListedMail().Find(mail => mail.Id == read) is { } mail)
                OpenMail(mail);
        };
    }

    protected override void OnHide()
    {
        // Whoever leaves for another screen, or loses his session, doesn't come back to the store.
        if (reopenIAPPurchaseWindow && GameStateTransitionTask.Started == 0)
            UIState.ReopenLastPurchaseWindow();
    }

    [Sample]
    private static void Typical(MailWindow window) => SampleMail.Fill();

    [Sample, StaysOnBack]
    private static void Reader(MailWindow window) => window.OpenWhenShown = SampleMail.Fill().OfType<GenericMessage>().Last();

    [Sample, StaysOnBack]
    private static void Gift(MailWindow window) => window.OpenWhenShown = SampleMail.Fill().OfType<GiftMessage>().Last();

    [Sample]
    private static void Empty(MailWindow window) => PlayerData.Current.Mail.Clear();

    private static bool IsMalformed(MailDataBase? mail) => mail is null
        || (mail is TextMessage text && (IsMissing(text.Subject) || IsMissing(text.Content) || IsMissing(text.From)));

    private static bool IsMissing(LocalizedString? text) => text is null or { localizedStrings.Count: 0 };

    /// <summary>A mail has changed or come: brings the list up to date, also behind the reader.</summary>
    private void Refresh()
    {
        if (PlayerData.WorkingCopy is null)
            return;

        UpdateElements(resetWidgetVisibility: !IsReading);
        UpdateNoMessages();
    }

    private void UpdateElements(bool resetWidgetVisibility)
    {
        List<MailDataBase> mails = GetListedMail();
        if (resetWidgetVisibility)
        {
            m_openMail.obj.SetActive(false);
            m_mailList.obj.SetActive(true);
        }

        m_mailList.Renew(static () => GetListedMail().Select(mail => new MailListItem(mail)));
        m_openMail.SetList(mails);
    }

    private void UpdateNoMessages() => m_noMessages.SetActive(!IsReading && !m_mailList.HasData);

    private void GoBack()
    {
        EventManager.SendNewPlayerAction("mail_back");
        if (IsReading)
            CloseMail();
        else
            Close();
    }

    private void OnMailRemoved(string id)
    {
        m_mailList.OnMailRemoved(id);
        if (IsReading)
            m_openMail.OnMailRemoved(id);
        UpdateNoMessages();
    }
}
