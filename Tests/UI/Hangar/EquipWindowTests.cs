/*
 * Opens EquipWindow for the first slot of a ship's active module and checks what its buttons do to
 * the module, the inventory and the page behind it. The set-up builds two contexts: one for the
 * window, and one of the ship page that the window writes to when it sends the player back. Each
 * test first arranges module level, rank and items, and only then calls Open, which passes the
 * context to the window.
 */
namespace Tests;

/// <summary>The item that a slot wants: made, fitted, or looked for.</summary>
public sealed class EquipWindowTests : UITest
{
    private EquipWindow.CContext m_context = null!;
    private ShipWindow.CContext m_page = null!;

    private static PlayerData Me => PlayerData.Current;
    private static EquipWindow Window => UI.GetWindow<EquipWindow>();

    private ModuleBase Module => m_context.Module!;
    /// <summary>
    /// Follows the module's current rank, so it can name another item after each IncreaseRank.
    /// </summary>
    private EquipmentData Wanted => Module.RankData!.GetEquipData(0)!;

    [SetUp]
    public void Begin()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        HeroInstance ship = Me.HeroCollection.Heroes[0];
        m_page = new ShipWindow.CContext(Me.HeroCollection.Heroes, ship, GameState.None);
        m_context = new EquipWindow.CContext { Ship = ship, ModuleType = ModuleType.Active, PartIndex = 0, ShipWindowContext = m_page };
        Me.Inventory.SetResource(CurrencyType.Silver, 100_000);
    }

    [Test]
    public void AnItemIsFittedOnceAndThenTaken()
    {
        Module.Level = Wanted.RequiredLevel;
        int id = Wanted.Id;
        Open();
        Assert.That(Window.EquipButton.isEnabled, Is.False, "there is none");
        Play("key Escape");

        Me.Inventory.Add(new ItemPack(id, 2));
        Open();
        Play("click EquipWindow.m_equipButton");
        // One of the two items goes into the slot and one stays. The page context is told which
        // module to show the change on, and the window must be idle again.
        Assert.That(
            (Module.IsItemEquiped(0), Me.Inventory.GetCount(id), m_page.Upgrade_ModuleType, m_page.Upgrade_Ship is null, Window.IsIdle()),
            Is.EqualTo((true, 1, ModuleType.Active, false, true)));
    }

    [Test]
    public void AModuleThatIsTooLowIsRaisedFirst()
    {
        ToCraftableRank();
        // One level short, with the item already in the bag, so the level is the only thing that
        // stops the fitting.
        Module.Level = Wanted.RequiredLevel - 1;
        Me.Inventory.Add(new ItemPack(Wanted.Id, 1));
        Open();
        Play("click EquipWindow.m_upgradeLevelButton");
        // Nothing is fitted or spent here. The click only sets the page context to the module's
        // level mode and asks for focus on its upgrade button.
        Assert.That((Module.IsItemEquiped(0), Me.Inventory.GetCount(Wanted.Id), m_page.ModuleMode, m_page.FocusRequired),
            Is.EqualTo((false, 1, ModuleWidget.Mode.Level, (Tag_UIForm?)Tag_UIForm.ShipWindow_UpgrageLevelActive)));
    }

    [Test]
    public void AnIngredientIsFollowedMadeAndLeftAgain()
    {
        ToCraftableRank();
        CraftData recipe = CraftData.GetByItemId(Wanted.Id)!;
        ItemPack ingredient = recipe.Ingredients[0];
        Me.Inventory.Add(new ItemPack(ingredient.Id, ingredient.Count));
        Open();
        Play("click EquipWindow.m_craftPanel.m_ingredientItems[2]");
        // The stack holds the path from the wanted item down to the ingredient. The third widget
        // stands for the recipe's first ingredient, so widget and recipe indexes differ.
        Assert.That(m_context.ItemStack.ConvertAll(item => item.Id), Is.EqualTo((int[])[Wanted.Id, ingredient.Id]));

        Play("click EquipWindow.m_historyItems[1]");
        Assert.That(m_context.ItemStack, Has.Count.EqualTo(1));

        Play("click EquipWindow.m_craftPanel.m_craftButton\nsleep 1.5");
        // Exactly the required amount was added, so making one item leaves none of the ingredient.
        // The input blocker must be gone as well.
        Assert.That((Me.Inventory.GetCount(Wanted.Id), Me.Inventory.GetCount(ingredient.Id), UI.WindowIsActive<ColliderWindow>()),
            Is.EqualTo((1, 0, false)));
    }

    private void ToCraftableRank()
    {
        // Wanted is evaluated again on each pass. The assertion also ends the loop: it fails once
        // the rank can't rise any further, instead of running forever.
        while (CraftData.GetByItemId(Wanted.Id) is null)
            Assert.That(Module.IncreaseRank());
    }

    private void Open()
    {
        WindowStack.Create().Push<EquipWindow>(window => window.Context = m_context);
        Settle();
    }
}
