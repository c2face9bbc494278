/*
 * Puts a module's panel or card on the page from a line of markup and checks what it shows and
 * what a press for the next level does. The tests write levels, workshop hours and silver straight
 * into the player's data; Grow does this for the upgrade tests and then hands the ship to the
 * panel. They call TryUpgradeModuleLvl themselves and compare State before and after, or look at
 * the window that the refusal leads to.
 */
namespace Tests;

public sealed class ModuleWidgetTests : UITest
{
    private const int PLAYER_LEVEL = 4;

    private HeroInstance m_ship = null!;

    private static PlayerData Me => PlayerData.Current;
    private static Inventory Inventory => Me.Inventory;
    private static ModuleWidget Panel => The<ModuleWidget>("panel");

    private ModuleBase Module => m_ship.AutoModule;
    /// <summary>
    /// Module level, silver and workshop hours as one value, so a single comparison shows whether
    /// an attempt has changed any of them.
    /// </summary>
    private (int, int, int) State =>
        (Module.Level, Inventory.GetResource(CurrencyType.Silver), Inventory.GetResource(CurrencyType.ModuleUpgradePoints));

    [SetUp]
    public void OpenPanel()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Level = PLAYER_LEVEL;
        m_ship = Me.HeroCollection.Heroes[0];
        Show("<module-panel name='panel' m_moduleType='Auto'/>");
    }

    /// <summary>
    /// Each case leaves one thing wanting. With ship and module at 3 and the player at 4, the ship
    /// can still grow, so the dialog speaks of the ship; with all three at 4 it speaks of the
    /// player. The last two have room to grow (module 1 under ship 3) but lack an hour or silver.
    /// </summary>
    [TestCase(3, 3, 3, 10_000, ExpectedResult = "ShipWindow_LowLevel", TestName = "The ship's level holds it back")]
    [TestCase(PLAYER_LEVEL, PLAYER_LEVEL, 3, 10_000, ExpectedResult = "game_mode_locked", TestName = "The player's level holds both back")]
    [TestCase(3, 1, 0, 10_000, ExpectedResult = "ModuleWindow_module_pt_reset_conf", TestName = "The workshop has no hour left")]
    [TestCase(3, 1, 3, 0, ExpectedResult = "purchase_silver_offer", TestName = "Silver is short")]
    public string ARefusedLevelLeadsOnAndCostsNothing(int shipLevel, int moduleLevel, int points, int silver)
    {
        Grow(shipLevel, moduleLevel, points, silver);
        (int, int, int) before = State;
        Panel.TryUpgradeModuleLvl();
        Seconds(1);
        // No active dialog gives an empty string, which matches none of the expected keys, so a
        // silent refusal fails too.
        Assert.That(State, Is.EqualTo(before));
        return UI.GetWindow<DialogWindow>() is { CWindowState: Window.WindowState.Active } dialog ? dialog.MessageKey! : "";
    }

    [Test]
    public void ALowShipIsLedToItsOwnLogbooks()
    {
        // A second ship at level 10 stands above the one on the panel, to show that the dialog
        // leads to the panel's ship and not to the strongest.
        HeroInstance strongest = Me.HeroCollection.Heroes[1];
        strongest.MaxLevel = PLAYER_LEVEL + 6;
        strongest.Level = PLAYER_LEVEL + 6;
        Grow(3, 3, 3, 10_000);
        WindowStack.Create();
        Panel.TryUpgradeModuleLvl();
        Play("click DialogWindow.m_buttonAccept\nwait AddExpWindow");
        Assert.That(UI.GetWindow<AddExpWindow>().Ship, Is.SameAs(m_ship));
    }

    [TestCase(1, ExpectedResult = "rank-gray", TestName = "the first rank of a colour has a plain frame")]
    [TestCase(5, ExpectedResult = "rank-green rank-step-2")]
    [TestCase(15, ExpectedResult = "rank-red")]
    public string ARankIsFramed(int rank)
    {
        Module.Rank = rank;
        Show("<module-line name='card'/>");
        The<ModuleWidgetBase>("card").SetContent(m_ship, ModuleType.Auto);
        // Hidden frames are left out, so a rank without a step mark gives one name, and rank 5
        // gives the colour below followed by the step above.
        return string.Join(' ', new[] { "m_frameBottom", "m_frameTop" }
            .Select(part => (Sprite)Dev.Find($"{nameof(ModuleWidgetBase)}.{part}")!).Where(frame => frame.obj.active)
            .Select(frame => frame.spriteName));
    }

    [Test]
    public void ALockedModuleHasTheNameThatItOpensWith()
    {
        Show("<module-panel name='passive' m_moduleType='Passive'/>");
        ModuleWidget panel = The<ModuleWidget>("passive");
        panel.Ship = m_ship;
        panel.UpdateContent();
        Assert.That(panel.Ability, Is.Null);
        // The texts are copied now, while the ability is still locked. The levels are raised
        // afterwards without a new UpdateContent, just to learn the name that the opened ability
        // has.
        string[] shown = [.. panel.All<UILabel>().Select(label => label.text)];
        m_ship.MaxLevel = HeroStorage.Const.PassiveAvailableLevel;
        m_ship.Level = HeroStorage.Const.PassiveAvailableLevel;
        Assert.That(shown, Does.Contain(panel.Ability!.IData!.Name));
    }

    /// <summary>
    /// At one level below PassiveAvailableLevel the passive module is locked, at that level it is
    /// open. The active module does not depend on it.
    /// </summary>
    [TestCase(-1, ModuleType.Passive, ExpectedResult = true)]
    [TestCase(0, ModuleType.Passive, ExpectedResult = false)]
    [TestCase(-1, ModuleType.Active, ExpectedResult = false)]
    public bool AnAbilityThatDoesNotWorkYetSaysWhenItWill(int levelsAfterOpening, ModuleType type)
    {
        HeroInstance ship = HeroInstance.Create(m_ship.Id, HeroStorage.Const.PassiveAvailableLevel + levelsAfterOpening)!;
        Show("<module-line name='card'/>");
        ModuleWidgetBase card = The<ModuleWidgetBase>("card");
        card.SetContent(ship, type);
        bool isLocked = ((SceneObject)Dev.Find("ModuleWidgetBase.m_lock")!).active;
        Assert.That(card.All<UILabel>().Any(label => label.text == ModuleWidgetBase.LockedText), Is.EqualTo(isLocked));
        return isLocked;
    }

    [Test]
    public void ALevelCostsAnHourAndItsSilver()
    {
        Grow(3, 1, 3, 10_000);
        int price = Module.GetIncreaseLevelCost();
        HeroInstance? before = null;
        // The callback must receive the ship as it was: its module is still at level 1 when
        // m_ship's own has reached 2.
        Panel.OnLevelUpgrade = (ship, _) => before = ship;
        Panel.TryUpgradeModuleLvl();
        Assert.That((State, before!.AutoModule.Level), Is.EqualTo(((2, 10_000 - price, 2), 1)));
        Assert.That(Me.ModuleLevelMax, Is.EqualTo(2));
    }

    /// <summary>
    /// MaxLevel equals the player's level, so a ship at 3 has one level to go and a ship at 4 has
    /// none. The panel is refreshed last, after the data it draws from is in place.
    /// </summary>
    private void Grow(int shipLevel, int moduleLevel, int points, int silver)
    {
        m_ship.MaxLevel = PLAYER_LEVEL;
        m_ship.Level = shipLevel;
        Module.Level = moduleLevel;
        Inventory.SetResource(CurrencyType.ModuleUpgradePoints, points);
        Inventory.SetResource(CurrencyType.Silver, silver);
        Panel.Ship = m_ship;
        Panel.UpdateContent();
    }
}
