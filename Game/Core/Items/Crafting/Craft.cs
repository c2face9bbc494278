namespace Game.Core;

/// <summary>Prices and makes items by recipe. With dependencies, missing ingredients are crafted on the way, to any depth.</summary>
public static class Craft
{
    public static bool IsCraftable(int itemId) => GetRecipe(itemId) != null;

    public static CraftPreview? GetPreview(int itemId, Inventory inventory) => CraftPreview.Create(inventory, GetRecipe(itemId));

    /// <summary>What one craft consumes, by item id.</summary>
    public static Dictionary<int, int> GetIngredients(int itemId) =>
        ItemHelper.Merge(GetRecipe(itemId)?.Ingredients ?? []).ToDictionary(pack => pack.Id, pack => pack.Count);

    public static bool CanMake(int itemId, Inventory inventory, bool checkPrice = true, bool withDependencies = true) =>
        inventory.CanCraft(itemId) && (!checkPrice || GetMakeCost(itemId, inventory, withDependencies)!.CanCharge());

    /// <summary>The silver for one craft; null for an item without recipe.</summary>
    /// <param name="requiredItemsCountById">What is already spoken for, when several crafts are priced together.</param>
    public static ResourcePrice? GetMakeCost(
        int itemId, Inventory inventory, bool withDependencies = true, Dictionary<int, int>? requiredItemsCountById = null)
    {
        if (GetRecipe(itemId) is not { } recipe)
            return null;
        return withDependencies
            ? new ResourcePrice(CurrencyType.Silver, GetSilver(recipe, 1, inventory, requiredItemsCountById ?? []))
            : recipe.Cost;
    }

    /// <summary>Makes the item and answers what was made; null, with nothing touched, when it cannot be done whole.</summary>
    public static ItemPack? MakeItem(int itemId, Inventory inventory, bool withDependencies = true)
    {
        if (GetRecipe(itemId) is not { } recipe || !CanMake(itemId, inventory, checkPrice: true, withDependencies))
            return null;

        var product = new ItemPack(recipe.ItemId, recipe.Count);
        if (!inventory.HasRoomFor(product) ||
            (!withDependencies && GetIngredients(itemId).Any(need => inventory.GetCount(need.Key) < need.Value)))
            return null;

        ResourcePrice price = GetMakeCost(itemId, inventory, withDependencies)!;
        Consume(recipe, 1, inventory);
        price.Charge();
        inventory.Add(product);
        return product;
    }

    internal static CraftData? GetRecipe(int itemId) =>
        CraftData.GetByItemId(itemId) is { } recipe && ItemData.Exist(itemId) ? recipe : null;

    private static int GetSilver(CraftData recipe, int count, Inventory inventory, Dictionary<int, int> booked)
    {
        int silver = Saturating.Multiply(count, recipe.Cost.Count);
        foreach (ItemPack ingredient in recipe.Ingredients)
        {
            int missing = inventory.Book(ingredient.Id, Saturating.Multiply(ingredient.Count, count), booked);
            if (missing == 0)
                continue;

            if (GetRecipe(ingredient.Id) is { } inner)
                silver = Saturating.Add(silver, GetSilver(inner, missing, inventory, booked));
            else
                booked[ingredient.Id] = Saturating.Add(booked[ingredient.Id], missing); // so that the caller sees the whole need
        }

        return silver;
    }

    /// <summary>Crafted ingredients go straight into the product and never touch the inventory.</summary>
    private static void Consume(CraftData recipe, int count, Inventory inventory)
    {
        foreach (ItemPack ingredient in recipe.Ingredients)
        {
            int needed = Saturating.Multiply(ingredient.Count, count);
            int missing = needed - inventory.Remove(ingredient.Id, needed);
            if (missing > 0 && GetRecipe(ingredient.Id) is { } inner)
                Consume(inner, missing, inventory);
        }
    }
}
