namespace Builder;

/// <summary>Whatever can be sold has a batch size, and no recipe is a way to earn Lampglass.</summary>
public sealed class SellingCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        // The inventory lists no other kinds.
        foreach (ItemData item in CurrencyStorage.Instance.Items.Concat<ItemData>(EquipmentStorage.Instance.Items)
            .Where(item => item.SellingCount < 1))
            build.Error(item, "SellingCount must be above 0");

        foreach (CraftData recipe in CraftStorage.Instance.Items)
        {
            decimal made = ValueOf(recipe.ItemId), used = recipe.Ingredients.Sum(pack => ValueOf(pack.Id) * pack.Count);
            if (made > used)
                build.Error(recipe,
                    $"item {recipe.ItemId} sells for {made:0.##} and its ingredients for {used:0.##}: crafting it would earn Lampglass");
        }
    }

    /// <summary>What one piece brings.</summary>
    private static decimal ValueOf(int itemId) =>
        ItemData.Get(itemId) is { SellingCount: > 0 } item ? (decimal)item.SellingPrice / item.SellingCount : 0;
}
