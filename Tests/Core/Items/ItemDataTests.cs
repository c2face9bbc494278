namespace Tests;

public sealed class ItemDataTests : PlayerTest
{
    [TestCase(TestItems.ORE, ExpectedResult = "Renamed")]
    [TestCase(TestItems.FREE_AVATAR, ExpectedResult = "As in the table")]
    public string OnlyEquipmentPassesANewNameOnToTheTexts(int itemId)
    {
        TextStorage.Items_Equipment.Item(itemId).Name = "As in the table";
        TextStorage.Items_Avatar.Item(itemId).Name = "As in the table";
        ItemData item = ItemData.Get(itemId)!;

        item.Name = "Renamed";

        return item.Name;
    }
}
