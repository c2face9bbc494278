namespace Game.Scene;

/// <summary>One run of the auto-tests.</summary>
public sealed record AutoTestReport(DateTime Time, List<AutoTestRecord> Records);

/// <summary>How one test battle went, with what each ship did in it: the attackers first.</summary>
public sealed record AutoTestRecord(
    BattleEndType EndType, List<string> AgressorNames, List<string> DefenderNames, List<AutoTestRecord.ShipStats> Stats)
{
    public static AutoTestRecord Of(BattleInstance battle)
    {
        List<Unit> agressors = [.. battle.GetAllAgressors().SelectMany(team => team.Units)];
        List<Unit> defenders = [.. battle.GetAllDefenders().SelectMany(team => team.Units)];
        IEnumerable<ShipStats> stats = agressors.Concat(defenders)
            .Select(unit => unit.Stats)
            .Select(
                ship => new ShipStats(ship.TotalDamage, ship.TotalDamageReceived, ship.TotalDamageRecovered, ship.Kills, ship.LifeTime));
        return new AutoTestRecord(
            battle.Result!.EndType,
            agressors.ConvertAll(unit => unit.Name),
            defenders.ConvertAll(unit => unit.Name),
            [.. stats]);
    }

    public bool HasSameShips(AutoTestRecord other) =>
        AgressorNames.SequenceEqual(other.AgressorNames) && DefenderNames.SequenceEqual(other.DefenderNames);

    /// <summary>Tells of another ending, and of every ship whose damage differs by more than a share.</summary>
    public IEnumerable<string> Compare(AutoTestRecord? before, float maxDiff01)
    {
        if (before == null)
            yield break;

        if (before.EndType != EndType)
            yield return $"{this}, was {before.EndType}";

        foreach ((string name, ShipStats now, ShipStats then) in AgressorNames.Concat(DefenderNames).Zip(Stats, before.Stats))
        {
            if (Math.Abs(now.Damage - then.Damage) > maxDiff01 * then.Damage)
                yield return $"{this}; {name} dealt {now.Damage}, was {then.Damage}";
        }
    }

    public override string ToString() => $"{string.Join(", ", AgressorNames)} against {string.Join(", ", DefenderNames)}: {EndType}";

    /// <summary>The sums of one ship.</summary>
    public sealed record ShipStats(long Damage, long DamageReceived, long Recovered, int Kills, float LifeTime);
}
