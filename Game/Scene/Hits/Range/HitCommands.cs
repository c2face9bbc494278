namespace Game.Scene;

/// <summary>
/// Commands that make ships of the open battle act. A ship is <c>own:N</c> or <c>enemy:N</c>, N being its position from 0.
/// </summary>
public static class HitCommands
{
    private static BattleInstance Battle =>
        ArenaMain.Current?.Instance ?? SceneObject.FindFirst<FiringRange>()?.Battle ?? throw new ArgumentException("No battle is open");

    /// <summary><c>cast SHIP [TARGET]</c>; with a target as if it were aimed by hand.</summary>
    [DevCommand("cast")]
    public static IEnumerator Cast(string[] words)
    {
        if (words.Length is not (1 or 2))
            throw new ArgumentException("cast SHIP [TARGET]");

        Unit caster = FindShip(words[0]);
        ActiveAbility ability = caster.ActiveAbility ?? throw new ArgumentException($"{caster.Name} has no active ability");
        if (words is [_, var target])
            return TrialCast.FireByHand(caster, ability, FindShip(target));

        TrialCast.Fire(caster, ability);
        return Array.Empty<object>().GetEnumerator();
    }

    /// <summary><c>condition KIND SHIP [SECONDS]</c>, with the numbers of that kind's sample.</summary>
    [DevCommand("condition")]
    public static void Condition(string[] words)
    {
        if (words.Length is not (2 or 3) || !Enum.TryParse(words[0], ignoreCase: true, out ConditionType kind))
            throw new ArgumentException("condition KIND SHIP [SECONDS]");

        Give(kind, FindShip(words[1]), words is [_, _, var seconds]
            ? float.Parse(seconds, System.Globalization.CultureInfo.InvariantCulture) : null);
    }

    /// <param name="kind">What to put on the ship.</param>
    /// <param name="target">The ship.</param>
    /// <param name="seconds">Without them it lasts as long as its sample.</param>
    /// <param name="caster">Without one: the first enemy for what is thrown at enemies, else the ship itself.</param>
    public static void Give(ConditionType kind, Unit target, float? seconds = null, Unit? caster = null)
    {
        ConditionSample sample = ConditionSamples.Get(kind);
        AbilityAction action = AbilityData.Get(sample.AbilityId)!.ActionSequences.SelectMany(run => run.Actions)
            .First(action => action.Adds(sample.Given));
        caster ??= sample.Aim is SampleAim.Enemy or SampleAim.AllEnemies
            ? target.Battlefield!.GetAliveUnits(target.Side.Opposite())[0] : target;
        if (ConditionFactory.Create(action, caster, target, new AutoAbility(sample.AbilityId, caster.Instance.AutoModule, 0, null))
            is not { } condition)
            throw new ArgumentException($"{kind} cannot be put on {target.Name}");

        if (seconds is { } duration)
        {
            condition.IncrementCurrentDurationTime(duration - condition.TimeLeft);
            condition.Duration = duration;
        }

        target.Conditions.Add(condition, caster, UnitActionCause.ActiveAbility);
    }

    private static Unit FindShip(string name) =>
        name.Split(':') is [("own" or "enemy") and var side, var place] && Enum.TryParse(place, true, out BattlePos position)
            && Enum.IsDefined(position)
        && Battle.Battlefield.GetCell(side == "own" ? BattleSide.Agressor : BattleSide.Defender, position) is { IsLiving: true } cell
            ? cell.Unit!
            : throw new ArgumentException($"There is no living ship \"{name}\"; write own:0 to own:3 or enemy:0 to enemy:3");
}
