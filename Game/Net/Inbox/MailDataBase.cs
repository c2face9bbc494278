// Shell: claiming, and most kinds of mail.
namespace Game.Net;

/// <summary>A message in the player's mail.</summary>
public abstract class MailDataBase : EventDataBase
{
    [Member(1), Key("isRead")] public bool IsRead { get; set; }
    [Member(2), Key("has_claimed")] public bool HasClaimed { get; set; }
}

/// <summary>A letter from one player to another.</summary>
public sealed class PlayerMessage : MailDataBase
{
    [Member(3), Key("message")] public string Message { get; set; } = "";
    [Member(6), Key("name")] public string SenderName { get; set; } = "";
}

/// <summary>A mail of the server with texts and gifts.</summary>
public class GenericMessage : MailDataBase
{
    [Member(1), Key("from")] public LocalizedString From { get; set; } = new();
    [Member(2), Key("subj")] public LocalizedString Subject { get; set; } = new();
    [Member(3), Key("content")] public LocalizedString Content { get; set; } = new();

    /// <summary>When not empty, the start of the text keys that replace the three texts.</summary>
    [Member(4), Key("locPrefix")] public string LocPrefix { get; set; } = "";

    [Member(5), Key("items")] public List<SecureItemPack> Items { get; set; } = [];
    [Member(6), Key("subItem")] public SecureItemPack SubscriptionItem { get; set; } = new(-1, -1);
    [Member(7), Key("subDays")] public int SubscriptionDays { get; set; } = 7;
    [Member(8), Key("vipExp")] public int VipExp { get; set; }
}
