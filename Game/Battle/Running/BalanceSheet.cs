/*
 * Adds up the outcomes of headless battles per ship design and prints them as a table. Play runs
 * one battle to its end, then hands each side's ships to AddSide, which adds them to the ShipLine
 * of their design id. The lines hold running sums only; shares are formed when WinShares or
 * ToString reads them. At least one battle must be played before ToString, because it takes the
 * median and the longest duration from the recorded list.
 */
namespace Game.Battle;

/// <summary>The sums of many battles, by which ships are balanced.</summary>
public sealed class BalanceSheet
{
    private readonly List<double> m_durations = [];
    private readonly SortedDictionary<int, ShipLine> m_ships = [];

    public int Battles => m_durations.Count;
    public int AggressorWins { get; private set; }
    public int Timeouts { get; private set; }

    /// <summary>Abilities that threw.</summary>
    public int FailureCount { get; private set; }

    /// <summary>For each design that has fought, the share of its battles that its side won.</summary>
    public IEnumerable<(int Id, double Share)> WinShares =>
        m_ships.Select(ship => (ship.Key, (double)ship.Value.Wins / ship.Value.Fielded));

    /// <summary>Fights a battle to its end and adds it.</summary>
    public void Play(BattleSetup setup)
    {
        using BattleRunner runner = BattleRunner.Start(setup.Aggressors, setup.Defenders)
            ?? throw new FormatException("A side has no ships");
        BattleInstance battle = runner.Battle;

        // Listed now, because a phantom or another form takes a ship's place in its team.
        List<Unit> ships = [.. battle.GetAllAgressors().Concat(battle.GetAllDefenders()).SelectMany(team => team.Units)];
        BattleResult result = runner.Finish();

        // The result is seen from the attacker's side: whatever is not a Victory counts as a win
        // for the defender, so a time-out also falls to one of the two.
        bool isVictory = result.EndType == BattleEndType.Victory;
        m_durations.Add(runner.Elapsed);
        AggressorWins += isVictory ? 1 : 0;
        Timeouts += result.Timeout ? 1 : 0;
        FailureCount += battle.FailureCount;
        // All teams of a side are pooled, so a defender's share is measured against the waves
        // together, not against its own wave.
        foreach (IGrouping<BattleSide, Unit> side in ships.GroupBy(ship => ship.Side))
            AddSide([.. side], isVictory == (side.Key == BattleSide.Agressor));
    }

    public override string ToString()
    {
        // An even count takes the upper of the two middle values: of 4 battles index 2, the third
        // shortest.
        var durations = m_durations.Order().ToList();
        string[] lines =
        [
            $"{Battles} battles: the attacker won {AggressorWins} ({Percent(AggressorWins, Battles)}), " +
            $"the defender {Battles - AggressorWins}",
            $"duration: median {durations[Battles / 2]:0.0} s, longest {durations[^1]:0.0} s",
            $"time-outs: {Timeouts}, failed abilities: {FailureCount}",
            "",
            $"{"ship",-22}{"fielded",8}{"side won",10}{"damage",9}{"healing",9}{"died",8}",
            .. m_ships.Values.OrderByDescending(ship => (double)ship.Wins / ship.Fielded).Select(ship => ship.ToString()),
            "",
            "Damage and healing are shares of what the ship's side did in those battles.",
        ];
        return string.Join('\n', lines) + '\n';
    }

    /// <summary>
    /// A whole of zero gives 0.0 %, as for the healing of a side that healed nothing.
    /// </summary>
    private static string Percent(double part, double whole) => $"{(whole == 0 ? 0 : 100 * part / whole):0.0} %";

    /// <summary>
    /// Copies of a design share a line, and each adds the side's total again. Two copies that deal
    /// 30 and 10 of 100 give 40 / 200, so the table shows 20 %, the average for one copy.
    /// </summary>
    private void AddSide(List<Unit> ships, bool hasWon)
    {
        double damage = ships.Sum(ship => ship.Stats.TotalDamage);
        double healing = ships.Sum(ship => ship.Stats.TotalDamageRecovered);
        foreach (Unit ship in ships)
        {
            if (!m_ships.TryGetValue(ship.Data.Id, out ShipLine? line))
                m_ships[ship.Data.Id] = line = new ShipLine(ship.Name);

            line.Fielded++;
            line.Wins += hasWon ? 1 : 0;
            line.Deaths += ship.IsDead ? 1 : 0;
            line.Damage += ship.Stats.TotalDamage;
            line.SideDamage += damage;
            line.Healing += ship.Stats.TotalDamageRecovered;
            line.SideHealing += healing;
        }
    }

    private sealed class ShipLine(string name)
    {
        public int Fielded { get; set; }
        public int Wins { get; set; }
        public int Deaths { get; set; }
        public double Damage { get; set; }
        public double SideDamage { get; set; }
        public double Healing { get; set; }
        public double SideHealing { get; set; }

        /// <summary>
        /// The column widths repeat those of the heading in BalanceSheet.ToString, so the two must
        /// change together.
        /// </summary>
        public override string ToString() =>
            $"{name,-22}{Fielded,8}{Percent(Wins, Fielded),10}{Percent(Damage, SideDamage),9}{Percent(Healing, SideHealing),9}"
            + $"{Percent(Deaths, Fielded),8}";
    }
}
