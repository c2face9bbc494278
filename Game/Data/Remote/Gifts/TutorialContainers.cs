/*
 * Works out which fixed item each chest has to drop next and builds chest data in which the chests
 * of the current stage are free. Progress isn't stored here: it is the purchase count of each
 * chest position, used as an index into that position's item list. The served data is never
 * written to, since each config is cloned before it is changed.
 */
namespace Game.Data;

/// <summary>The chests while a player learns to open them: the ones that the lesson needs are free and drop fixed items.</summary>
public static class TutorialContainers
{
    /// <summary>A changed copy for a stage of the lesson, or <paramref name="served"/> itself once its items have all been drawn.</summary>
    public static ContainersData Make(ContainersData served, int stage)
    {
        int? leftItem = GetNextItem(ContainerPosition.Left, TutorialStorage.Instance.FirstChestItemIds);
        int? rightItem = GetNextItem(ContainerPosition.Right, TutorialStorage.Instance.SecondChestItemIds);
        // Stage 2 leaves the left chest as it is, so a used-up left list matters only in stage 1.
        // The right item is needed in both, because the gold containers take it at any stage.
        if (rightItem == null || (stage == 1 && leftItem == null))
            return served;

        return new ContainersData
        {
            Containers =
            [
                .. served.Containers.Select((config, position) => (stage, (ContainerPosition)position) switch
                {
                    (1, ContainerPosition.Left) => Copy(config, leftItem),
                    (2, ContainerPosition.Right) => Copy(config, rightItem),
                    _ => Copy(config, null),
                }),
            ],
            GoldContainers = served.GoldContainers.ConvertAll(config => Copy(config, rightItem)),
            CurrentSilverConfigId = served.CurrentSilverConfigId,
            CurrentGoldConfigId = served.CurrentGoldConfigId,
            CurrentSkinConfigId = served.CurrentSkinConfigId,
            SilverContainerRotationConfig = served.SilverContainerRotationConfig,
            GoldContainerRotationConfig = served.GoldContainerRotationConfig,
            SkinContainerRotationConfig = served.SkinContainerRotationConfig,
        };
    }

    private static int? GetNextItem(ContainerPosition position, List<int> items)
    {
        int opened = Containers.Instance.GetState(position, ignoreEvents: false).PurchaseCount;
        // With two items, counts 0 and 1 give the first and the second, and 2 gives null. A
        // negative count is treated as 0.
        return opened < items.Count ? items[Math.Max(opened, 0)] : null;
    }

    private static ContainerConfig Copy(ContainerConfig config, int? freeItem)
    {
        ContainerConfig copy = config.Clone();
        // The current config ids are taken over unchanged, so each copy must keep the id that they
        // refer to.
        copy.Id = config.Id;
        if (freeItem is { } item)
        {
            copy.ItemId = item;
            copy.PremiumItemChance = 0;
            copy.Price = new FreePrice();
        }
        return copy;
    }
}
