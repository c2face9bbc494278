namespace Game.Modes;

/// <summary>
/// A patient player who pays nothing, by whom the economy is measured. He does what the windows would do for him: nothing is given, and no
/// price, reward or formula stands here.
/// </summary>
internal sealed partial class PlainPlayer(int seed, PlayerHabits habits)
{
    private const int DEFEATS_BEFORE_REPEATS = 2;

    private static readonly int s_trials = Switches.Number("trials", 20);

    private readonly Dictionary<(int Mission, MissionDifficulty), int> m_defeats = [];
    private readonly List<string> m_met = [];
    private int m_seed = seed * 1000;
    private int m_day;

    public static PlayerData Me => PlayerData.Current;

    public PlayedWeeks Weeks { get; } = new();

    /// <summary>What the day has brought so far.</summary>
    public DayResult Today { get; private set; } = new();

    /// <summary>The main missions in the order in which they were met, with the share that the fleet of that moment wins.</summary>
    public IReadOnlyList<string> MetMissions => m_met;

    /// <summary>How many first victories are left, over all difficulties.</summary>
    public static int UnwonCount =>
        MissionData.Difficulties.Sum(difficulty => Missions.Count(mission => !Me.IsMissionComplete(mission, difficulty)));

    private static Inventory Bag => Me.Inventory;
    private static HeroCollection Ships => Me.HeroCollection;
    private static List<HeroInstance> Fleet => Ships.GetHeroesForDeck(HeroDeckType.Campaign);

    private static IEnumerable<MissionData> Missions =>
        EpisodeStorage.Instance.OrderedItems.Take(EpisodeStorage.Const.ActiveEpisodesCount)
            .SelectMany(episode => episode?.MainMissions.Concat(episode.SideMissions) ?? []).Select(MissionData.Get).OfType<MissionData>();

    /// <summary>The first hour is over: its lessons are done, and what their chests held is there.</summary>
    public void Begin()
    {
        GameAdsProvider.Register(new BriefAds());
        GameAdsProvider.Initialize();
        GameEventManager.AddHandler(happened => Today.Note(happened));
        GameEventManager.AddHandler(Weeks.Note);
        Me.Tutorial.CompleteEverything();
        TutorialStorage.Instance.GrantFirstChests(Bag);
    }

    public void StartDay(int day)
    {
        m_day = day;
        Today = new DayResult();
    }

    public IEnumerator Visit()
    {
        m_defeats.Clear();
        Reseed();
        Claim();
        Grow();
        yield return PlayModes();
        Reseed();
        Claim();
        Grow();
        while (Choose() is { } choice && Play(choice))
        {
            Claim();
            Grow();
        }
    }

    /// <summary>The next main mission, then side missions, then the harder difficulties; after two defeats what it lacks.</summary>
    private Choice? Choose()
    {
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
        return repeats.OrderByDescending(choice => Math.Min(CountWanted(choice, lacking), 1))
            .ThenByDescending(choice => Campaign.CanRaid(choice.Mission, choice.Difficulty, RaidType.SingleRaid))
            .ThenByDescending(choice => CountWanted(choice, lacking)).ThenByDescending(choice => choice.Description.PlayerLevel)
            .FirstOrDefault();
    }

    private static int CountWanted(Choice choice, HashSet<int> lacking) => choice.Description.Reward.TrophyItems.Items.Count(
        drop => lacking.Contains(drop.ItemId)
            || (drop.ItemData is { IsBlueprint: true } && Fleet.Exists(ship => ship.HeroData?.BlueprintId == drop.ItemId)));

    private static IEnumerable<int> FindMissing(ModuleBase module)
    {
        for (int slot = 0; slot < ModuleBase.SLOT_COUNT; slot++)
        {
            if (module.IsItemEquiped(slot) || module.RankData?.GetEquipData(slot) is not { } item || Bag.GetCount(item.Id) > 0)
                continue;

            yield return item.Id;
            foreach (int ingredient in Craft.GetIngredients(item.Id).Keys)
                yield return ingredient;
        }
    }

    private bool CanStart(MissionData mission, MissionDifficulty difficulty) =>
        Campaign.IsDifficultyUnlocked(difficulty) && Me.IsMissionUnlockedAndAvailable(mission, difficulty)
        && (mission.IsMain || !Me.IsMissionComplete(mission, difficulty))
        && Me.GetMissionStats(mission).GetStats(difficulty).Retries > 0
        && Bag.GetResource(CurrencyType.Stamina) >= mission.GetDescription(difficulty).StaminaCost
        && m_defeats.GetValueOrDefault((mission.Id, difficulty)) < DEFEATS_BEFORE_REPEATS;

    private bool Play(Choice choice)
    {
        (MissionData mission, MissionDifficulty difficulty, bool isRepeat) = choice;
        if (isRepeat && Campaign.CanRaid(mission, difficulty, RaidType.SingleRaid)
            && Campaign.Raid(mission, difficulty, RaidType.SingleRaid) != null)
        {
            Today.Raided++;
            return true;
        }

        Reseed();
        if (!Campaign.StartMission(mission, difficulty))
            return false;

        if (s_trials > 0 && mission.IsMain && difficulty == MissionDifficulty.Normal && !isRepeat
            && !m_met.Exists(line => line.StartsWith($"{mission.Id} ", StringComparison.Ordinal)))
            m_met.Add($"{mission.Id} day {m_day} level {Me.Level}: {MissionCommands.Measure(m_seed, s_trials, habits.Pause)}");

        // Whoever has lost by hand lets the ships try by themselves.
        SeededRandom.SeedAll(m_seed);
        if (!Fight(byHand: !m_defeats.ContainsKey((mission.Id, difficulty))))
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

        return true;
    }

    /// <summary>Fights the battle that has been entered.</summary>
    /// <param name="byHand">Whether he uses the abilities himself, if that is his habit.</param>
    private bool Fight(bool byHand = true)
    {
        HeadlessBattleDriver driver = BareBattle.Start();
        SlowHand? hand = byHand && habits.Pause is { } pause ? new SlowHand(pause) : null;
        BattleResult result = driver.Finish(hand == null ? null : battle => hand.Play(battle, driver.Elapsed));
        Me.Trophies.AddAllItemsToInventory();
        BareBattle.Leave();
        BareBattle.DropPopUps();
        return result.EndType == BattleEndType.Victory;
    }

    /// <summary>Whatever is drawn next no longer depends on how long the server took to answer.</summary>
    private void Reseed() => SeededRandom.SeedAll(++m_seed);

    public sealed class DayResult
    {
        public int FirstWins { get; set; }
        public int Repeats { get; set; }
        public int Raided { get; set; }
        public int Defeats { get; set; }

        // What came in, also when it was spent at once.
        public int Fuel { get; private set; }
        public int Silver { get; private set; }
        public int Gold { get; private set; }

        /// <summary>Of the fleet's ships only: those of others wait for years.</summary>
        public int Blueprints { get; private set; }

        public void Note(GameEventBase happened)
        {
            if (happened is not ItemCollectedEvent item)
                return;

            if (Fleet.Exists(ship => ship.HeroData?.BlueprintId == item.ItemId))
                Blueprints += item.Count;
            else if (item.ItemId == CurrencyStorage.GetResourceId(CurrencyType.Stamina))
                Fuel += item.Count;
            else if (item.ItemId == CurrencyStorage.GetResourceId(CurrencyType.Silver))
                Silver += item.Count;
            else if (item.ItemId == CurrencyStorage.GetResourceId(CurrencyType.Gold))
                Gold += item.Count;
        }
    }

    private sealed record Choice(MissionData Mission, MissionDifficulty Difficulty, bool IsRepeat)
    {
        public MissionDescription Description => Mission.GetDescription(Difficulty);
    }
}
