namespace Game.UI;

/// <summary>Puts packs of one item together for display.</summary>
public static class ItemMerge
{
    /// <summary>New packs, in the order in which their items first occur.</summary>
    public static List<SecureItemPack> ById(IEnumerable<SecureItemPack> packs) => [.. packs
        .GroupBy(pack => pack.Id)
        .Select(same => new SecureItemPack(same.Key, int.CreateSaturating(same.Sum(pack => (long)pack.Count))))];
}
