/*
 * Fills the summary of a mail, in a list row or as the upper part of the reader. SetContent stores
 * the mail, hands it through SetByKind to the virtual method for its type, then shows the sender's
 * face and updates the claim button. Subclasses override the methods for the kinds to add to a
 * summary, and SetContent catches what they throw. The optional claim button takes the goods
 * through MailClaim and then tells the mail window.
 */
using System.Text.RegularExpressions;

namespace Game.UI;

/// <summary>The summary of a mail: who sent it, what it is about and when it came.</summary>
public partial class MailWidget : Form
{
    private const string UID = "%uid%", NAME = "%name%";
    private const int TOPIC_LENGTH = 50;

    /// <summary>The harbour-master, who signs for the harbour's office.</summary>
    private const string OFFICE = "tusk";

    [Serialize] private UILabel m_sender = null!, m_topic = null!, m_time = null!;
    [Serialize] private UIButton2? m_claimRewardButton;

    /// <summary>Who looks out of the letter: a player in his frame, or somebody of the harbour.</summary>
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!, m_character = null!;

    public MailDataBase? Mail { get; private set; }

    /// <summary>A mail with a fault in it shows its time, and leaves its neighbours alone.</summary>
    public virtual void SetContent(MailDataBase mail)
    {
        // Set before the method for the kind runs, because overrides read it: the reader's gift
        // button asks Mail whom it is for.
        Mail = mail;
        // Cleared first, so that a mail that fails below doesn't stand under the sender and topic
        // of the one shown before.
        m_sender.text = "";
        m_topic.text = "";
        m_time.text = GetTime(mail);
        try
        {
            SetByKind(mail);
        }
        catch (Exception exception)
        {
            KzLog.Error($"Mail {mail.Id} can't be shown: {exception}");
            // Does nothing in a row. The reader overrides it to clear its content and offer
            // removal.
            SetFaultyMessage();
        }

        // Has to follow SetByKind, because the face of a harbour character is looked up by the
        // sender's name that was just written to the label.
        ShowSender(mail);
        UpdateClaimButton();
    }

    /// <summary>When it was sent, by the player's clock.</summary>
    public static string GetTime(MailDataBase mail) =>
        TimeFormatter.GetFullDateString(TimeConverter.ConvertUnixTimeToDateTime(TimeManager.UtcToLocal(mail.PostTime)));

    /// <summary>
    /// Puts the player's own id and name where a text asks for them. Another player's name within it may look like such a question, and
    /// stays as it was typed.
    /// </summary>
    public static string GetParametersReplaced(string value) => Parameter().Replace(value, asked =>
        PlexiText.IsTyped(value.AsSpan(0, asked.Index)) ? asked.Value
        : asked.Value == UID ? Figures.Id(PlayerSession.ClientId)
        : Names.Escape(Names.GetPlayerNameValidated(PlayerData.Current.Name)));

    /// <summary>
    /// One pattern for both parameters means a single pass, and inserted text isn't searched again:
    /// a player with %uid% in his name doesn't find it turned into his id.
    /// </summary>
    [GeneratedRegex($"{UID}|{NAME}")]
    private static partial Regex Parameter();

    protected override void OnInit() => m_claimRewardButton?.OnAction = ClaimRewardButtonAction;

    protected virtual void SetInviteMessage(FriendInviteMessage mail)
    {
        // The name that came with the invitation goes first, and the lookup by id is the fallback.
        // It serves as sender and again inside the subject.
        string name = mail.PlayerInfo?.FormattedName ?? UIHelper.TryGetPlayerName(mail.SenderId);
        SetSummary(name, TextStorage.GetText("MailWindow_Subject_FriendRequest", name));
    }

    protected virtual void SetGiftMessage(GiftMessage mail) => SetSummary(
        mail.PlayerInfo?.FormattedName ?? UIHelper.TryGetPlayerName(mail.SenderId),
        TextStorage.GetText(mail.FromClanMember ? "MailWindow_Subject_ClanGift" : "MailWindow_Subject_Gift"));

    protected virtual void SetTextMessage(TextMessage mail) => SetSummary(
        TextStorage.GetText("MailWindow_From", mail.From.GetStringForCurrentLanguage()),
        TextStorage.GetText("MailWindow_Subject", GetParametersReplaced(mail.Subject.GetStringForCurrentLanguage())));

    /// <summary>
    /// The letter is shortened before it is formatted, so TOPIC_LENGTH applies to what was typed
    /// and not to anything the formatting adds.
    /// </summary>
    protected virtual void SetPlayerMessage(PlayerMessage mail) => SetSummary(
        UIHelper.GetSignature(mail.SenderName, MailHelper.GetOtherParty(mail)),
        Names.GetMessageFormatted(UIHelper.GetTextShortened(mail.Message, TOPIC_LENGTH)));

    /// <summary>
    /// The name of the reward type becomes the end of a text key, so a new type needs a
    /// MailWindow_Subject_ text of its own.
    /// </summary>
    protected virtual void SetRewardMessage(RewardMessageBase mail) => SetOfficialSummary($"{mail.RewardType}");

    protected virtual void SetPurchaseMessage(PurchaseNotificationMessage mail) => SetOfficialSummary("Purchase");

    protected virtual void SetRemotePurchaseMessage(RemotePurchaseRewardMessage mail)
    {
        // A virtual call: in the reader it also sets the text, the goods and the claim button. The
        // sender and topic it writes are replaced by the office's on the next line, so the order
        // matters.
        SetGenericMessage(mail);
        SetOfficialSummary("AdminPackage");
    }

    protected virtual void SetGenericMessage(GenericMessage mail) => SetSummary(
        GetText(mail, "From", mail.From), GetParametersReplaced(GetText(mail, "Subject", mail.Subject)));

    protected virtual void SetFaultyMessage()
    {
    }

    /// <summary>The texts of a generic mail come with it, or from the game when it names the start of their keys.</summary>
    protected static string GetText(GenericMessage mail, string part, LocalizedString own) =>
        mail.HasLocPrefix ? TextStorage.GetText(mail.LocPrefix + part) : own.GetStringForCurrentLanguage();

    private void SetByKind(MailDataBase mail)
    {
        switch (mail)
        {
            // A remote purchase is a GenericMessage as well, so its case must come before the
            // generic one to reach its own method.
            case RemotePurchaseRewardMessage purchase:
                SetRemotePurchaseMessage(purchase);
                break;
            case GenericMessage generic:
                SetGenericMessage(generic);
                break;
            case FriendInviteMessage invitation:
                SetInviteMessage(invitation);
                break;
            case GiftMessage gift:
                SetGiftMessage(gift);
                break;
            case TextMessage text:
                SetTextMessage(text);
                break;
            case PlayerMessage letter:
                SetPlayerMessage(letter);
                break;
            case RewardMessageBase reward:
                SetRewardMessage(reward);
                break;
            case PurchaseNotificationMessage purchase:
                SetPurchaseMessage(purchase);
                break;
            // A kind that has no case is treated like a mail with a fault, though without a log
            // entry.
            default:
                SetFaultyMessage();
                break;
        }
    }

    private void ShowSender(MailDataBase mail)
    {
        (PlayerInfo? player, int? clientId) = mail switch
        {
            FriendInviteMessage invitation => (invitation.PlayerInfo, invitation.SenderId),
            GiftMessage gift => (gift.PlayerInfo, gift.SenderId),
            PlayerMessage letter => (null, MailHelper.GetOtherParty(letter)),
            _ => ((PlayerInfo?)null, (int?)null),
        };
        // Only mails from players carry an id. Without one the portrait and its frame give way to
        // the character.
        m_avatar.obj.SetActive(clientId is not null);
        m_avatarFrame.obj.SetActive(clientId is not null);
        m_character.obj.SetActive(clientId is null);
        // Player data that came with the mail is used directly. Otherwise picture and frame are
        // looked up by id, which is the way for letters, as the switch gives them no player data.
        if (player is not null)
            Avatars.SetAvatar(m_avatar, m_avatarFrame, player);
        else if (clientId is { } id)
            Avatars.SetAvatar(m_avatar, UIHelper.TryGetPlayerAvatar(id), m_avatarFrame, UIHelper.TryGetPlayerFrame(id));
        else
            m_character.ShowIcon(FindFace(m_sender.text) ?? OFFICE);
    }

    /// <summary>Whoever speaks in the story writes with the same face.</summary>
    private static string? FindFace(string name) =>
        DialogStorage.Instance.Items.SelectMany(dialog => dialog.Entries).FirstOrDefault(line => line.Name == name)?.Icon;

    private void SetSummary(string sender, string topic)
    {
        m_sender.text = sender;
        m_topic.text = topic;
    }

    /// <summary>
    /// Looks up two texts, one inside the other: "Purchase" finds MailWindow_Subject_Purchase, and
    /// the result becomes the argument of MailWindow_Subject.
    /// </summary>
    private void SetOfficialSummary(string subject) => SetSummary(
        TextStorage.GetText("MailWindow_FromDefault"),
            TextStorage.GetText("MailWindow_Subject", TextStorage.GetText($"MailWindow_Subject_{subject}")));

    /// <summary>
    /// Also hides the button while there is no mail, since the pattern doesn't match null.
    /// </summary>
    private void UpdateClaimButton() => UIHelper.SetActiveIfNotNull(m_claimRewardButton, Mail is { HasClaimed: false, HasRewards: true });

    private void ClaimRewardButtonAction()
    {
        // Stops a tap on a mail that has been claimed already, which MailClaim would take as a
        // wish to delete it.
        if (Mail is not { HasClaimed: false } mail)
            return;

        // Gathered before the claim, which may change or remove the mail. A mail without rewards
        // gives an empty list.
        List<IRewardWithMultiplier> goods = [.. (mail.Rewards ?? []).Select(pack => new GenericReward(pack, 1))];
        mail.IsRead = true;
        // Take is true only if this call brought the goods, so nothing is announced for a mail
        // that had already left the mailbox. The button and the window are updated in either case.
        if (MailClaim.Take(mail))
            PaidRewards.Show(goods);
        UpdateClaimButton();
        this.InParents<MailWindow>()?.MailProcessEvent(mail);
    }
}
