/*
 * Goes down the VIP store from categories to shelves to gifts, and compares it with its own
 * Sprites and with the real-money store. Run checks picture names on each level and hands each
 * gift to FindFault, which returns the first fault as the end of a sentence, or null. Last,
 * CheckRedirects holds the slots of all gifts against the prize wheels. Without a store nothing is
 * checked, not even the wheels.
 */
namespace Builder;

/// <summary>The shelves of the VIP store: what they sell exists, and its card can say beforehand what it brings.</summary>
public sealed class VipStoreCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        if (VipStoreData.Load() is not { } store)
            return;

        var place = new Place($"Content/builtin/{VipStoreData.PATH}.table");
        HashSet<string> pictures = [.. store.GetSpriteNames()];
        foreach (VipStoreData.Category category in store.Categories)
        {
            Check([category.ActiveIcon, category.DefaultIcon, category.BackgroundIcon]);
            foreach (VipStoreData.Category.SubCategory shelf in category.SubCategories)
            {
                Check([shelf.ActiveIcon, shelf.DefaultIcon]);
                foreach (VipStoreData.Category.SubCategory.Gift gift in shelf.Gifts)
                {
                    Check([gift.BackgroundIcon, gift.StaticIcon, .. gift.ItemsAward.Select(item => item.ExtraIcon)]);
                    // A gift is hidden when its shelf or the whole category is.
                    if (FindFault(gift, isHidden: shelf.Hide || category.Hide) is { } fault)
                        build.Report.Error(place, $"the gift of slot {gift.SlotId} {fault}");
                }
            }
        }

        // Gifts on hidden shelves count as sold here, so a wheel may lead to one.
        CheckRedirects(build, place, [.. store.Categories.SelectMany(category => category.SubCategories).SelectMany(shelf => shelf.Gifts)
            .Select(gift => gift.SlotId)]);

        void Check(IEnumerable<string> names)
        {
            // An empty name stands for no picture and passes.
            foreach (string name in names.Where(name => name.Length > 0 && !pictures.Contains(name)))
                build.Report.Error(place,
                    $"there is no picture \"{name}\" among the store's Sprites{ContentReport.Suggest(name, pictures)}");
        }
    }

    /// <summary>
    /// The order matters: the slot is looked up first because later tests read it, and those that
    /// concern only the visible card come after the way out for hidden gifts.
    /// </summary>
    private static string? FindFault(VipStoreData.Category.SubCategory.Gift gift, bool isHidden)
    {
        if (GeneralData.Current.IAPStore.GetSlotBySlotId(gift.SlotId) is not { } slot)
            return "sells nothing: the real-money store has no such slot";
        if (gift.CustomCondition.Length > 0 && Expression.FindFault(gift.CustomCondition) is { } fault)
            return $"has an unreadable condition: {fault}";
        if (slot.Price is FreePrice && gift.PriceType == VipStoreData.Category.SubCategory.Gift.PriceTypes.PriceReal
            && gift.CustomCondition.Length == 0)
            return "is free and has no CustomCondition, so no badge would count it";
        if (isHidden)
            return null;
        // Tested before the awards are counted, since the contents of a bundle that varies can't
        // be listed on a card.
        if (slot is IAPStoreSlot { Item.ItemData: ItemBundleData bundle } && !IsFixed(bundle))
            return "holds a bundle that is left to luck, so its card can't say what it brings";

        int awards = SlotChecker.GetAwards(slot).Length;
        // Only the numbers are compared, not the things: 3 listed for a slot that gives 4 is a
        // fault.
        return gift.ItemsAward.Length == awards ? null : $"lists {gift.ItemsAward.Length} things, but its slot gives {awards}";
    }

    /// <summary>
    /// Each entry must be certain, of one exact count, and a known item that is no bundle, whose
    /// own contents could vary. A chance of 100 with 5 to 5 pieces is fixed; a chance of 99, or 5
    /// to 6 pieces, is not.
    /// </summary>
    private static bool IsFixed(ItemBundleData bundle) => bundle is { IsEmpty: false, DropType: ItemDropType.Chance, Limit: < 0 }
        && bundle.Items.TrueForAll(entry => entry.Chance >= 100 && entry.MinCount == entry.MaxCount
            && entry.ItemData is not (null or ItemBundleData));

    /// <summary>Prize wheels may lead here when the player can't pay for a turn.</summary>
    private static void CheckRedirects(ContentBuild build, Place place, HashSet<int> sold)
    {
        foreach (RouletteConfig wheel in GeneralData.Current.RouletteConfigsStorage.RouletteConfigs.Where(
            wheel => wheel.RedirectOfferToVipShop && !sold.Contains(wheel.SpinCurrencyOfferId)))
            build.Report.Error(place, $"a prize wheel leads to slot {wheel.SpinCurrencyOfferId}, which no gift sells");
    }
}
