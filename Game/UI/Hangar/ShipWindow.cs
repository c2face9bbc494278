// Shell: the window itself.
namespace Game.UI;

/// <summary>One ship and its modules.</summary>
public sealed class ShipWindow : PlainWindow
{
    public ShipWindow() => m_zLayer = 10;

    /// <summary>Codes of the input <see cref="Window.InputEvent.Action"/>.</summary>
    public enum Action { AddExp = 0, ShipNext = 1, ShipPrev = 2, IncRarity = 3, ChangeSkin = 4 }

    public CContext? Context { get; set; }

    /// <summary>The next skin of the ship, from the one it wears on and round, that the player lacks and may know of; null for none.</summary>
    public static int? TryGetNextUnavailableSkin(HeroInstance ship) => null;

    /// <inheritdoc cref="TryGetNextUnavailableSkin"/>
    public static int? TryGetPreviousUnavailableSkin(HeroInstance ship) => null;

    public void UpdatePower(bool playEffect)
    {
    }

    /// <summary>What the window shows. Other windows above it leave their requests here for its next showing.</summary>
    /// <param name="AllShips">The ships that the arrows walk through.</param>
    /// <param name="Ship">The one shown.</param>
    /// <param name="ChangeGameStateOnHide">Where the game goes when the window closes.</param>
    public sealed class CContext(IList<HeroInstance> AllShips, HeroInstance Ship, GameState ChangeGameStateOnHide)
    {
        public IList<HeroInstance> AllShips { get; } = AllShips;
        public HeroInstance Ship { get; set; } = Ship;
        public GameState ChangeGameStateOnHide { get; } = ChangeGameStateOnHide;
        public ModuleWidget.Mode ModuleMode { get; set; }

        /// <summary>A control to point at, once.</summary>
        public Tag_UIForm? FocusRequired { get; set; }

        /// <summary>The ship before an item was fitted: that is shown next.</summary>
        public HeroInstance? Upgrade_Ship { get; set; }

        public ModuleType Upgrade_ModuleType { get; set; }
        public int Upgrade_PartIndex { get; set; }
    }
}
