// Shell: the window itself.
namespace Game.UI;

/// <summary>Fits a piece of equipment.</summary>
public sealed class EquipWindow : PlainWindow
{
    public EquipWindow() => m_zLayer = 10;

    public CContext? Context { get; set; }

    /// <summary>The empty slot, and the way from its item down through the ingredients.</summary>
    public sealed class CContext
    {
        public required HeroInstance Ship { get; init; }
        public required ModuleType ModuleType { get; init; }
        public required int PartIndex { get; init; }

        /// <summary>From the slot's item to the one on the screen.</summary>
        public List<ItemData> ItemStack { get; } = [];

        /// <summary>That of the page below, which learns here what has been fitted.</summary>
        public ShipWindow.CContext? ShipWindowContext { get; init; }

        public ModuleBase? Module => Ship.GetModule(ModuleType);
    }
}
