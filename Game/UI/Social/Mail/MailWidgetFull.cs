/*
 * Shows one mail in full and carries out what the player does with it. SetContent resets the
 * buttons, lets the base class dispatch to the override for the kind, and then lays out text and
 * goods by what that override left in m_text, m_packs and m_subscription. Claims go through Claim,
 * which takes the goods, informs the mail window and redraws the mail if it is still shown. The
 * arrows and swipes step through m_list, which SetList supplies, by calling SetContent with a
 * neighbour of the current mail.
 */
namespace Game.UI;

/// <summary>The reader: one mail with its text, what it brings, and what can be done with it.</summary>
public sealed partial class MailWidgetFull : MailWidget
{
    private const string ACCEPT_BUTTON_KEY = "Button_Accept", RECEIVE_BUTTON_KEY = "MailWindow_Action_Receive";
    private const string CLAIM_BUTTON_KEY = "CampaignVictoryDebriefingWindow_Claim", REMOVE_BUTTON_KEY = "MailWindow_Action_Remove";
    private const float SECONDS_BETWEEN_TICKS = 0.08f;

    [Serialize] private UILabel m_text = null!;

    /// <summary>Copied from the first.</summary>
    [Serialize] private List<ItemWidget> m_items = [];

    /// <summary>Shows the one thing of a mail that says no word, as large as the letter.</summary>
    [Serialize] private ItemWidget m_gift = null!;
    [Serialize] private ScrollView m_itemsScroll = null!, m_scroll = null!;
    [Serialize] private IAPStoreSubscrWidget m_subscription = null!;
    [Serialize] private UIButton2 m_actionButton = null!, m_declineButton = null!;
    [Serialize] private UIButton2 m_prevButton = null!, m_nextButton = null!;
    [Serialize] private SwipeNotifier m_swipe = null!;
    [Serialize] private UIButton2 m_sendGiftButton = null!, m_friendListButton = null!;

    /// <summary>
    /// The marker found for each slot, kept from mail to mail because the cards are used again.
    /// </summary>
    private readonly Dictionary<SceneObject, ItemCollectedMarker> m_collectedMarkers = new(7);
    private List<MailDataBase> m_list = [];
    /// <summary>
    /// The goods of the mail on show. SetContent decides by their number how they are laid out, so
    /// it must be emptied for a mail without any.
    /// </summary>
    private List<SecureItemPack> m_packs = [];

    public override void SetContent(MailDataBase mail)
    {
        // Hidden before the base call, because the methods for the kinds only switch on what they
        // need. Afterwards it would undo their work.
        foreach (UIButton2 button in (UIButton2[])[m_sendGiftButton, m_friendListButton, m_declineButton])
            button.obj.SetActive(false);
        m_actionButton.obj.SetActive(true);
        // Runs the override for the kind, which fills the text and the goods. The layout below
        // reads both and so has to follow.
        base.SetContent(mail);
        mail.IsRead = true;
        UpdatePrevAndNextButtons();

        // A letter without words leaves its room to the goods, and one without goods to its words.
        m_scroll.obj.SetActive(m_text.text.Length > 0);
        // One pack without words or subscription is shown large. Two packs without words go to the
        // scrolling row, and so does a single pack that comes with a text.
        bool isGift = m_text.text.Length == 0 && !m_subscription.obj.activeSelf && m_packs.Count == 1;
        m_gift.obj.SetActive(isGift);
        if (isGift)
            m_gift.SetContent(m_packs[0]);
        m_itemsScroll.obj.SetActive(!isGift && (m_subscription.obj.activeSelf || m_packs.Count > 0));
        m_scroll.ResetPosition();
        m_itemsScroll.ResetPosition();
    }

    /// <summary>The mails that the arrows step through. A claim reorders the list, but not these while one is read.</summary>
    public void SetList(List<MailDataBase> list)
    {
        // An open reader sorts the new list by the old places. With A, B, C shown and C, A, D, B
        // given, the result is D, A, B, C: D was not known, has index -1 and so comes first.
        m_list = obj.activeSelf ? [.. list.OrderBy(m_list.IndexOf)] : list;
        if (Mail is not null)
            UpdatePrevAndNextButtons();
    }

    /// <summary>From a mail that is not listed, the next one is the first.</summary>
    public MailDataBase? GetNextMail() => m_list.Skip(Position + 1).FirstOrDefault(mail => !mail.SkipPrevNextSwitch);

    /// <summary>
    /// At position 2 it searches the first two mails from the back. At 0, or at -1 for an unlisted
    /// mail, it takes none and returns null.
    /// </summary>
    public MailDataBase? GetPrevMail() => m_list.Take(Math.Max(Position, 0)).LastOrDefault(mail => !mail.SkipPrevNextSwitch);

    public void OnMailRemoved(string id)
    {
        m_list.RemoveAll(mail => mail.Id == id);
        this.InParents<MailWindow>()?.CloseMail();
    }

    protected override void OnInit()
    {
        base.OnInit();
        // The neighbour is looked up at the tap and not here, so it follows the mail and the list
        // of that moment.
        Bind(m_prevButton, nameof(m_prevButton), () => Step("mail_previous", GetPrevMail()));
        Bind(m_nextButton, nameof(m_nextButton), () => Step("mail_next", GetNextMail()));
        m_prevButton.GetEventListener().IsTappedOn = true;
        m_nextButton.GetEventListener().IsTappedOn = true;
        Bind(m_sendGiftButton, nameof(m_sendGiftButton), SendGift);
        Bind(m_friendListButton, nameof(m_friendListButton), OpenFriends);
        // A swipe runs the action of the matching arrow, so both take the same path. An error in
        // it is wrapped twice and names the arrow as well as the swipe.
        m_swipe.onSwipe = swipe => Guard(nameof(m_swipe), () =>
        {
            UIButton2? button = swipe.direction switch
            {
                SwipeDirection.Left => m_nextButton,
                SwipeDirection.Right => m_prevButton,
                _ => null,
            };
            // An arrow is hidden when there is no mail on its side, and then the swipe does
            // nothing either.
            if (button is { obj.active: true })
                button.OnAction?.Invoke();
        });
    }

    protected override void SetTextMessage(TextMessage mail)
    {
        base.SetTextMessage(mail);
        m_text.text = GetParametersReplaced(mail.Content.GetStringForCurrentLanguage());
        DisableItems();
        // Removal goes through Claim too, so that the mail window hears of it.
        SetAction(REMOVE_BUTTON_KEY, () => Claim(mail));
    }

    protected override void SetRewardMessage(RewardMessageBase mail)
    {
        base.SetRewardMessage(mail);
        DisableItems();
        m_text.text = MailTexts.GetBody(mail);
        SetRewards(mail.Reward);
        SetClaimAction(mail, isFinal: mail.AutoDeleteAfterClaim);
    }

    protected override void SetPurchaseMessage(PurchaseNotificationMessage mail)
    {
        base.SetPurchaseMessage(mail);
        DisableItems();
        m_text.text = "";
        // A purchase with another context, or none, shows neither text nor goods but can still be
        // claimed.
        switch (mail.Context)
        {
            case ItemsPurchaseContext purchase:
                SetRewards(purchase.GetProcessedItems());
                break;
            case SubscriptionPurchaseContext subscription:
                m_text.SetTextById(
                    "MainWindow_Text_Subscription", subscription.Items.FirstOrDefault()?.Count
                        ?? 0, IAPStoreSubscrWidget.DurationOf(subscription.Days));
                SetRewards(subscription.Items);
                break;
        }

        SetClaimAction(mail, isFinal: mail.AutoDeleteAfterClaim);
    }

    protected override void SetGenericMessage(GenericMessage mail)
    {
        base.SetGenericMessage(mail);
        DisableItems();
        m_text.text = GetParametersReplaced(GetText(mail, "Content", mail.Content));
        // A missing or empty list without a subscription leaves the goods as DisableItems cleared
        // them.
        if (mail.Items?.Count > 0 || mail.HasSubscription)
        {
            SetRewards(mail.Items);
            m_subscription.obj.SetActive(mail.HasSubscription);
            m_subscription.SetContent(mail.SubscriptionDays, mail.SubscriptionItem?.Count ?? 0);
        }

        // Not final: after the claim the mail can be shown again, with its goods ticked and the
        // button offering removal.
        SetClaimAction(mail, isFinal: false);
    }

    protected override void SetRemotePurchaseMessage(RemotePurchaseRewardMessage mail)
    {
        base.SetRemotePurchaseMessage(mail);
        // The base call has already set the goods and the claim button through SetGenericMessage
        // above. Only the text is replaced, so this must come last.
        m_text.SetTextById("MailWindow_XsollaPurchaseCompletedMessage");
    }

    /// <summary>What can't be read can still be thrown away.</summary>
    protected override void SetFaultyMessage()
    {
        m_text.text = "";
        // The method for the kind may have failed halfway, so the goods it had already set are
        // cleared as well.
        DisableItems();
        SetAction(REMOVE_BUTTON_KEY, () =>
        {
            // Removes the mail directly and not through Claim, so a mail that couldn't be shown
            // isn't processed.
            if (Mail is { } mail)
                PlayerData.Current.RemoveMail(mail.GenerateId());
        });
    }

    /// <summary>
    /// -1 stands both for no mail and for one that isn't in the list. The two searches for
    /// neighbours rely on that value.
    /// </summary>
    private int Position => Mail is null ? -1 : m_list.IndexOf(Mail);

    /// <summary>An error in a handler tells which of them it was.</summary>
    private static void Guard(string name, Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            // The error is passed on, not swallowed, and the first one stays inside with its stack
            // trace.
            throw new InvalidOperationException($"{name} exception: {exception.Message}", exception);
        }
    }

    private static void Bind(UIButton2 button, string name, Action action) => button.OnAction = () => Guard(name, action);

    private void Step(string action, MailDataBase? mail)
    {
        EventManager.SendNewPlayerAction(action);
        if (mail is not null)
            SetContent(mail);
    }

    private void UpdatePrevAndNextButtons()
    {
        m_prevButton.obj.SetActive(GetPrevMail() is not null);
        m_nextButton.obj.SetActive(GetNextMail() is not null);
    }

    private void SetAction(string key, Action action)
    {
        m_actionButton.SetLabelTextById(key);
        m_actionButton.OnAction = action;
    }

    /// <param name="isFinal">The mail is gone with its claim, so it is never shown as collected.</param>
    private void SetClaimAction(MailDataBase mail, bool isFinal)
    {
        // Must run after SetRewards, which resets the markers and would wipe out ticks set here.
        bool isCollected = mail.HasClaimed && !isFinal;
        if (isCollected)
            MarkItemsAsCollected();
        // Only the label differs. The handler is the same for both, since MailClaim itself tells a
        // first claim from the removal of a claimed mail.
        SetAction(isCollected ? REMOVE_BUTTON_KEY : CLAIM_BUTTON_KEY, () => Claim(mail));
    }

    private void Claim(MailDataBase mail)
    {
        // Copied before Take, which may remove the mail or change it. Missing rewards give an
        // empty list.
        List<SecureItemPack> goods = [.. mail.Rewards ?? []];

        // A mail that stays has its goods ticked.
        if (MailClaim.Take(mail) && !PlayerData.Current.Mail.Contains(mail))
            PaidRewards.Show(goods);
        this.InParents<MailWindow>()?.MailProcessEvent(mail);
        // If the mail stayed, this redraw is what ticks its goods and turns the claim button into
        // a remove button.
        UpdateMessageView(mail);
    }

    /// <summary>Deleting a mail has closed the reader, and another may be open by now.</summary>
    private void UpdateMessageView(MailDataBase mail)
    {
        if (exists && obj.active && Mail == mail)
            SetContent(mail);
    }

    private void SetRewards(List<SecureItemPack>? items)
    {
        m_packs = items ?? [];
        // Cards are added as a mail needs them, so each is checked for a marker while it is
        // filled.
        UIHelper.InitWidgets(m_items, m_packs.Count, (index, card) =>
        {
            card.SetContent(m_packs[index]);
            AddCollectedMarker(card.obj);
        });
        AddCollectedMarker(m_subscription.obj);
        AddCollectedMarker(m_gift.obj);
        // Comes after the markers are collected, so that new ones are reset too and no tick
        // remains from the mail before.
        ResetCollectedState();
    }

    /// <summary>
    /// Leaves m_gift alone, because SetContent decides about it for every mail once the goods are
    /// known.
    /// </summary>
    private void DisableItems()
    {
        m_packs = [];
        UIHelper.InitWidgets(m_items, 0);
        m_subscription.obj.SetActive(false);
    }

    private void AddCollectedMarker(SceneObject slot)
    {
        // Searches a slot only until its marker is known, inactive objects included, as a marker
        // may be hidden at that time. A slot without one is passed over.
        if (!m_collectedMarkers.ContainsKey(slot) && slot.All<ItemCollectedMarker>(inactive: true) is [var marker, ..])
            m_collectedMarkers.Add(slot, marker);
    }

    private void ResetCollectedState()
    {
        foreach (ItemCollectedMarker marker in m_collectedMarkers.Values)
            marker.ResetState();
    }

    private void MarkItemsAsCollected()
    {
        // The delays grow with the place in the dictionary: the first marker gets 0, the second
        // 0.08 and the third 0.16 seconds.
        foreach ((int index, ItemCollectedMarker marker) in m_collectedMarkers.Values.Index())
            marker.MarkAsCollected(index * SECONDS_BETWEEN_TICKS);
    }
}
