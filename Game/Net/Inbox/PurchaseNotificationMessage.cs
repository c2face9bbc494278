// Shell: the purchase and its saved members.
namespace Game.Net;

/// <summary>The mail that reports a purchase.</summary>
public sealed class PurchaseNotificationMessage : MailDataBase
{
    /// <summary>A plain confirmation is enough for it.</summary>
    public bool IsSystemMessage { get; set; }
}
