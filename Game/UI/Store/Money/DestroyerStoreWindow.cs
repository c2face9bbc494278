/*
 * Offers the destroyer slots of the store data through a filter that turns down a one-time pack
 * once it is bought.
 */
namespace Game.UI;

/// <summary>Sells what the destroyer grows by.</summary>
public sealed class DestroyerStoreWindow : IAPStoreWindow
{
    protected override List<IAPStoreRegularSlot> Slots =>
        SelectSlots(StoreData.DestroyerSlots, slot => !(slot.OneTimePurchase && IsBought(slot)));

    protected override string StoreDescription => StoreData.DestroyerStoreDesc.GetStringForCurrentLanguage();

    [Sample]
    private static void Typical(DestroyerStoreWindow window) { }
}
