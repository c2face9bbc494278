// Shell: regular and context slots, and triggering offers.
namespace Game.Economy;

/// <summary>The player's state in the real-money store.</summary>
public sealed class IAPStoreState
{
    [Member(4), Key("offerList")] public List<IAPStoreOfferSlotState> OfferSlots { get; set; } = [];

    public bool m_isBuyingProcessActive { get; set; }

    public static IAPStoreState Instance => PlayerData.Current.IAPStore;
}
