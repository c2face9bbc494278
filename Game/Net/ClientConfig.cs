// Shell: all other settings.
namespace Game.Net;

/// <summary>The settings that the server gives a client at login.</summary>
public sealed class ClientConfig
{
    [Member(50)] public string RedirectPurchaseToExternalSourceCondition { get; set; } = "0";
    [Member(51)] public LocalizedString RedirectPurchaseToExternalMessage { get; set; } = new();
    [Member(52)] public LocalizedString RedirectPurchaseToExternalButtonText { get; set; } = new();
    [Member(53)] public LocalizedString RedirectPurchaseToExternalButtonLink { get; set; } = new();
    [Member(60)] public int PrivateBetaTestModeDailySimulatedIAPBalanceLimit { get; set; }
}
