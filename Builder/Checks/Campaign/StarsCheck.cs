/*
 * Fights the battles of each mission description in simulation and reports the difficulties on
 * which none of the fleets tried takes all stars in one battle. Run asks the cache first, and only
 * on a miss does FindLost go through the missions. For each description CanWin draws fleets from
 * the ships its stars allow, Grow sets their strength, and Fight plays the battle and counts the
 * stars. The battles use the shared BattleHost.Current, which FindLost replaces while they run and
 * then puts back.
 */
using System.Security.Cryptography;

namespace Builder;

/// <summary>
/// Somebody can win all three stars of every mission at once. A side mission is won only once, so it must be enough there to have grown as
/// far as its enemies; main missions wait until a fleet has grown as far as it can.
/// </summary>
public sealed class StarsCheck : IContentCheck
{
    private const int TRIES = 20;

    private static readonly string[] s_rules = ["Game/Battle", "Game/Core", "Game/Data", "Game/Foundation"];

    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        // Broken tables are reported by other checks, and can't fight.
        if (build.Report.errorCount > 0 || !HeroStorage.Instance.Items.Any(hero => hero.MatchmackingReady))
            return;

        // One changed byte in a table changes this string and so the cache key, and the battles
        // are fought again.
        string tables = string.Concat(build.Tables.Files.Select(file => Convert.ToHexString(SHA256.HashData(file.Bytes))));
        // Only the findings are cached, not the reporting, so a cached result still raises its
        // errors below.
        byte[] lost = build.Cache(s_rules).Get($"{TRIES} tries for the stars of {tables}", () => Rududa.Serialize(FindLost()));
        foreach ((int id, string difficulties) in Rududa.Deserialize<Dictionary<int, string>>(lost)!)
            build.Error(MissionData.Get(id)!, $"{difficulties}: in {TRIES} battles, no fleet wins all three stars");
    }

    /// <returns>By mission, the difficulties on which a star is out of reach.</returns>
    private static Dictionary<int, string> FindLost()
    {
        BattleHost before = BattleHost.Current;
        BattleHost.Current = new AimingHost();
        try
        {
            // ToDictionary runs the lazy query here, while the aiming host is in place; returned
            // unevaluated, it would fight after the finally block.
            return MissionStorage.Instance.Items
                .Select(mission => (mission.Id,
                    Lost: string.Join(", ", mission.Descriptions.Where(description => !CanWin(mission, description))
                    .Select(description => description.Difficulty))))
                .Where(mission => mission.Lost != "").ToDictionary();
        }
        finally
        {
            BattleHost.Current = before;
        }
    }

    private static bool CanWin(MissionData mission, MissionDescription description)
    {
        IReadOnlyList<Condition> stars = description.StarsCondition.Conditions;
        HeroData[] ships = [.. HeroStorage.Instance.Items.Where(ship => ship.MatchmackingReady && stars.All(star => Allows(star, ship)))];
        // The smallest count wins: a star for 3 ships leaves at most 3 places. MaxUnits is
        // appended, so Min has a value even without such a star.
        int places = stars.OfType<ShipCountConditionState>().Select(star => star.Count).Append(Player.MaxUnits).Min();
        for (int seed = 1; seed <= TRIES; seed++)
        {
            SeededRandom.SeedAll(seed);
            // The shuffle works on the same array each time, so a try depends on its seed and on
            // the tries before it.
            new SeededRandom(nameof(StarsCheck)).Shuffle(ships);
            var fleet = new Player("", BattleSide.Agressor);
            // The shuffle decides who flies, the row only who stands where: places count up from 0
            // in order of row.
            foreach ((int place, HeroData ship) in ships.Take(places).OrderBy(ship => ship.Role?.Row).Index())
                fleet.AddUnit(UnitInstanceBase.Create(Grow(ship, mission, description))!, (BattlePos)place);
            if (Fight(fleet, description) == stars.Count)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Only stars about roles narrow the choice of ships; the others are left to the battle.
    /// </summary>
    private static bool Allows(Condition star, HeroData ship) => star switch
    {
        DontUseShipTypeConditionState without => without.Role != ship.Role,
        UseShipTypeConditionState only => only.Role == ship.Role,
        _ => true,
    };

    private static UnitInfo Grow(HeroData ship, MissionData mission, MissionDescription description)
    {
        // The last army sets the measure, by its first unit whose Id isn't -1; First throws if
        // there is none.
        UnitInfo enemy = description.Armies[^1].Units.First(unit => unit.Id != -1);
        int level = HeroStorage.Const.MaxLevel;
        FleetGrowth growth = FleetGrowth.Instance;
        UnitInfo grown = mission.IsSide
            ? UnitInfo.Create(ship.Id, enemy.Level, 1, enemy.ModuleLevel, enemy.ModuleRank)
            : UnitInfo.Create(ship.Id, level, 1, growth.GetModuleLevel(level), growth.GetModuleRank(level));
        grown.Rank = mission.IsSide ? enemy.Rank : growth.GetStars(level);
        return grown;
    }

    private static int Fight(Player fleet, MissionDescription description)
    {
        using BattleRunner runner = BattleRunner.Start([fleet], UnitHelper.CreatePlayers(description.Armies), BattleType.Campaign_Mission,
            roundDuration: BattleSettings.Instance.GetMaxRoundDuration(BattleType.Campaign_Mission))!;
        bool isSilent = description.StarsCondition.Conditions.Any(star => star is DontUseActiveAbilityConditionState);
        while (!runner.IsFinished)
        {
            // Set before each step, so that it holds for whichever round is then current.
            if (isSilent)
                runner.Battle.Round.SetEnabled(RoundFeatures.AgressorAi, false);
            runner.Step();
        }

        return description.StarsCondition.Check(runner.Battle.Result!);
    }
}
