namespace Game.Economy;

/// <content>What opens a window. The rules stand apart, and run without one.</content>
public sealed partial class RouletteState
{
    /// <summary>Offers what a spin costs to a player who has too little of it.</summary>
    public void ShowBuySpinResourceOffer()
    {
        if (CurrentConfig is not { SpinCurrencyOfferId: var offerId } config)
            return;

        if (config.RedirectOfferToVipShop && VIPStore.TryOpenOffer(offerId))
            return;

        // A player who has never bought there has no state yet, and still is to see the pop-up.
        if (config.RedirectOfferToVipShop && IAPStoreState.Instance.GetContextState(offerId, createIfDoesntExist: true) is null)
            VIPStore.Open();
        else
            StatusPanel.PushPopupWindowTask(new WindowTask<ResourceContextPurchaseWindow>(window => window.CurrentContext = new(offerId)));
    }

    /// <summary>Shows what several spins have won. The player has it already.</summary>
    private static void ShowRewards(List<IRewardWithMultiplier> rewards) => PaidRewards.Show(rewards);
}
