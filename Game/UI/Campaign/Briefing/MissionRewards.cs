namespace Game.UI;

/// <summary>What a mission may pay the player now, as its briefing lists it.</summary>
public static class MissionRewards
{
    public static List<ItemDropData> GetDrops(MissionData mission, MissionDifficulty difficulty)
    {
        MissionRewardData reward = Campaign.GetCurrentMissionRewardData(mission, difficulty);
        bool isFirstWin = !PlayerData.Current.IsMissionComplete(mission, difficulty);
        List<ItemDropData> drops = reward.Items.GetPromised();
        if (reward.PlayerExperience > 0)
            drops.Add(Exactly(CurrencyStorage.Const.TeamExpId_Tooltip, reward.PlayerExperience));
        bool hasFirstTrophies = isFirstWin && reward.FirstTimeTrophyItems.Items.Count > 0;
        drops.AddRange((hasFirstTrophies ? reward.FirstTimeTrophyItems : reward.TrophyItems).GetPromised());
        if (!isFirstWin)
            return drops;

        drops.AddRange(reward.FirstTimeNotRadarTrophies.Items);
        if (reward.CompensateBattlepass && GeneralData.Current.Battlepass.CurrentSeason is { } season)
            drops.Add(Exactly(CurrencyStorage.Const.BattlepassExpId, season.Compensation));
        return drops;
    }

    /// <summary>One entry for each item. The pay is shown even where it is marked as hidden.</summary>
    public static List<ItemDropData> GetShown(List<ItemDropData> drops) =>
        UIHelper.GetUniqueItems(drops.FindAll(drop => drop.Visible || IsPay(drop.ItemId)));

    /// <summary>Silver and the player's experience come with every victory; everything else is loot.</summary>
    public static bool IsPay(int itemId) =>
        itemId == CurrencyStorage.GetResourceId(CurrencyType.Silver) || itemId == CurrencyStorage.Const.TeamExpId_Tooltip;

    private static ItemDropData Exactly(int itemId, int count) => new() { ItemId = itemId, MinCount = count, MaxCount = count };
}
