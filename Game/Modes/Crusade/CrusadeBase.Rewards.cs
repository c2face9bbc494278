namespace Game.Modes;

// What stages pay, also when a raid passes them without a fight.
public abstract partial class CrusadeBase
{
    public int RaidStages => Math.Min(RaidStagesMax - RaidStagesToday, NumberOfStages);

    /// <summary>
    /// What the briefing lists. A bundle that only wraps silver shows the silver itself, any other one stands for its content.
    /// </summary>
    public IReadOnlyList<ItemDropData> GetPossibleRewards()
    {
        if (GetCurrentItems() is not { } items)
            return [];

        List<(ItemBundleData Bundle, bool ExpandPreview)> nested =
            [.. items.Items.Select(entry => entry.ItemData).OfType<ItemBundleData>().Distinct()
                .Select(bundle => (bundle, bundle.ExpandPreview))];
        foreach ((ItemBundleData bundle, _) in nested)
            bundle.ExpandPreview = bundle.Items is [{ } only] && only.ItemId == CurrencyStorage.Const.SilverId;

        List<ItemDropData> rewards = new ItemBundleData { Items = items.GetAllItems() }.GetPromised();
        nested.ForEach(entry => entry.Bundle.ExpandPreview = entry.ExpandPreview);
        return rewards;
    }

    public ItemBundleData? GetCurrentItems() => GetStageItems(CurrentStage);

    /// <param name="stage">Below the number of stages.</param>
    public ItemBundleData? GetStageItems(int stage)
    {
        GetCurrentConfigAndLeague(out _, out CrusadeLeagueConfig? league);
        if (league == null)
            return null;

        var items = new ItemBundleData { DropType = ItemDropType.Chance, ExpandPreview = true };
        foreach (SecureItemPack pack in league.Battles[stage].Reward.Where(pack => ItemData.Exist(pack.Id)))
            items.Items.Add(new ItemDropData { ItemId = pack.Id, MinCount = pack.Count, MaxCount = pack.Count });
        return GameplayEventHelper.ProcessItemDropEvents(EventActivity.Crusade, items, isBundleCopied: false);
    }

    public BattleReward GetCurrentStageReward() => GetStageReward(CurrentStage);

    public BattleReward GetStageReward(int stage)
    {
        var reward = new BattleReward();
        GetCurrentConfigAndLeague(out CrusadeConfig? config, out _);
        if (config == null || GetStageItems(stage) is not { } items)
            return reward;

        List<SecureItemPack> packs = items.RollDrop(randomOrder: true);
        packs.ForEach(pack => pack.Count = GetPaidCount(pack.Id, pack.Count, config));

        // In the order of the briefing, what comes out of a bundle last, so that the lines of a raid can be compared.
        List<ItemDropData> listed = items.GetAllItems();
        reward.AddItems([.. packs.OrderBy(pack => (uint)listed.FindIndex(entry => entry.ItemId == pack.Id))]);
        return reward;
    }

    /// <summary>How many of a stage's items this player gets: silver grows with his level, and patrons get more.</summary>
    public int GetPaidCount(int itemId, int count)
    {
        GetCurrentConfigAndLeague(out CrusadeConfig? config, out _);
        return config == null ? count : GetPaidCount(itemId, count, config);
    }

    /// <summary>Notes a raid whose rewards are paid.</summary>
    public virtual void ProcessRaid(int stage)
    {
        UsedRaidToday = true;
        ShipInPosition = false;
        CurrentStage = stage;
        RaidStagesToday = stage;
    }

    private static int GetPaidCount(int itemId, int count, CrusadeConfig config)
    {
        MiscData misc = GeneralData.Current.Misc;
        if (itemId == CurrencyStorage.Const.SilverId)
            return int.CreateSaturating(
                count * (config.LevelToSilverCoeff.Evaluate(Me.Level) * misc.VipToCrusadeSilverCoeff.Evaluate(Me.VIPLevel)));
        return Me.VIPLevel >= misc.CrusadeDoubleRewardVip ? Saturating.Multiply(count, 2) : count;
    }
}
