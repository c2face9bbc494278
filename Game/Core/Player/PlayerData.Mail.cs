namespace Game.Core;

// The player's mail, records on their way to the server, and timers asked for too early.
public sealed partial class PlayerData
{
    /// <summary>
    /// In bytes. A few mails of several megabytes would make the record too large for the server to take, and no honest one comes near
    /// this.
    /// </summary>
    private const int LARGEST_MAIL = 1 << 18;

    public static event Action<MailDataBase>? OnMailAdded;

    /// <summary>Mail was added or removed, or counts as read without having been opened.</summary>
    public static event Action? OnMailChanged;

    public static event Action<string>? OnMailRemoved;

    [Member(202), Key("timerRequests")] public List<PostponedTimerRequest> TimerRequests { get; set; } = [];
    [Member(205), Key("evtBuffer")] public List<EventDataBase> EventBuffer { get; set; } = [];
    [Member(206), Key("mail")] public List<MailDataBase> Mail { get; set; } = [];

    /// <summary>The letters of the account that is logged in, as this device keeps them.</summary>
    private static List<PlayerMessage> LocalMessages => LocalSettings.Instance.GetPlayerMessages(PlayerSession.ClientId);

    /// <summary>False when there is no message, one with its id already, or one that is too large to be kept.</summary>
    public bool AddToMail(MailDataBase? message)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (message == null || IsTooLarge(message))
            return false;

        message.GenerateId();
        if (Mail.Exists(known => known.Id == message.Id))
            return false;

        // Whose clock runs ahead dates his letters so, and they would lie above all others until that day has come.
        message.PostTime = Math.Min(message.PostTime, TimeManager.CurrentTimeGMT0);
        message.OnAdded();
        message.IsRead = false;
        Mail.Add(message);
        GameEventManager.SendEvent(new MailMessageReceivedEvent(message));
        ShowMailPopUps();
        Listeners.Tell(OnMailChanged);
        Listeners.Tell(OnMailAdded, message);
        return true;
    }

    private static bool IsTooLarge(MailDataBase mail) => Rududa.Serialize(mail).Length > LARGEST_MAIL;

    /// <summary>Adds a mail that the game writes to this player now.</summary>
    public bool AddToMailFromSystem(MailDataBase message)
    {
        message.SenderId = SharedConsts.SYSTEM_ID;
        message.ReceiverId = PlayerSession.ClientId;
        message.PostTime = TimeManager.CurrentTimeGMT0;
        return AddToMail(message);
    }

    /// <summary>Removes a mail here and from the letters that this device keeps. False when neither has it.</summary>
    public bool RemoveMail(string id)
    {
        if (Mail.RemoveAll(mail => mail.Id == id) + LocalMessages.RemoveAll(letter => letter.Id == id) == 0)
            return false;

        Listeners.Tell(OnMailChanged);
        Listeners.Tell(OnMailRemoved, id);
        return true;
    }

    /// <summary>A letter about something that is settled counts as read.</summary>
    public void SettleMail(Predicate<MailDataBase> isSettled)
    {
        List<MailDataBase> settled = Mail.FindAll(mail => !mail.IsRead && isSettled(mail));
        settled.ForEach(mail => mail.IsRead = true);
        if (settled.Count > 0)
            Listeners.Tell(OnMailChanged);
    }

    /// <summary>Copies letters of other players to this device, so that the record needs to carry only the newest few.</summary>
    public void BackupMailToLocal()
    {
        if (!PlayerSession.Config.FriendMailEnabled)
            return;

        List<PlayerMessage> newestFirst = [.. Mail.OfType<PlayerMessage>().OrderByDescending(letter => letter.PostTime)];
        int copied = newestFirst.Count(letter => LocalSettings.Instance.AddToMail(PlayerSession.ClientId, letter));
        if (copied > 0)
            LocalSettings.Instance.Save();
        foreach (PlayerMessage old in newestFirst.Skip(PlayerSession.Config.PlayerMessagesInDataSync))
            Mail.Remove(old);
    }
}
