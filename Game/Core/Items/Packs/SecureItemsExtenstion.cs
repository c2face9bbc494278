namespace Game.Core;

/// <summary>Operations on lists of item packs.</summary>
public static class SecureItemsExtenstion
{
    public static List<SecureItemPack> Clone(this IEnumerable<SecureItemPack> packs) => [.. packs.Select(pack => pack.Clone())];

    public static List<Dictionary<string, object>> ToAnalyticsReadyObject(this IEnumerable<SecureItemPack> packs) =>
        [.. packs.Select(pack => new Dictionary<string, object> { ["id"] = pack.Id, ["amount"] = pack.Count })];

    /// <summary>One entry for each pack, so that the reward window does not stack equal items.</summary>
    public static List<IRewardWithMultiplier> ToNonStackableWindowRewards(this IEnumerable<SecureItemPack> packs) =>
        packs.Clone().ConvertAll<IRewardWithMultiplier>(pack => new GenericReward(pack, 1));
}
