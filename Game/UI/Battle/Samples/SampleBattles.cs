/*
 * Builds battles for the window samples by running BattleRunner on made-up fleets. Start stops in
 * the middle of a fight, while Result fights to the end and may add a reward; both get their sides
 * from Begin. The wanted end is not forced: Begin only chooses levels that make it likely.
 */
namespace Game.UI;

/// <summary>Battles for the samples of windows, really fought on the bare rules, so that every figure in them is true.</summary>
public static class SampleBattles
{
    /// <summary>
    /// For a victory the enemy is STRONG and the player's decks get no fixed level; for any other
    /// end WEAK decks meet an OVERWHELMING enemy.
    /// </summary>
    private const int WEAK = 8, STRONG = 26, OVERWHELMING = 70;

    /// <summary>A battle that has run for some seconds.</summary>
    public static BattleRunner Start(BattleType type, int waves = 1)
    {
        BattleRunner runner = Begin(type, BattleEndType.Victory, waves, fleets: 1);
        // The second condition ends the loop when a battle is decided before the time is reached.
        while (runner.Elapsed < 9 && !runner.IsFinished)
            runner.Step();
        return runner;
    }

    public static BattleResult Result(BattleType type, BattleEndType end =
        BattleEndType.Victory, int waves = 1, int fleets = 1, bool paid = true)
    {
        BattleResult result = Begin(type, end, waves, fleets).Finish();
        if (paid)
        {
            var reward = new BattleReward();
            reward.AddItems(Rewards());
            reward.AddPlayerExperience(40);
            result.SetReward(reward);
        }

        return result;
    }

    /// <summary>
    /// The equipment skips the first rank group and takes the next three: the second item of one
    /// four times, the third of the next three times, the fourth of the last twice. Each group must
    /// hold that many items, or ElementAt throws.
    /// </summary>
    public static List<ItemPack> Rewards() =>
    [
        new(CurrencyStorage.Const.SilverId, 356),
        new(CurrencyStorage.Const.GoldId, 25),
        .. EquipmentStorage.Instance.Items.GroupBy(item => item.Rank).Skip(1).Take(3)
            .Select((rank, i) => new ItemPack(rank.ElementAt(i + 1).Id, 4 - i)),
        new(SampleFleets.Ship(1).HeroData!.BlueprintId, 2),
    ];

    /// <summary>
    /// Sets up both sides and starts the battle. For a destroyer the waves grow slowly: wave 7,
    /// counted from 0, is fleet 2 at level 1 with 3 ships, and no wave exceeds the deck size.
    /// </summary>
    private static BattleRunner Begin(BattleType type, BattleEndType end, int waves, int fleets)
    {
        bool againstBoss = type is BattleType.Titan or BattleType.ClanBoss or BattleType.ImmortalBoss;
        int level = end == BattleEndType.Victory ? STRONG : OVERWHELMING;

        // A destroyer stands alone and is never repaired, so its waves begin with one weak ship.
        IEnumerable<ArmyInfo> armies = Enumerable.Range(0, waves).Select(wave => againstBoss ? SampleFleets.Boss(level)
            : type == BattleType.Destroyer ? SampleFleets.Army(1 + wave % 3, level: 1, count: Math.Min(1 + wave / 3, HeroDeckBase.DeckSize))
            : SampleFleets.Army(wave % 3, level));
        // Several fleets take their decks at steps of 4, so the third one starts at 8.
        IEnumerable<Player> own = type == BattleType.Destroyer ? [Destroyer()] : Enumerable.Range(0, fleets)
            .Select(fleet => Fleet(SampleFleets.Deck(fleet * 4, level: end == BattleEndType.Victory ? null : WEAK)));
        // The armies and the player's fleets are lazy queries, built only when the next line runs
        // through them, and so after Prepare. The destroyer is already built by now.
        SampleModes.Prepare(type);
        return BattleRunner.Start(own, UnitHelper.CreatePlayers([.. armies]), type)!;
    }

    private static Player Destroyer()
    {
        var side = new Player("Sample", BattleSide.Agressor);
        side.AddUnit(SampleModes.Destroyer(), BattlePos.Front);
        return side;
    }

    private static Player Fleet(HeroInstanceDeck deck)
    {
        var side = new Player("Sample", BattleSide.Agressor);
        // Places follow the order of the rows, not the deck: ships in rows 3, 1 and 1 get places
        // 2, 0 and 1. Equal rows keep their deck order, and a ship without a role sorts first.
        foreach ((int place, HeroInstance ship) in deck.HeroesAsList.OrderBy(ship => ship.BaseData!.Role?.Row).Index())
            side.AddUnit(ship, (BattlePos)place);
        return side;
    }
}
