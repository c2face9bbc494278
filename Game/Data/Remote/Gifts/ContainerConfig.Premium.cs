namespace Game.Data;

/// <content>
/// The premium schedule: in each of its steps another item may drop. Steps follow each other by openings or by days, and repeat.
/// </content>
public sealed partial class ContainerConfig
{
    /// <summary>The step in force, with <paramref name="purchaseCount"/> openings behind the player; negative for none.</summary>
    public int GetPremiumItemDropIndex(int purchaseCount)
    {
        if (PremiumDropList.Count == 0)
            return -1;
        if (DistributePremiumItemsByDays)
            return (TimeManager.CurrentDateTime - StartDay).Days % PremiumDropList.Count;

        int place = GetPurchasesForLastPremiumDone(purchaseCount);
        int index = PremiumDropList.FindIndex(step => place < step.MinPurchaces);
        return index < 0 ? PremiumDropList.Count - 1 : index;
    }

    /// <summary>The step that a page names as the next one: before the schedule's first day, the first.</summary>
    public int GetShownPremiumStep(int purchaseCount) => Math.Max(GetPremiumItemDropIndex(purchaseCount), 0);

    public int GetPremiumItemId(int purchaseCount) => GetStep(purchaseCount)?.ItemId ?? PremiumItemId;

    public int GetPremiumItemChance(int purchaseCount) => GetStep(purchaseCount)?.ItemChance ?? PremiumItemChance;

    public int GetPremiumItemCount(int purchaseCount) => Math.Max(GetStep(purchaseCount)?.ItemCount ?? 1, 1);

    /// <summary>The openings from one premium item to the next.</summary>
    public int GetPurchasesForPremium(int purchaseCount)
    {
        int index = GetPremiumItemDropIndex(purchaseCount);
        if (index < 0)
            return MinPurchasesForPremium;

        int end = PremiumDropList[index].MinPurchaces;
        return DistributePremiumItemsByDays || index == 0 ? end : end - PremiumDropList[index - 1].MinPurchaces;
    }

    /// <summary>The openings since the last premium item was due.</summary>
    public int GetProgressToPremium(int purchaseCount)
    {
        int index = GetPremiumItemDropIndex(purchaseCount);
        if (index >= 0 && !DistributePremiumItemsByDays)
            return GetPurchasesForLastPremiumDone(purchaseCount) - (index == 0 ? 0 : PremiumDropList[index - 1].MinPurchaces);

        int needed = GetPurchasesForPremium(purchaseCount);
        return needed == 0 ? purchaseCount : purchaseCount % needed;
    }

    /// <summary>The openings since the schedule last began anew.</summary>
    public int GetPurchasesForLastPremiumDone(int purchaseCount) => PremiumDropList switch
    {
        [] => 0,
        [.., { MinPurchaces: 0 }] => purchaseCount,
        [.., var last] => purchaseCount % last.MinPurchaces,
    };

    public LocalizedString GetDescription()
    {
        if (DistributePremiumItemsByDays && GetStep(0) is { } step)
            return step.ItemDescription;
        return PremiumItemSkinIndex != 0 ? SkinDescription : Description;
    }

    private ItemDropData? GetStep(int purchaseCount) =>
        GetPremiumItemDropIndex(purchaseCount) is >= 0 and var index ? PremiumDropList[index] : null;

    /// <summary>One step of the schedule.</summary>
    public sealed class ItemDropData
    {
        [Member(1), Key("id")] public int ItemId { get; set; }

        /// <summary>In percent.</summary>
        [Member(2), Key("chance")] public int ItemChance { get; set; }

        /// <summary>The openings from the schedule's start to the end of the step. The last step's is the schedule's length.</summary>
        [Member(3), Key("minPurchaces")] public int MinPurchaces { get; set; }

        [Member(4), Key("count")] public int ItemCount { get; set; }

        /// <summary>Describes the chest while the step holds for a day.</summary>
        [Member(5), Key("description")] public LocalizedString ItemDescription { get; set; } = new();

        public ItemDropData Clone() => new()
        {
            ItemId = ItemId,
            ItemChance = ItemChance,
            MinPurchaces = MinPurchaces,
            ItemCount = ItemCount,
            ItemDescription = ItemDescription.Clone(),
        };
    }
}
