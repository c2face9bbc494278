/*
 * Compares the subclasses of ItemData found by reflection with ItemStorage.KnownTypes, and checks
 * through Name that equipment forwards a rename to its text table while an avatar does not.
 */
namespace Tests;

public sealed class ItemDataTests : PlayerTest
{
    [Test, Category("Guard")]
    public void EveryKindIsFoundByItsIds() =>
        Assert.That(typeof(ItemData).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ItemData))).Except(ItemStorage.KnownTypes),
            Is.Empty, "No item of these kinds is ever found. Add their tables to ItemStorage");

    [TestCase(TestItems.ORE, ExpectedResult = "Renamed")]
    [TestCase(TestItems.FREE_AVATAR, ExpectedResult = "As in the table")]
    public string OnlyEquipmentPassesANewNameOnToTheTexts(int itemId)
    {
        // Both tables get the same starting text, so an ignored rename shows up as "As in the
        // table".
        TextStorage.Items_Equipment.Item(itemId).Name = "As in the table";
        TextStorage.Items_Avatar.Item(itemId).Name = "As in the table";
        ItemData item = ItemData.Get(itemId)!;

        item.Name = "Renamed";

        return item.Name;
    }
}
