// Shell: its configuration.
namespace Game.Economy;

/// <summary>The player's purchases of something that he lacked just then.</summary>
public sealed class IAPStoreContextSlotState : IAPStoreSlotState
{
    public IAPStoreContextSlot? SlotData => null;

    public override IAPSlotBase? SlotDataBase => null;
}
