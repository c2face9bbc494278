/*
 * Works out, rolls and pays what a mission gives. GetCurrentMissionRewardData adjusts the designed
 * reward to events and clan, GetReward rolls one victory from it, and ProcessReward hands the
 * result to the player and the campaign deck. A battle rolls when it starts and pays when it is
 * won, while a raid does both at once. Rolling changes nothing the player owns.
 */
namespace Game.Modes;

// What a mission pays.
public static partial class Campaign
{
    /// <summary>A copy of the mission's reward record, with what live events and a clan add to it today.</summary>
    public static MissionRewardData GetCurrentMissionRewardData(MissionData mission, MissionDifficulty difficulty)
    {
        MissionRewardData design = mission.GetDescription(difficulty).Reward;
        // Each episode has an activity of its own, counted from Campaign: episode 3 gives Campaign
        // + 3, and a mission without an episode plain Campaign.
        EventActivity activity = EventActivity.Campaign + (mission.Episode?.GetNumber() ?? 0);
        bool isInClan = ClanDescriptionObserverTask.Data is { ClanId: not SharedConsts.INVALID_CLAN_ID };
        // Copied field by field, so a new field of the record must be added here or it is lost to
        // rolls and trophies. Bundles that are passed on as they are still belong to the design
        // and must not be changed.
        return new MissionRewardData
        {
            Experience = design.Experience,
            PlayerExperience = design.PlayerExperience,
            Items = isInClan ? WithClanSilver(design.Items) : design.Items,
            RaidItems = design.RaidItems,
            TrophyItems = GameplayEventHelper.ProcessItemDropEvents(activity, design.TrophyItems, isBundleCopied: true),
            FirstTimeTrophyItems = design.FirstTimeTrophyItems,
            RadarRewardData = design.RadarRewardData,
            FirstTimeNotRadarTrophies = design.FirstTimeNotRadarTrophies,
            CompensateBattlepass = design.CompensateBattlepass,
        };
    }

    public static BattleReward? GetReward(MissionData mission, MissionDifficulty difficulty, bool raid) =>
        GetReward(mission, difficulty, out _, out _, out _, raid);

    /// <summary>
    /// Rolls one victory's reward. A raid gives ships no experience; it adds the trophies as <paramref name="mainReward"/>,
    /// and its own items as <paramref name="bonusReward"/>.
    /// </summary>
    public static BattleReward? GetReward(
        MissionData mission,
        MissionDifficulty difficulty,
        out List<SecureItemPack> defaultReward,
        out List<SecureItemPack> mainReward,
        out List<SecureItemPack> bonusReward,
        bool raid)
    {
        // Set before the check below, so that a caller who gets null still has empty lists.
        defaultReward = [];
        mainReward = [];
        bonusReward = [];
        if (FindDescription(mission, difficulty) == null)
        {
            KzLog.Error("Description is null");
            return null;
        }

        MissionRewardData data = GetCurrentMissionRewardData(mission, difficulty);
        var reward = new BattleReward();
        reward.AddExperience(raid ? 0 : data.Experience);
        reward.AddPlayerExperience(data.PlayerExperience);
        // One roll serves both the reward and the list handed out, so what is shown is what is
        // paid.
        reward.AddItems(defaultReward = data.Items.RollDrop(randomOrder: true));
        if (raid)
        {
            // After a battle both lists stay empty, because FillTrophyChest deals with the
            // trophies.
            reward.AddItems(mainReward = TrophiesState.GetReward(data.TrophyItems, difficulty != MissionDifficulty.Normal));
            reward.AddItems(bonusReward = data.RaidItems.RollDrop(randomOrder: true));
        }

        // Only for a mission not yet completed on this difficulty, so the roll must come before
        // OnMissionComplete.
        if (data.CompensateBattlepass && GeneralData.Current.Battlepass.CurrentSeason is { } season
            && !Me.IsMissionComplete(mission, difficulty))
            reward.AddItem(new ItemPack(CurrencyStorage.Const.BattlepassExpId, season.Compensation));
        return reward;
    }

    public static void ProcessReward(BattleReward? reward)
    {
        if (reward == null)
            KzLog.Error("reward is null");
        else
            reward.Pay(Me, Me.HeroCollection.GetHeroesForDeck(HeroDeckType.Campaign));
    }

    private static ItemBundleData WithClanSilver(ItemBundleData items)
    {
        // The bonus is in percent: 100 gives a factor of 2 and turns a drop of 50 to 80 into 100
        // to 160. Fractions are cut off, and a product too large for an int stays at its maximum.
        float factor = 1 + GeneralData.Current.Clans.CampaignSilverBonus / 100;
        // The design is shared by later rolls; raising it in place would add the bonus again each
        // time.
        ItemBundleData raised = items.Clone();
        foreach (ItemDropData drop in raised.Items.Where(drop => drop.ItemId == CurrencyStorage.Const.SilverId))
            (drop.MinCount, drop.MaxCount) = (int.CreateSaturating(drop.MinCount * factor), int.CreateSaturating(drop.MaxCount * factor));
        return raised;
    }
}
