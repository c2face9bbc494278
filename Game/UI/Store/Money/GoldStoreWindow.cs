namespace Game.UI;

/// <summary>Sells the packs of gold that can be bought again and again.</summary>
public sealed class GoldStoreWindow : IAPStoreWindow
{
    public override UILocation AttachedLocation => UILocation.IAPStore;

    protected override List<IAPStoreRegularSlot> Slots => SelectSlots(StoreData.Slots, slot => !IsWaiting(slot) && !slot.OneTimePurchase);

    protected override string StoreDescription => StoreData.GoldStoreDesc.GetStringForCurrentLanguage();

    protected override void OnShow()
    {
        base.OnShow();
        OpenGoldStore();
    }

    [Sample]
    private static void Typical(GoldStoreWindow window) { }
}
