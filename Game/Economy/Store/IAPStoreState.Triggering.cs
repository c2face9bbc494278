namespace Game.Economy;

/// <content>The pass over all offers.</content>
public sealed partial class IAPStoreState
{
    /// <summary>Products of this price or less are sold only where nothing else of their group is.</summary>
    private const int SMALLEST_PRICE = 1;

    // Each fault is logged once, not at every pass.
    private readonly HashSet<int> m_faultySlots = [];

    /// <summary>Of the offers that have just gone on sale, the one to show.</summary>
    internal IAPStoreOfferSlotState? m_offerToDisplay;

    /// <summary>Puts every offer on sale whose condition holds.</summary>
    /// <param name="setupNextOffer">Chooses the one that <see cref="OnShowPendingOffer"/> will show.</param>
    public void TriggerOffers(bool setupNextOffer)
    {
        ClientExpressionContext context = ClientExpressionContext.Instance;
        context.ClearCache();
        Evaluator.SetContext(context);
        try
        {
            foreach (IAPStoreOfferSlot slot in Config.OfferSlots)
            {
                try
                {
                    if (CanTrigger(slot) && Trigger(slot, context) is { } offer && setupNextOffer)
                        Propose(offer, slot);
                }
                catch (Exception error)
                {
                    Report(slot, error.Message);
                }
            }
        }
        finally
        {
            context.SetCurrentOffer(null);
            Evaluator.ClearContext();
        }
    }

    private bool CanTrigger(IAPStoreOfferSlot slot)
    {
        if (!slot.IsValidTexture || GetOfferState(slot.SlotId, false) is { IsUnlocked: true })
            return false;
        if (slot.ParsedException == null)
        {
            Report(slot, $"its condition is unreadable: {slot.ConditionExpression}");
            return false;
        }

        if (slot.Price is not IAPPrice price)
            return true;

        // The lookup has logged a product that is missing; such an offer could not be bought.
        return price.GetIAPProduct() is { } product &&
            (product.UsdValue > SMALLEST_PRICE || m_groupToIdCache.GetValueOrDefault(slot.GroupId)?.Count is null or 1);
    }

    /// <summary>The offer, if its condition has put it on sale.</summary>
    private IAPStoreOfferSlotState? Trigger(IAPStoreOfferSlot slot, ClientExpressionContext context)
    {
        context.SetCurrentOffer(GetOfferState(slot.SlotId, false));
        if (Evaluator.RpnEval(slot.ParsedException!) is not { IsNumeric: true, NumValue: > 0 })
            return null;

        List<SecureItemPack>? intelItems = TryGetItemsForIntelOffer(slot);
        if (slot.IsIntelOffer && intelItems == null)
            return null;

        if (Config.SaveShipOfferTimeInRegularOffers && slot.Item.ItemData is ItemBundleData bundle)
            RememberShips(bundle);
        if (GetOfferState(slot.SlotId, true) is not { } offer)
            return null;

        offer.IntelOfferItems = intelItems;
        offer.SetUnlocked();
        return offer;
    }

    private void Report(IAPStoreOfferSlot slot, string fault)
    {
        if (m_faultySlots.Add(slot.SlotId))
            KzLog.Error($"Offer {slot.SlotId} has error: {fault}");
    }

    /// <summary>The smallest priority wins, and of equal ones the first.</summary>
    private void Propose(IAPStoreOfferSlotState offer, IAPStoreOfferSlot slot)
    {
        if (m_offerToDisplay?.SlotData is not { } proposed || proposed.Priority > slot.Priority)
            m_offerToDisplay = offer;
    }
}
