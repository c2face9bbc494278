namespace Game.UI;

/// <summary>A window that shows one offer for the pager that opens it.</summary>
public interface IOfferWindowDataProvider
{
    int SlotId { get; set; }

    IAPStoreOfferSlotState? SlotState { get; set; }
}
