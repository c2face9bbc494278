/*
 * Turns what lies in the inventory into stronger ships. Grow first makes new ships and lets
 * ChooseFleet fill the campaign deck, because Fleet reads that deck and the later steps work on
 * Fleet alone. Teaching, equipping and ranks come before the module levels, which take what is
 * left. Some calls pay from Bag themselves, while books, equipment and factory costs are removed
 * here by hand, so a new step has to know which kind it is.
 */
namespace Game.Modes;

// One fleet of four, and always the cheapest upgrade first.
internal sealed partial class PlainPlayer
{
    private const int TANK = 2, ENGINEER = 5;

    private static void Grow()
    {
        foreach (HeroData ship in HeroStorage.Instance.Items)
            Ships.MakeHero(ship.Id, Bag);
        ChooseFleet();

        Fleet.ForEach(Teach);
        Fleet.ForEach(Equip);
        // Exists does the work as well as the search: it stops at the first ship whose upgrade
        // succeeds, and the loop then starts over until no ship can be raised.
        while (Fleet.Exists(ship => ship.CanUpgradeRank(Bag) && ship.PayAndUpgradeRank(Bag)))
        {
        }

        if (Me.Level >= GameParamsStorage.Player.ShipsFactoryPlayerLevel)
            UseFactory();
        // The cheapest module is sought anew after each payment, since both its next cost and the
        // contents of Bag have changed.
        while (Fleet.SelectMany(Modules).Where(module => module.CanIncreaseLevel(Bag))
            .MinBy(module => module.GetIncreaseLevelCost()) is { } cheapest)
            cheapest.PayAndIncreaseLevel(Bag);
    }

    /// <summary>Collects what is done, and sends in the ship that has been there least.</summary>
    private static void UseFactory()
    {
        foreach (HeroUpgrade.Type track in HeroUpgrade.Types)
        {
            List<HeroUpgradeSlot> berths = HeroUpgrade.GetUpgradeSlots(track);
            for (int berth = 0; berth < berths.Count; berth++)
            {
                // A finished ship has to leave first, or its berth would still be taken when the
                // next one is sent in.
                HeroUpgrade.End(track, berth);
                if (Fleet.Where(ship => HeroUpgrade.IsReady(track, ship, Bag) && !berths.Exists(other => other.HeroId == ship.Id))
                    .MinBy(ship => HeroUpgrade.GetUpgradeLevel(track, ship)) is not { } next)
                {
                    continue;
                }

                // The cost is read before the start, for the level after the present one: a ship
                // at level 3 pays for 4. It is removed only if the start succeeds.
                List<ItemPack> costs = HeroUpgrade.GetStartCost(track, next.Id, HeroUpgrade.GetUpgradeLevel(track, next) + 1);
                if (HeroUpgrade.Start(track, berth, next.Id))
                    costs.ForEach(cost => Bag.Remove(cost.Id, cost.Count));
            }
        }
    }

    /// <summary>A tank, a healer and the two strongest others.</summary>
    private static void ChooseFleet()
    {
        List<HeroInstance> ships = [.. Ships.Heroes.OrderByDescending(ship => ship.Power)];
        HeroInstance?[] needed =
            [ships.Find(ship => ship.HeroData?.Role?.Id == TANK), ships.Find(ship => ship.HeroData?.Role?.Id == ENGINEER)];
        HeroDeck deck = Ships.CampaignDeck;
        deck.RemoveAll();
        // The ships are sorted by power, so Find gives the strongest of each role. A missing role
        // is null and falls out in OfType, and Distinct keeps a ship from being added twice when
        // it turns up again among the strongest.
        foreach (HeroInstance ship in needed.OfType<HeroInstance>().Concat(ships).Distinct().Take(Player.MaxUnits))
            deck.Add(ship.Id);
    }

    private static void Teach(HeroInstance ship)
    {
        foreach (AddExpData book in AddExpStorage.Instance.Items.OrderByDescending(book => book.Value))
        {
            // No book may carry the ship past the total for its highest level. With a total of
            // 950, a limit of 1000 and books of 100 and 20, the large one is left alone and two
            // small ones bring 990.
            while (Bag.GetCount(book.Id) > 0 && ship.TotalExperience + book.Value <= HeroStorage.Const.GetTotalExpForLevel(ship.MaxLevel))
            {
                ship.AddExperience(book.Value);
                Bag.Remove(book.Id, 1);
            }
        }
    }

    private static void Equip(HeroInstance ship)
    {
        // Each round plans afresh, because used items and raised ranks change what can be equipped
        // next. A plan without slots ends the loop.
        while (new EquipPlan(ship, Bag) is { Slots.Count: > 0 } plan)
        {
            plan.Equip(ship, fakeEquip: false);
            foreach ((int id, int count) in plan.UsedItems)
                Bag.Remove(id, count);
            foreach (ModuleBase module in Modules(ship).Where(module => module.CanIncreaseRank()))
                module.IncreaseRank();
        }
    }

    private static IEnumerable<ModuleBase> Modules(HeroInstance ship) =>
        ship.Modules.Where(module => module is not PassiveModule || ship.IsPassiveAvailable);
}
