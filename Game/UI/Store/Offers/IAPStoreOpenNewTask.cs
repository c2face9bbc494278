namespace Game.UI;

/// <summary>Opens the offers of the newer kind.</summary>
public sealed class IAPStoreOpenNewTask() : IAPStoreOpenPagerTask(IAPStoreOfferType.New);

/// <summary>Opens what is offered after a defeat.</summary>
public sealed class IAPStoreOpenDefeatOfferTask() : IAPStoreOpenPagerTask(IAPStoreOfferType.DefeatOffer);

public sealed class IAPStoreOpenSecretDealTask() : IAPStoreOpenPagerTask(IAPStoreOfferType.SecretDeal);

/// <summary>Opens the offer that fills an event's whole page.</summary>
public sealed class IAPStoreOpenEventFullScreenOfferTask() : IAPStoreOpenPagerTask(IAPStoreOfferType.EventFullScreen);
