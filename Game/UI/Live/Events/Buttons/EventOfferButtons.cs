namespace Game.UI;

/// <summary>The one offer that an event names.</summary>
public sealed class XmasEventOfferButton : EventButtonBase
{
    public override string LabelTextKey => "GameplayEventsWindow_Special_Offer";

    public override bool ButtonEnabledCondition => GameplayEvent is { SpecialEventOfferId: not -1 } e
        && e.HasActivityType(EventActivity.SpecialEventOffer) && VIPStore.CanOpenOffer(e.SpecialEventOfferId, out _, out _);

    public override void ButtonTriggerEvent() => VIPStore.TryOpenOffer(GameplayEvent?.SpecialEventOfferId ?? -1);
}

/// <summary>Offers that are sold as a set.</summary>
public sealed class HalloweenEventOfferButton : EventButtonBase
{
    public override string LabelTextKey => "GameplayEventsWindow_Unique_Sets";
    public override bool ButtonEnabledCondition => IAPStoreState.Instance.GetAvailableOfferCount(IAPStoreOfferType.Set) > 0;

    public override void ButtonTriggerEvent() => ModalWindowManager.Instance.AddModalTask(new IAPStoreOpenSetOffersTask());
}

/// <summary>An offer that is whispered rather than shouted. It steps back while its purchase runs.</summary>
public sealed class InfernoEventOfferButton : EventButtonBase
{
    public override string LabelTextKey => "GameplayEventsWindow_Secret_Deal";
    public override bool ButtonEnabledCondition => IAPStoreState.Instance.GetAvailableOfferCount(IAPStoreOfferType.SecretDeal) > 0;

    public override void ButtonTriggerEvent() => ModalWindowManager.Instance.AddModalTask(new IAPStoreOpenSecretDealTask());

    // Also while it is hidden, or it would never come back.
    protected override void OnWake()
    {
        SecretDealOfferWindow.OnPurchaseStarted += DisableButton;
        SecretDealOfferWindow.OnPurchaseComplete += CheckButtonEnabled;
        SecretDealOfferWindow.OnPurchaseFail += CheckButtonEnabled;
    }

    protected override void OnDestroy()
    {
        SecretDealOfferWindow.OnPurchaseStarted -= DisableButton;
        SecretDealOfferWindow.OnPurchaseComplete -= CheckButtonEnabled;
        SecretDealOfferWindow.OnPurchaseFail -= CheckButtonEnabled;
    }
}
