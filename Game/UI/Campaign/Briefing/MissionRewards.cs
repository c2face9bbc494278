namespace Game.UI;

/// <summary>
/// What a mission or a challenge may pay the player now, as its briefing lists it. What a raid finds on top isn't counted: it stands apart
/// on the raid's page, too.
/// </summary>
public static class MissionRewards
{
    public static List<ItemDropData> GetDrops(MissionData mission, MissionDifficulty difficulty)
    {
        MissionRewardData reward = Campaign.GetCurrentMissionRewardData(mission, difficulty);
        bool isFirstWin = !PlayerData.Current.IsMissionComplete(mission, difficulty);
        List<ItemDropData> drops = reward.Items.GetPromised();
        if (reward.PlayerExperience > 0)
            drops.Add(Exactly(CurrencyStorage.Const.TeamExpId_Tooltip, reward.PlayerExperience));
        bool isMastered = PlayerData.Current.GetMissionStars(mission, difficulty) >= MissionStats.s_maxStars;
        drops.ForEach(drop => Raise(drop, isAddedUp: isMastered));
        bool hasFirstTrophies = isFirstWin && reward.FirstTimeTrophyItems.Items.Count > 0;
        drops.AddRange(TrophiesState.GetChest(hasFirstTrophies ? reward.FirstTimeTrophyItems : reward.TrophyItems).GetPromised());
        if (!isFirstWin)
            return drops;

        drops.AddRange(reward.FirstTimeNotRadarTrophies.Items);
        if (reward.CompensateBattlepass && GeneralData.Current.Battlepass.CurrentSeason is { } season)
            drops.Add(Exactly(CurrencyStorage.Const.BattlepassExpId, season.Compensation));
        return drops;
    }

    /// <summary>
    /// A challenge's trophies, one for each slot, whether the player has that slot or not. Its raid has one round, and pays like a battle.
    /// </summary>
    public static List<ItemDropData> GetDrops(ChallengeDescription challenge)
    {
        List<ItemDropData> trophies = challenge.TrophyRewardBundle.Clone().Items;
        trophies.ForEach(trophy => Raise(trophy, isAddedUp: false));
        return trophies;
    }

    /// <summary>One entry for each item, with all that may come of it. The pay is shown even where it is marked as hidden.</summary>
    public static List<ItemDropData> GetShown(List<ItemDropData> drops)
    {
        List<ItemDropData> shown = UIHelper.GetUniqueItems(drops.FindAll(drop => drop.Visible || IsPay(drop.ItemId)));
        return shown.ConvertAll(first =>
        {
            List<ItemDropData> same = drops.FindAll(drop => drop.ItemId == first.ItemId);
            ItemDropData whole = first.Clone();
            whole.MinCount = same.Aggregate(0, (sum, drop) => Saturating.Add(sum, drop.MinCount));
            whole.MaxCount = same.Aggregate(0, (sum, drop) => Saturating.Add(sum, drop.MaxCount));
            return whole;
        });
    }

    /// <summary>Silver and the player's experience come with every victory; everything else is loot.</summary>
    public static bool IsPay(int itemId) =>
        itemId == CurrencyStorage.GetResourceId(CurrencyType.Silver) || itemId == CurrencyStorage.Const.TeamExpId_Tooltip;

    /// <summary>Lets the promotions of the day raise the pay.</summary>
    /// <param name="isAddedUp">A mission's raid adds up what its rounds have paid, and the promotions raise that once more.</param>
    private static void Raise(ItemDropData pay, bool isAddedUp)
    {
        pay.MinCount = GetRaisedCount(pay.MinCount);
        pay.MaxCount = GetRaisedCount(pay.MaxCount);
        if (isAddedUp)
            pay.MaxCount = GetRaisedCount(pay.MaxCount);

        int GetRaisedCount(int count) => pay.ItemId == CurrencyStorage.Const.TeamExpId_Tooltip
            ? new BattleReward { PlayerExperience = count }.PlayerExperience
            : BattleReward.GetRaisedCount(pay.ItemId, count);
    }

    private static ItemDropData Exactly(int itemId, int count) => new() { ItemId = itemId, MinCount = count, MaxCount = count };
}
