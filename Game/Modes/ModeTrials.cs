/*
 * Runs a chosen kind of battle many times without a display and sums the runs up as text. Open
 * reads the switches and Run picks the trial by the mode's name. The titan and event-boss trials
 * build fleets with MakeFleet and fight each battle on its own through Fight. The destroyer trial
 * instead changes the current player's record, starts real runs from it and lets Pick choose the
 * upgrades, so it must shut each run down before the next. Each repetition seeds the random
 * numbers afresh.
 */
using static System.FormattableString;
using WaveUpgradeType = Game.Data.DestroyerStorage.Constants.WaveUpgradeType;

namespace Game.Modes;

/// <summary>Fights a mode's battles on the bare rules, to balance it: <c>--headless --mode NAME [--level N] [--repeat COUNT] [--seed N]</c>.</summary>
public static class ModeTrials
{
    /// <summary>
    /// FightTitan keeps one list of times for each fleet and prints three medians, so those must
    /// change along with this number.
    /// </summary>
    private const int FLEETS_A_DAY = 3;

    private static PlayerData Me => PlayerData.Current;

    /// <param name="mode"><c>titan</c>, <c>event-boss</c>, or <c>destroyer:UPGRADES</c>.</param>
    public static string Run(string mode, int level, int count, int seed) => mode.Split(':') switch
    {
        ["titan"] => FightTitan(level, count, seed),
        ["event-boss"] => FightEventBoss(level, count, seed),
        ["destroyer", var upgrades] when int.TryParse(upgrades, out int steps) => FightWaves(steps, count, seed),
        _ => throw new FormatException("--mode titan, event-boss or destroyer:UPGRADES"),
    };

    /// <summary>
    /// Without a mode the name is empty, and Run refuses it with the list of modes. The level has
    /// no part in a destroyer trial, whose strength comes from UPGRADES.
    /// </summary>
    [DevSwitch("mode")]
    private static object Open(string[] values)
    {
        InitKzLog.UserLogsEnabled = Switches.Has("verbose");
        return Run(values.FirstOrDefault() ?? "", Switches.Number("level", 1), Switches.Number("repeat", 1), Switches.Number("seed", 1));
    }

    /// <summary>Three fleets of different ships against one titan, as on one day.</summary>
    private static string FightTitan(int level, int count, int seed)
    {
        TitanLeagueInfo league = TitanConfig.Current.TitanLeaguesInfo.Find(entry => level >= entry.MinLevel && level <= entry.MaxLevel)
            ?? throw new FormatException($"There is no titan at level {level}");
        List<double>[] seconds = [[], [], []];
        List<long> damage = [];
        for (int i = 0; i < count; i++)
        {
            // Seed 1 with three repetitions uses the seeds 1, 2 and 3, so the draw of the third
            // can be had again alone with seed 3.
            SeededRandom.SeedAll(seed + i);
            List<HeroData> ships = [.. HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady)];
            ships.Shuffle();
            for (int fleet = 0; fleet < FLEETS_A_DAY; fleet++)
            {
                // Fleet 0 takes the first MAX_UNITS ships of the shuffled list, fleet 1 the next
                // ones, so no entry of the list fights twice in a day. Each fleet meets a new boss
                // with the full durability; damage isn't carried over.
                Unit boss = Fight(
                    MakeFleet(ships.Skip(fleet * Player.MAX_UNITS), level), TitanState.GetTitanId(), BattleType.Titan, league.Durability, out double time);
                seconds[fleet].Add(time);
                damage.Add(boss.DamageReceived + boss.ShieldDamageReceived);
            }
        }

        double mean = damage.Average();
        // With a durability of 1,000,000 and a mean damage of 50,000, 700,000 / 50,000 gives 14.0
        // battles.
        return Invariant($"level {level}: the fleets last {Median(seconds[0]):F0}, {Median(seconds[1]):F0} and {Median(seconds[2]):F0} s; ")
            + Invariant($"{mean:F0} damage a battle, {league.Durability * 0.7 / mean:F1} battles take 70 % of {league.Durability}");
    }

    private static string FightEventBoss(int level, int count, int seed)
    {
        List<double> seconds = [], rage = [];
        int won = 0;
        for (int i = 0; i < count; i++)
        {
            SeededRandom.SeedAll(seed + i);
            List<HeroData> ships = [.. HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady)];
            ships.Shuffle();
            int mobId = GeneralData.Current.ImmortalBossData.Configs.FirstOrDefault()?.MobStorageId ?? ImmortalEventBossConfig.DefaultConfig.MobStorageId;
            Unit boss = Fight(MakeFleet(ships, level), mobId, BattleType.ImmortalBoss, durability: 0, out double time);
            seconds.Add(time);
            // Read from the boss as the battle left it; without the aura the rage counts as 0.
            rage.Add(boss.Auras.GetAuraByType<OnDamageIncreaseParam>()?.AuraLevel ?? 0);
            won += boss.IsDead ? 1 : 0;
        }

        return Invariant($"level {level}: a fleet lasts {Median(seconds):F0} s, {seconds.Min():F0} at least; rage {Median(rage):F0}, {rage.Min():F0} at least; {won} won");
    }

    private static Player MakeFleet(IEnumerable<HeroData> ships, int level)
    {
        var side = new Player("fleet", BattleSide.Agressor);
        HeroGenerator growth = HeroGenerator.Default;
        foreach ((int place, HeroData ship) in ships.Take(Player.MAX_UNITS).Index())
        {
            UnitInfo info = UnitInfo.Create(ship.Id, level, moduleLevel: level, moduleRank: growth.GetModuleRank(level));
            info.Rank = growth.GetUnitRank(level);
            side.AddUnit(HeroInstance.Create(info), (BattlePos)place);
        }

        return side;
    }

    private static Unit Fight(Player fleet, int mobId, BattleType type, long durability, out double seconds)
    {
        using BattleRunner runner = BattleRunner.Start([fleet], [TitanState.CreateBoss("boss", mobId, BattlePos.Front)], type, battle =>
        {
            if (durability > 0)
            {
                // Health and shield get half each, so the damage to both has to be added up to
                // compare it with the durability. A durability of 0 skips this and leaves the boss
                // as it was created.
                battle.Modifiers[(int)BattleSide.Defender].SetHealth(durability / 2, durability / 2);
                battle.Modifiers[(int)BattleSide.Defender].SetShield(durability / 2, durability / 2);
            }
        })!;
        runner.Finish();
        seconds = runner.Elapsed;
        return runner.Battle.Defender.Units[0];
    }

    /// <summary>Runs with all tracks at one level and picks drawn by lot.</summary>
    private static string FightWaves(int upgrades, int count, int seed)
    {
        DestroyerInstance destroyer = Me.DestroyerCollection.Default!;
        foreach ((UnitParam param, int index) in DestroyerInstance.Tracks)
        {
            // The level is fetched again after each upgrade. A track stops at the wanted level or
            // where it can't rise further, and one that is already higher stays so.
            while (destroyer.GetParamLevel(param, index) is { CanUpgrade: true } track && track.Level < upgrades)
                track.Upgrade();
        }

        // The very first battle is an easier one.
        Me.InitiatedBattlesMap[BattleType.Destroyer] = 1;
        List<(string First, int Waves, double Seconds)> runs = [];
        for (int i = 0; i < count; i++)
        {
            SeededRandom.SeedAll(seed + i);
            Me.Destroyer.GlobalWaveLevel = 0;
            Me.Inventory.SetResource(CurrencyType.DestroyerTry, 1, ignoreCap: true);
            if (!Me.Destroyer.Start())
                throw new InvalidOperationException("The run is refused");

            HeadlessBattleDriver driver = HeadlessBattleDriver.Start()!;
            int picked = -1;
            BattleResult result = driver.Finish(battle =>
            {
                // The callback can see the same round more than once. Storing the index in picked
                // while passing it on allows one pick for each wave, and the start at -1 lets wave
                // 0 through.
                if (battle.State == BattleInstanceState.RoundBegin && battle.DefenderIndex > picked)
                    Pick(battle.Agressor.Units[0], picked = battle.DefenderIndex);
            });
            string first = Me.Destroyer.ActiveAbilities[0].AbilityData?.Name ?? "";
            // The index counts from 0 and so equals the waves passed: a defeat at index 7 has
            // passed 7. A victory adds the last wave, which makes the number equal to WaveCount.
            runs.Add((first, result.BattleInstance!.DefenderIndex + (result.EndType == BattleEndType.Victory ? 1 : 0), driver.Elapsed));
            WindowStack.DestroyWindowStack();
            BattleCore.Shutdown();
        }

        // Groups the runs by the first active ability they ended with, the one with the fewest
        // waves on average first.
        IEnumerable<string> byPick = runs.GroupBy(run => run.First).OrderBy(group => group.Average(run => run.Waves))
            .Select(group => Invariant($"  {group.Key}: {group.Average(run => run.Waves):F1} of {group.Count()}"));
        int all = DestroyerStorage.Const.WaveCount;
        return Invariant($"upgrades {upgrades}: the median run passes {Median(runs.Select(run => (double)run.Waves)):F0} waves, ")
            + Invariant($"{100.0 * runs.Count(run => run.Waves == all) / count:F0} % are won, the longest takes {runs.Max(run => run.Seconds):F0} s\n")
            + string.Join('\n', byPick);
    }

    private static void Pick(Unit destroyer, int wave)
    {
        DestroyerState run = Me.Destroyer;
        foreach (WaveUpgradeType upgrade in DestroyerStorage.Const.Waves[wave].upgrades)
        {
            if (upgrade == WaveUpgradeType.Modifier)
            {
                // Takes the first of the rolled modifiers; an empty roll is passed over, as it is
                // for abilities below.
                if (run.RollAbilityModifiers() is [var modifier, ..])
                    run.SelectModifier(modifier);
            }
            else if ((upgrade == WaveUpgradeType.PassiveAbility ? run.RollPassiveAbilities() : run.RollActiveAbilities(upgrade)) is [var ability, ..])
            {
                run.SelectAbility(ability, upgrade);
            }
        }

        // Comes after all picks of the wave, so that the unit already in battle fetches them
        // together.
        destroyer.FetchAbilities(ignoreLevelRestriction: false);
    }

    /// <summary>
    /// For an even count this is the upper of the two middle values: 1, 2, 3, 4 gives 3. The
    /// pattern always matches and only names the sorted list. An empty sequence throws, so a trial
    /// needs at least one repetition.
    /// </summary>
    private static double Median(IEnumerable<double> values) => values.Order().ToList() is var sorted ? sorted[sorted.Count / 2] : 0;
}
