namespace Game.Economy;

/// <summary>
/// What a player can use only once: the season's pass, a skin, a picture or a frame for his profile. He would pay for a second one in vain,
/// so every window that sells such a thing asks here first.
/// </summary>
public static class OneOffGoods
{
    private static PlayerData Player => PlayerData.Current;

    /// <summary>Whether the player has it, or only needs to claim it.</summary>
    public static bool IsTaken(int itemId) => IsHeld(itemId) || IsInMail(itemId);

    /// <summary>Whether goods would bring the player nothing of this kind that he doesn't have.</summary>
    public static bool AreTaken(IEnumerable<int> itemIds)
    {
        List<int> once = [.. itemIds.Where(IsOneOff)];
        return once.Count > 0 && once.TrueForAll(IsTaken);
    }

    /// <summary>
    /// Whether the player would pay in vain for a slot of the real-money store: he has the pass or the skin for which it is bought, or all
    /// that it holds. A picture that only comes along is no reason to refuse the rest.
    /// </summary>
    public static bool IsSoldOut(IAPSlotBase slot)
    {
        List<int> goods = [.. GetGoods(slot)];
        return AreTaken(goods.Where(id => IsPass(id) || HeroSkinData.Exist(id))) || (goods.Count > 0 && goods.TrueForAll(IsTaken));
    }

    /// <summary>Whether it lies in the mail, paid for or won, and has not been claimed; or was paid for and is on its way there.</summary>
    public static bool IsInMail(int itemId) => IsOneOff(itemId)
        && (Player.Mail.Exists(mail => GetUnclaimed(mail)?.Exists(pack => pack.Id == itemId) == true)
            || Player.IAPStore.AwaitedSlots.Any(slotId => GetGoods(GeneralData.Current.IAPStore.GetSlotBySlotId(slotId)).Contains(itemId)));

    private static IEnumerable<int> GetGoods(IAPSlotBase? slot)
    {
        SecureItemPack?[] packs = slot switch
        {
            IAPStoreSlot own => [own.Item],
            IAPStoreContextSlot context => [context.Item, .. context.ItemPack],
            _ => [],
        };
        return packs.OfType<SecureItemPack>().SelectMany(pack => ItemHelper.GetPossibleItems(pack.Id));
    }

    private static bool IsOneOff(int itemId) => IsPass(itemId) || ItemData.Get(itemId) is HeroSkinData or FrameData or AvatarData;

    private static bool IsHeld(int itemId) =>
        IsPass(itemId) ? Player.Battlepass.HasPremium : IsOneOff(itemId) && Player.Inventory.GetCount(itemId) > 0;

    private static bool IsPass(int itemId) => itemId == CurrencyStorage.Const.BattlepassPremiumId;

    private static List<SecureItemPack>? GetUnclaimed(MailDataBase mail) => mail switch
    {
        PurchaseNotificationMessage { Context: ItemsPurchaseContext { IsCompleted: false } purchase } => purchase.Items,
        { HasClaimed: false } => mail.Rewards,
        _ => null,
    };
}
