using static Tests.TestItems;

namespace Tests;

public sealed class CraftTests : PlayerTest
{
    // An engine is a valve and a plate; a valve is two plates and an ore; a plate is three ore.
    [TestCase(10, 0, 0, true, 1130, new[] { 0, 0, 0 }, TestName = "everything from ore")]
    [TestCase(9, 0, 0, false, 1130, new[] { 9, 0, 0 }, TestName = "shared ore is not counted twice")]
    [TestCase(4, 2, 0, true, 1110, new[] { 0, 0, 0 }, TestName = "held plates go to the first branch that needs them")]
    [TestCase(3, 2, 0, false, 1110, new[] { 3, 2, 0 }, TestName = "shared plates are not counted twice")]
    [TestCase(5, 2, 1, true, 1000, new[] { 5, 1, 0 }, TestName = "nothing is crafted that is held")]
    public void AnEngine(int ore, int plates, int valves, bool isMade, int silver, int[] left)
    {
        Inventory.AddRange([new ItemPack(ORE, ore), new ItemPack(PLATE, plates), new ItemPack(VALVE, valves), new ItemPack(SILVER, 2000)]);

        Assert.That(Craft.GetMakeCost(ENGINE, Inventory)!.Count, Is.EqualTo(silver));
        Assert.That(Craft.MakeItem(ENGINE, Inventory) != null, Is.EqualTo(isMade));

        Assert.That(new[] { ORE, PLATE, VALVE }.Select(Inventory.GetCount), Is.EqualTo(left));
        Assert.That((Inventory.GetCount(ENGINE), Inventory.GetCount(SILVER)), Is.EqualTo(isMade ? (1, 2000 - silver) : (0, 2000)));
    }

    [TestCase(109, 0, true, TestName = "one silver short")]
    [TestCase(110, 1, true, TestName = "the product does not fit under its cap")]
    [TestCase(110, 0, false, TestName = "an ingredient is missing and may not be crafted")]
    public void ARefusedCraftTouchesNothing(int silver, int cap, bool withDependencies)
    {
        Inventory.AddRange([new ItemPack(ORE, 4), new ItemPack(PLATE), new ItemPack(VALVE), new ItemPack(SILVER, silver)]);
        ItemData.Get(VALVE)!.InventoryCap = cap;
        int changes = Inventory.ChangeCount;

        Assert.That(Craft.MakeItem(VALVE, Inventory, withDependencies), Is.Null);
        Assert.That(Inventory.ChangeCount, Is.EqualTo(changes));
    }

    [Test]
    public void APreviewFollowsTheInventory()
    {
        Give(ORE, 2);
        CraftPreview preview = Craft.GetPreview(PLATE, Inventory)!;
        Assert.That(preview.Ingredients.Single() is { CurrentCount: 2, RequiredCount: 3, IsEnough: false });

        Give(ORE);
        preview.Update(Inventory);
        Assert.That(preview.Ingredients.Single().IsEnough);
        Assert.That(Craft.GetPreview(ORE, Inventory), Is.Null);
    }
}
