/*
 * Drives AddExpWindow with scripted input and compares the experience of the ship it shows with
 * the logbooks left in the inventory. The set-up caps the ships at level 10 and hands out 20 of
 * the first logbook in the ordered list and 50 of the last before it pushes the window, because
 * the tests read the ship from the open window.
 */
namespace Tests;

/// <summary>Logbooks given by a tap, by holding the button, and too many of them.</summary>
public sealed class AddExpWindowTests : UITest
{
    private static PlayerData Me => PlayerData.Current;
    private static AddExpData Smallest => AddExpData.Get(AddExpStorage.Const.OrderedList[0])!;
    private static AddExpData Largest => AddExpData.Get(AddExpStorage.Const.OrderedList[^1])!;
    private static HeroInstance Ship => UI.GetWindow<AddExpWindow>().Ship!;

    [SetUp]
    public void Open()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Level = 10;
        foreach (HeroInstance ship in Me.HeroCollection.Heroes)
            ship.MaxLevel = 10;
        Me.Inventory.Add(new ItemPack(Smallest.Id, 20));
        Me.Inventory.Add(new ItemPack(Largest.Id, 50));
        WindowStack.Create().Push<AddExpWindow>();
        Settle();
    }

    [Test]
    public void ATapGivesOneLogbookAndAHoldMany()
    {
        int before = Ship.TotalExperience;
        Play("click AddExpWindow.m_itemButtons[0]");
        Assert.That((Ship.TotalExperience - before, Me.Inventory.GetCount(Smallest.Id)), Is.EqualTo((Smallest.Value, 19)));

        Play("press AddExpWindow.m_itemButtons[0]\nsleep 1.5\nrelease");
        // The tap has left 19, so this range means that the hold gave 2 to 8 more.
        Assert.That(Me.Inventory.GetCount(Smallest.Id), Is.InRange(11, 17));
        Assert.That(Ship.TotalExperience - before, Is.EqualTo((20 - Me.Inventory.GetCount(Smallest.Id)) * Smallest.Value));
    }

    [Test]
    public void ALogbookThatArrivesMeanwhileIsCounted()
    {
        // This one is added while the window is open, so the label has to reach 21 by itself
        // before the tap takes it back to 20.
        Me.Inventory.Add(new ItemPack(Smallest.Id, 1));
        Play("text AddExpWindow.m_items[0].m_count 21\nclick AddExpWindow.m_itemButtons[0]\ntext AddExpWindow.m_items[0].m_count 20");
    }

    [Test]
    public void AFullShipTakesNoMoreLogbooks()
    {
        int count = Me.Inventory.GetCount(Largest.Id);
        Play("press AddExpWindow.m_itemButtons[3]\nsleep 8\nrelease");
        int spent = count - Me.Inventory.GetCount(Largest.Id), needed = HeroStorage.Const.GetTotalExpForLevel(Ship.MaxLevel + 1);
        // Without the last logbook the spent ones must add up to less than level 11 needs, so none
        // is wasted after the ship is full.
        Assert.That((Ship.IsMaxExperience, (spent - 1) * Largest.Value < needed, UI.GetWindow<DialogWindow>().MessageKey),
            Is.EqualTo((true, true, "ExpWindow_MaxLevel")));
    }
}
