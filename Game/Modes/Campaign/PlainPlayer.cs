/*
 * Plays the campaign by fixed rules on the current player record and notes what each day costs and
 * brings. Begin prepares the record, StartDay opens a fresh count, and Visit then claims, spends
 * and fights until Choose finds nothing to start or a start is refused. Play writes each outcome
 * into Today and its defeats into m_defeats, which steer the next choice. The record is the shared
 * PlayerData.Current, so two players at once would work on the same one.
 */
namespace Game.Modes;

/// <summary>
/// A patient player who pays nothing, by whom the economy is measured. He does what the windows would do for him: nothing is given, and no
/// price, reward or formula stands here.
/// </summary>
internal sealed class PlainPlayer(int seed)
{
    private const int DEFEATS_BEFORE_REPEATS = 2;
    private const int TANK = 2, ENGINEER = 5;

    /// <summary>
    /// Read once for the type; with 0, Play skips the measuring and MetMissions stays empty.
    /// </summary>
    private static readonly int s_trials = Switches.Number("trials", 20);

    private readonly Dictionary<(int Mission, MissionDifficulty), int> m_defeats = [];
    private readonly List<string> m_met = [];
    /// <summary>
    /// Play raises it before each fight, so player 3 fights with 3001, 3002 and so on, while player
    /// 4 begins at 4001.
    /// </summary>
    private int m_seed = seed * 1000;
    private int m_day;

    public static PlayerData Me => PlayerData.Current;

    /// <summary>What the day has brought so far.</summary>
    public DayResult Today { get; private set; } = new();

    /// <summary>The main missions in the order in which they were met, with the share that the fleet of that moment wins.</summary>
    public IReadOnlyList<string> MetMissions => m_met;

    private static Inventory Bag => Me.Inventory;
    private static HeroCollection Ships => Me.HeroCollection;
    private static List<HeroInstance> Fleet => Ships.GetHeroesForDeck(HeroDeckType.Campaign);

    /// <summary>
    /// Each episode's main missions come before its side missions; empty episodes and unknown ids
    /// drop out.
    /// </summary>
    private static IEnumerable<MissionData> Missions =>
        EpisodeStorage.Instance.OrderedItems.Take(EpisodeStorage.Const.ActiveEpisodesCount)
            .SelectMany(episode => episode?.MainMissions.Concat(episode.SideMissions) ?? []).Select(MissionData.Get).OfType<MissionData>();

    /// <summary>The first hour is over: its lessons are done, and what their chests held is there.</summary>
    public static void Begin()
    {
        Me.Tutorial.CompleteEverything();
        foreach (int id in TutorialStorage.Instance.FirstChestItemIds)
        {
            // A bundle is rolled at once and its content goes into the bag; any other id counts as
            // one piece of itself.
            if (ItemData.Get(id) is ItemBundleData bundle)
                bundle.RollDrop().ForEach(pack => Bag.Add(pack));
            else
                Bag.Add(new ItemPack(id, 1));
        }
    }

    /// <summary>
    /// Belongs before the day's first visit, because the new DayResult takes the silver of this
    /// moment as its base.
    /// </summary>
    public void StartDay(int day) => (m_day, Today) = (day, new DayResult());

    public void Visit()
    {
        // Two defeats bar a mission only for the rest of a visit; the next one may try it again.
        m_defeats.Clear();
        Claim();
        Grow();
        while (Choose() is { } choice && Play(choice))
        {
            Claim();
            Grow();
        }
    }

    private static void Claim()
    {
        QuestStates.Instance?.UpdateQuests();
        QuestCommands.ClaimAll();
        foreach (QuestActivityTypes type in Enum.GetValues<QuestActivityTypes>())
            DailyQuestsWindow.ClaimActivityRewards(type);
        foreach (ExtendedQuestData list in GeneralData.Current.Quests.ExtendedQuests.Where(InGameActivitiesWindow.IsFreeGiftAvailable))
            QuestStates.Instance!.ClaimFreeReward(list.Type);

        if (Me.DailyRewardGridState.CanClaim())
            Me.DailyRewardGridState.Claim(ads: false);
        if (Me.DailyNewbiesRewardState.CanClaimDailyReward())
            Me.DailyNewbiesRewardState.ClaimDailyReward();

        // Gold buys gold chests, and nothing else.
        while (Me.Containers.GetState(ContainerPosition.Left, ignoreEvents: false).FreeCount > 0 && Open(ContainerPosition.Left))
        {
        }

        while (Open(ContainerPosition.Right))
        {
        }
    }

    /// <summary>
    /// A purchase is tried only when its price can be paid, and a false result ends the loops in
    /// Claim.
    /// </summary>
    private static bool Open(ContainerPosition chest) =>
        Me.Containers.GetCurrentPrice(chest).CanCharge() && Me.Containers.Purchase(chest, out _, []);

    /// <summary>
    /// The order matters: ships are made before the fleet is chosen, so that a new one can join at
    /// once, and only the chosen ones are then taught, equipped and improved.
    /// </summary>
    private void Grow()
    {
        int silver = Bag.GetResource(CurrencyType.Silver);
        foreach (HeroData ship in HeroStorage.Instance.Items)
            Ships.MakeHero(ship.Id, Bag);
        ChooseFleet();

        Fleet.ForEach(Teach);
        Fleet.ForEach(Equip);
        // The upgrade happens inside the test: Exists stops at the first ship that pays, and the
        // loop starts over until none does.
        while (Fleet.Exists(ship => ship.CanUpgradeRank(Bag) && ship.PayAndUpgradeRank(Bag)))
        {
        }

        // The cheapest is sought anew after each payment, since both the costs and the bag may
        // have changed. MinBy gives null when no module can rise, which ends the loop.
        while (Fleet.SelectMany(Modules).Where(module => module.CanIncreaseLevel(Bag)).MinBy(module => module.GetIncreaseLevelCost()) is { } cheapest)
            cheapest.PayAndIncreaseLevel(Bag);
        // With 1000 silver before and 400 after, 600 is added; SilverEarned needs this sum to tell
        // income from spending.
        Today.SilverSpent += silver - Bag.GetResource(CurrencyType.Silver);
    }

    /// <summary>A tank, a healer and the two strongest others.</summary>
    private static void ChooseFleet()
    {
        List<HeroInstance> ships = [.. Ships.Heroes.OrderByDescending(ship => ship.Power)];
        // The list is sorted by power, so Find gives the strongest of each role, or null if there
        // is none.
        HeroInstance?[] needed = [ships.Find(ship => ship.HeroData?.Role?.Id == TANK), ships.Find(ship => ship.HeroData?.Role?.Id == ENGINEER)];
        HeroDeck deck = Ships.CampaignDeck;
        deck.RemoveAll();
        // Distinct keeps the first occurrence, so the two roles hold their places in front. Ships
        // A, T, B, H by power, with tank T and healer H, become T, H, A, B.
        foreach (HeroInstance ship in needed.OfType<HeroInstance>().Concat(ships).Distinct().Take(Player.MAX_UNITS))
            deck.Add(ship.Id);
    }

    private static void Teach(HeroInstance ship)
    {
        foreach (AddExpData book in AddExpStorage.Instance.Items.OrderByDescending(book => book.Value))
        {
            // A book is used only if all of it fits below the limit, and smaller ones then fill
            // the gap. With 250 missing, books of 100 and 20 are used twice each, and 10 stay
            // open.
            while (Bag.GetCount(book.Id) > 0 && ship.TotalExperience + book.Value <= HeroStorage.Const.GetTotalExpForLevel(ship.MaxLevel))
            {
                ship.AddExperience(book.Value);
                Bag.Remove(book.Id, 1);
            }
        }
    }

    private static void Equip(HeroInstance ship)
    {
        // Each pass plans again from what the bag still holds and the ranks just reached, until no
        // slot can be filled.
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

    /// <summary>The next main mission, then side missions, then the harder difficulties; after two defeats what it lacks.</summary>
    private Choice? Choose()
    {
        // Difficulty is the outer order, so side missions on the first one come before main
        // missions on the next. The sort is stable and keeps the story order within each group.
        IEnumerable<Choice> unwon =
            from difficulty in MissionData.Difficulties
            from mission in Missions.OrderBy(mission => !mission.IsMain)
            where !Me.IsMissionComplete(mission, difficulty) && CanStart(mission, difficulty)
            select new Choice(mission, difficulty, IsRepeat: false);
        if (unwon.FirstOrDefault() is { } next)
            return next;

        HashSet<int> lacking = [.. Fleet.SelectMany(Modules).SelectMany(FindMissing)];
        IEnumerable<Choice> repeats =
            from difficulty in MissionData.Difficulties
            from mission in Missions
            where mission.IsMain && Me.IsMissionComplete(mission, difficulty) && CanStart(mission, difficulty)
            select new Choice(mission, difficulty, IsRepeat: true);
        // Wanted drops decide first, then the higher level. A mission with no wanted drop can
        // still be chosen, so stamina is used even when nothing is lacking.
        return repeats.OrderByDescending(choice => CountWanted(choice, lacking)).ThenByDescending(choice => choice.Description.PlayerLevel).FirstOrDefault();
    }

    /// <summary>
    /// Counts kinds of drops, not their chances or amounts; blueprints of ships in the fleet count
    /// as wanted too.
    /// </summary>
    private static int CountWanted(Choice choice, HashSet<int> lacking) => choice.Description.Reward.TrophyItems.Items.Count(
        drop => lacking.Contains(drop.ItemId) || (drop.ItemData is { IsBlueprint: true } && Fleet.Exists(ship => ship.HeroData?.BlueprintId == drop.ItemId)));

    private static IEnumerable<int> FindMissing(ModuleBase module)
    {
        for (int slot = 0; slot < ModuleBase.SLOT_COUNT; slot++)
        {
            // A slot lacks nothing if it is filled, if the rank names no item for it, or if the
            // bag already holds one.
            if (module.IsItemEquiped(slot) || module.RankData?.GetEquipData(slot) is not { } item || Bag.GetCount(item.Id) > 0)
                continue;

            yield return item.Id;
            foreach (int ingredient in Craft.GetIngredients(item.Id).Keys)
                yield return ingredient;
        }
    }

    /// <summary>
    /// Side missions are open only until they are won, so only main missions are ever repeated.
    /// </summary>
    private bool CanStart(MissionData mission, MissionDifficulty difficulty) =>
        Campaign.IsDifficultyUnlocked(difficulty) && Me.IsMissionUnlockedAndAvailable(mission, difficulty)
        && (mission.IsMain || !Me.IsMissionComplete(mission, difficulty))
        && Me.GetMissionStats(mission).GetStats(difficulty).Retries > 0
        && Bag.GetResource(CurrencyType.Stamina) >= mission.GetDescription(difficulty).StaminaCost
        && m_defeats.GetValueOrDefault((mission.Id, difficulty)) < DEFEATS_BEFORE_REPEATS;

    private bool Play(Choice choice)
    {
        (MissionData mission, MissionDifficulty difficulty, bool isRepeat) = choice;
        // Taken before the raid or the start, which pay the stamina. If 20 becomes 14, Fuel grows
        // by 6; if a new level adds 30 on top, it falls by 24.
        int fuel = Bag.GetResource(CurrencyType.Stamina);
        // A won mission is raided if possible; if the raid is refused, it is fought like any
        // other.
        if (isRepeat && Campaign.CanRaid(mission, difficulty, RaidType.SingleRaid) && Campaign.Raid(mission, difficulty, RaidType.SingleRaid) != null)
        {
            Today.Raided++;
            Today.Fuel += fuel - Bag.GetResource(CurrencyType.Stamina);
            return true;
        }

        SeededRandom.SeedAll(++m_seed);
        if (!Campaign.StartMission(mission, difficulty))
            return false;

        // Measured after StartMission, because Measure fights what BattleCore holds by then. The
        // space after the id keeps mission 1 from being taken for mission 12.
        if (s_trials > 0 && mission.IsMain && difficulty == MissionDifficulty.Normal && !isRepeat && !m_met.Exists(line => line.StartsWith($"{mission.Id} ", StringComparison.Ordinal)))
            m_met.Add($"{mission.Id} day {m_day} level {Me.Level}: {MissionCommands.Measure(m_seed, s_trials)}");

        // Measure has reseeded and drawn numbers, so the seed is set again and the real battle
        // starts from the same one with or without trials.
        SeededRandom.SeedAll(m_seed);
        BattleResult result = HeadlessBattleDriver.Start()!.Finish();
        // The trophies go into the bag here, so that the Grow which follows in Visit can use them.
        Me.Trophies.AddAllItemsToInventory();
        WindowStack.DestroyWindowStack();
        BattleCore.Shutdown();
        ModalWindowManager.Instance.RemoveAllTasks();

        Today.Fuel += fuel - Bag.GetResource(CurrencyType.Stamina);
        if (result.EndType != BattleEndType.Victory)
        {
            Today.Defeats++;
            m_defeats[(mission.Id, difficulty)] = m_defeats.GetValueOrDefault((mission.Id, difficulty)) + 1;
        }
        else if (isRepeat)
        {
            Today.Repeats++;
        }
        else
        {
            Today.FirstWins++;
        }

        // A defeat also returns true and the visit goes on; only a refused start ends it.
        return true;
    }

    public sealed class DayResult
    {
        private readonly int m_silver = Bag.GetResource(CurrencyType.Silver);

        public int FirstWins { get; set; }
        public int Repeats { get; set; }
        public int Raided { get; set; }
        public int Defeats { get; set; }

        /// <summary>Spent, less what new levels brought.</summary>
        public int Fuel { get; set; }

        public int SilverSpent { get; set; }

        /// <summary>
        /// With 1000 silver at the start, 700 now and 500 spent, 200 were earned. Only what Grow
        /// spends is added back.
        /// </summary>
        public int SilverEarned => Bag.GetResource(CurrencyType.Silver) - m_silver + SilverSpent;
    }

    private sealed record Choice(MissionData Mission, MissionDifficulty Difficulty, bool IsRepeat)
    {
        public MissionDescription Description => Mission.GetDescription(Difficulty);
    }
}
