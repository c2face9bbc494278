/*
 * Tests each recipe by itself, for its count, cost and items, and against the other recipes, for a
 * second one of the same item and for circles.
 */
namespace Builder;

/// <summary>Recipes keep to what crafting with dependencies takes for granted.</summary>
public sealed class RecipesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (CraftData recipe in CraftStorage.Instance.Items)
        {
            IEnumerable<int> ingredients = recipe.Ingredients.Select(pack => pack.Id);
            if (recipe.Count != 1)
                build.Error(recipe, "a recipe must make exactly one piece");
            if (ingredients.Contains(CurrencyStorage.Const.SilverId))
                build.Error(recipe, "silver is no ingredient; write it as m_cost");
            // The look-up gives one recipe per item, so of two for the same item the one it
            // doesn't return is reported.
            if (CraftData.GetByItemId(recipe.ItemId) != recipe)
                build.Error(recipe, $"item {recipe.ItemId} has a recipe already");
            if (Needs(recipe, recipe.ItemId, []))
                build.Error(recipe, $"item {recipe.ItemId} is needed to make itself");
            foreach (int id in ingredients.Append(recipe.ItemId).Where(id => !ItemData.Exist(id)))
                build.Error(recipe, $"there is no item {id}");
        }
    }

    /// <summary>
    /// Follows ingredients down through their own recipes. The set stops circles that leave itemId
    /// out: if A needs B, B needs C and C needs B, the search for A ends at the second B, and B and
    /// C get the report.
    /// </summary>
    private static bool Needs(CraftData recipe, int itemId, HashSet<int> seen) => recipe.Ingredients.Any(pack =>
        pack.Id == itemId || (seen.Add(pack.Id) && CraftData.GetByItemId(pack.Id) is { } inner && Needs(inner, itemId, seen)));
}
