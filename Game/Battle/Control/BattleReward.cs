namespace Game.Battle;

/// <summary>What a battle pays. Promotions raise silver and raid tickets when they are added, and experience when it is read.</summary>
public class BattleReward
{
    private readonly List<SecureItemPack> m_items = [];
    private int m_experience;
    private int m_playerExperience;

    /// <summary>One pack for each item.</summary>
    public IReadOnlyList<SecureItemPack> Items => m_items;

    /// <summary>For each ship of the fleet.</summary>
    public int Experience => Boost(m_experience, promotion => promotion.BattleDeckExpBoost);

    public int PlayerExperience
    {
        get => Boost(m_playerExperience, promotion => promotion.BattlePlayerExpBoost);
        set => m_playerExperience = Math.Max(value, 0);
    }

    public int GetSilver() => GetCount(CurrencyType.Silver);

    public int GetGold() => GetCount(CurrencyType.Gold);

    /// <summary>How many of an item come in today where so many are added.</summary>
    public static int GetRaisedCount(int itemId, int count) =>
        itemId == CurrencyStorage.Const.SilverId ? Boost(count, promotion => promotion.BattleSilverBoost)
            : itemId == CurrencyStorage.Const.RaidTicketCurrencyId ? Boost(count, promotion => promotion.BattleRaidTicketsBoost)
            : count;

    /// <summary>Unknown items are left out.</summary>
    public void AddItem(ItemPack? item)
    {
        if (item == null || !ItemData.Exist(item.Id))
            return;

        int count = GetRaisedCount(item.Id, item.Count);
        int index = m_items.FindIndex(pack => pack.Id == item.Id);
        if (index < 0)
            m_items.Add(new SecureItemPack(item.Id, count));
        else
            m_items[index] = new SecureItemPack(item.Id, Saturating.Add(m_items[index].Count, count));
    }

    /// <summary>Bundles among them are rolled now.</summary>
    public void AddItems(IEnumerable<IItemPack>? items)
    {
        foreach (SecureItemPack pack in ItemHelper.Process(items ?? []))
            AddItem(pack);
    }

    public void AddExperience(int value) => m_experience = Saturating.Add(m_experience, Math.Max(value, 0));

    public void AddPlayerExperience(int value) => m_playerExperience = Saturating.Add(m_playerExperience, Math.Max(value, 0));

    /// <summary>What promotions have raised in the other reward, they raise again in this one.</summary>
    public void AddReward(BattleReward other)
    {
        AddItems(other.Items);
        AddExperience(other.Experience);
        AddPlayerExperience(other.PlayerExperience);
    }

    /// <summary>Gives the items and the experience to the player. The player's comes first: that level is the ships' limit.</summary>
    public void Pay(PlayerData player, IEnumerable<HeroInstance> fleet)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        player.Inventory.AddRange(m_items);
        player.AddExperience(PlayerExperience);
        foreach (HeroInstance ship in fleet)
            ship.AddExperience(Experience);
    }

    // A float holds large counts only roughly, so they stay out of the product unless there is a boost.
    private static int Boost(int count, Func<PromotionEvent, float> getBoost) =>
        GameplayEventHelper.GetPromotionBoost(getBoost) is var factor and not 1 ? int.CreateSaturating(factor * count) : count;

    private int GetCount(CurrencyType currency) => m_items.Find(pack => pack.Id == CurrencyStorage.GetResourceId(currency))?.Count ?? 0;
}
