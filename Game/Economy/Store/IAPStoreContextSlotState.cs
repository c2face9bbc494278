namespace Game.Economy;

/// <summary>The player's purchases of something that he lacked just then.</summary>
public sealed class IAPStoreContextSlotState : IAPStoreSlotState
{
    public IAPStoreContextSlot? SlotData => Config.ContextSlots.Find(slot => slot.SlotId == SlotId);

    public override IAPSlotBase? SlotDataBase => SlotData;
}
