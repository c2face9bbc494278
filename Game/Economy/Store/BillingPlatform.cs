// Shell: the other billing services.
namespace Game.Economy;

/// <summary>The service that has handled a payment. Sent as numbers.</summary>
public enum BillingPlatform { Xsolla = 8, Gateline = 12 }
