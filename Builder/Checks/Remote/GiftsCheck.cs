/*
 * Validates the chests, wheels, daily gifts and Workshop limits in GeneralData.Current, reporting
 * each fault to the build on the record that holds it. Run first hands the chest lists to
 * CheckChests, then tests the other tables itself. CheckChests works in two passes: by position,
 * to see that the current and rotating configurations can be looked up, and then by chest, to see
 * that its bundle and premium steps hold together.
 */
namespace Builder;

/// <summary>Chests, wheels and daily gifts name what exists, and pay in even steps.</summary>
public sealed class GiftsCheck : IContentCheck
{
    private const int ROW = 8;

    public void Run(ContentBuild build)
    {
        GeneralData general = GeneralData.Current;
        CheckChests(build, general.ContainersData);

        if (general.DailyRewards.Grids.Count == 0)
            build.Error(general.DailyRewards, "the calendar of daily gifts needs a page");
        // The test for 0 is needed beside the remainder, because 0 % 8 is 0 and an empty page
        // would pass as full rows. 8 or 16 gifts pass, 12 don't.
        foreach (
            DailyRewardsGrid grid in general.DailyRewards.Grids.Where(grid => grid.Rewards.Count == 0 || grid.Rewards.Count % ROW != 0))
            build.Error(grid, $"a page of daily gifts has rows of {ROW}, not {grid.Rewards.Count} gifts");
        if (general.DailyNewbiesRewardsData.BigReward is var big
            && !ServedRecords.HasTexture(build, IAPStoreOfferSlot.GetContentPath(big.BigRewardBannerImage)))
            build.Error(general.DailyNewbiesRewardsData, $"\"{big.BigRewardBannerImage}\" is no picture below ui/textures/offers/content");

        UpgradeConfig upgrades = general.UpgradeConfig;
        if (upgrades.MUP_VipToLimit.list.Count == 0 || upgrades.MUP_TimerCycle <= 0)
            build.Error(upgrades, "MUP_VipToLimit must be filled and MUP_TimerCycle above 0, or Workshop hours never return");

        foreach (RouletteConfig wheel in general.RouletteConfigsStorage.RouletteConfigs)
        {
            if (wheel.RewardConfigs.Count != ROW || wheel.RewardConfigs.Exists(slot => slot.Weight <= 0))
                build.Error(wheel, $"wheel {wheel.Id} needs {ROW} slots, each with a weight");
            // A negative id skips the lookup. The type pattern fails for null too, so a missing
            // slot and a slot of another kind are both reported.
            if (wheel.SpinCurrencyOfferId >= 0 && general.IAPStore.GetSlotBySlotId(wheel.SpinCurrencyOfferId) is not IAPStoreContextSlot)
                build.Error(wheel, $"the store has no context slot {wheel.SpinCurrencyOfferId} for wheel {wheel.Id}");
        }
    }

    private static void CheckChests(ContentBuild build, ContainersData chests)
    {
        foreach (ContainerPosition position in Enumerable.Range(0, chests.Count).Select(index => (ContainerPosition)index))
        {
            int current = chests.GetFallbackConfigIdFor(position);
            if (chests.GetConfigFor(current, position) == null)
                build.Error(chests, $"the list of the {position} chest has no configuration {current}");
            // The pattern also fails for null, so a position without a rotation record is skipped
            // like one whose rotation is switched off.
            if (chests.GetRotateConfigFor(position) is not { EnableRotation: true } rotation)
                continue;
            // Splitting an empty string yields one empty entry, which doesn't parse, so an enabled
            // rotation without ids is reported, as is a trailing comma.
            foreach (string id in rotation.RotationConfigs.Split(',')
                .Where(id => !int.TryParse(id, out int known) || chests.GetConfigFor(known, position) == null))
                build.Error(rotation, $"the {position} chest can't turn to the configuration {id}");
        }

        foreach (ContainerConfig chest in chests.SilverContainers.Concat(chests.GoldContainers).Concat(chests.SkinContainers)
            .Concat(chests.EventContainers))
        {
            // The ticket test stands in the else branch because it needs a bundle that was found.
            if (ItemBundleData.Get(chest.ItemId) is not { IsEmpty: false })
                build.Error(chest, $"chest {chest.Id} drops {chest.ItemId}, which is no bundle");
            else if (chest.PurchasesForShip > 0
                && !ItemBundleData.Get(chest.ItemId)!.GetNormalizedDropData().Exists(rate => HeroTicketData.Exist(rate.ItemId)))
                build.Error(chest, $"chest {chest.Id} promises a ship, but its bundle {chest.ItemId} holds no ticket");
            // The leading 0 makes the first step count as a distance too. Steps at 10, 20 and 30
            // give 10, 10, 10 and pass; 10, 20 and 40 give 10, 10, 20 and are reported. Without
            // steps there is no distance to compare.
            int[] ends = [0, .. chest.PremiumDropList.Select(step => step.MinPurchaces)];
            if (!chest.DistributePremiumItemsByDays && ends.Zip(ends.Skip(1), (before, end) => end - before).Distinct().Count() > 1)
                build.Error(chest, $"the premium steps of chest {chest.Id} must lie equally far apart");
            foreach (ContainerConfig.ItemDropData step in chest.PremiumDropList.Where(step => !ItemData.Exist(step.ItemId)))
                build.Error(step, $"there is no item {step.ItemId}");
        }
    }
}
