namespace Game.Net;

/// <summary>The letters exchanged with one other player, as one thread.</summary>
public static class MailHelper
{
    /// <summary>With whom the player writes here, whoever of the two has sent this letter.</summary>
    public static int GetOtherParty(PlayerMessage letter) =>
        letter.SenderId == PlayerSession.ClientId ? letter.ReceiverId : letter.SenderId;

    /// <summary>The newest first: those of the record, and the older ones that only this device keeps.</summary>
    public static List<PlayerMessage> GetThread(int clientId) =>
    [
        .. PlayerData.Current.Mail.OfType<PlayerMessage>().Concat(LocalSettings.Instance.GetPlayerMessages(PlayerSession.ClientId))
            .Where(letter => letter.SenderId == clientId || letter.ReceiverId == clientId)
            .DistinctBy(letter => letter.Id)
            .OrderByDescending(letter => letter.PostTime),
    ];

    public static int GetThreadCount(int clientId) => GetThread(clientId).Count;

    public static void RemoveThread(int clientId) =>
        GetThread(clientId).ForEach(letter => PlayerData.Current.RemoveMail(letter.GenerateId()));
}
