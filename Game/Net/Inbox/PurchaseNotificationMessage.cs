// Shell: the context of the purchase.
namespace Game.Net;

/// <summary>The mail that reports a purchase.</summary>
public sealed class PurchaseNotificationMessage : MailDataBase
{
    /// <summary>A plain confirmation is enough for it.</summary>
    [Member(3), Key("system")] public bool IsSystemMessage { get; set; }
}
