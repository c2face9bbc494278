namespace Game.Core;

/// <summary>
/// Brings the player's ships to what an even player has at a level. Everything is paid for, so that quests and statistics hear of it.
/// </summary>
public static class GrowCommand
{
    private static Inventory Inventory => PlayerData.Current.Inventory;
    private static HeroCollection Ships => PlayerData.Current.HeroCollection;

    /// <summary><c>grow LEVEL</c>: grows every owned ship, and puts the strongest into the fleets.</summary>
    [DevCommand("grow")]
    public static string Grow(string[] words)
    {
        int level = RecordCommands.ReadNumber(words, "grow LEVEL");
        if (level > PlayerData.Current.Level)
            throw new ArgumentException($"A ship grows no further than its commander, who has level {PlayerData.Current.Level}");

        Ships.Heroes.ForEach(ship => Grow(ship, level));
        FillFleets();
        return $"{Ships.Count} ships at level {level}";
    }

    /// <summary>Brings a ship to what a middling one has at a level; what it has beyond that stays.</summary>
    public static void Grow(HeroInstance ship, int level)
    {
        FleetGrowth growth = FleetGrowth.Instance;
        ship.AddExperience(Math.Max(HeroStorage.Const.GetTotalExpForLevel(level) - ship.TotalExperience, 0));
        while (ship.RankEx < growth.GetStars(level) && ship.GetRankUpgradePrice() is { } price)
        {
            Lend(ship.HeroData!.BlueprintId, ship.BlueprintsForNextStep);
            Lend(CurrencyStorage.Const.SilverId, price.Count);
            if (!ship.PayAndUpgradeRank(Inventory))
                break;
        }

        foreach (ModuleBase module in ship.Modules)
            Grow(module, growth.GetModuleLevel(level), growth.GetModuleRank(level));
    }

    private static void Grow(ModuleBase module, int level, int rank)
    {
        while (module.Level < Math.Min(level, module.MaxLevel))
        {
            Lend(CurrencyStorage.GetResourceId(CurrencyType.ModuleUpgradePoints), 1);
            Lend(CurrencyStorage.Const.SilverId, module.GetIncreaseLevelCost());
            module.PayAndIncreaseLevel(Inventory);
        }

        while (module.Rank < Math.Min(rank, module.MaxRank))
        {
            for (int slot = 0; slot < ModuleBase.SLOT_COUNT; slot++)
                module.EquipItem(module.RankData?.GetEquipData(slot)?.Id ?? ItemStorage.INVALID_ID, slot);
            if (!module.CanIncreaseRank())
                break;
            module.IncreaseRank();
        }
    }

    /// <summary>Adds what the next payment takes, so that the player's own goods stay as they are.</summary>
    private static void Lend(int itemId, int count) => Inventory.Add(new ItemPack(itemId, count), ignoreCap: true, notify: false);

    private static void FillFleets()
    {
        foreach (HeroDeckType type in HeroDeckBase.Types)
        {
            if (Ships.GetDeck(type) is { } deck)
                Fill(deck, Ships.GetHeroesForDefaultDeck());
        }

        // The three fleets of one battle can't share ships.
        foreach ((int index, HeroInstanceDeck fleet) in Ships.GetDefaultDecks(HeroCollection.GRAND_ARENA_DECK_COUNT).Index())
        {
            List<HeroInstance> ships = fleet.HeroesAsList;
            Fill(Ships.GrandArenaAttackDecks[index], ships);
            Fill(Ships.GrandArenaDefenseDecks[index], ships);
        }
    }

    private static void Fill(HeroDeck deck, List<HeroInstance> ships)
    {
        deck.RemoveAll();
        ships.ForEach(ship => deck.Add(ship.Id));
    }
}
