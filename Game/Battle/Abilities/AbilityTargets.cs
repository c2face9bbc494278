using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Game.Battle;

/// <summary>Where one hit stands in its ability use. Hits count from 1, repetitions from 0.</summary>
public readonly record struct HitNumbers(int OfAbility, int OfSequence, int RepeatIndex);

/// <summary>Decides which cells the actions of an ability reach. The single rules stand in <see cref="TargetPicker"/>.</summary>
public static class AbilityTargets
{
    /// <summary>A second active ability that strikes whomever the ship's first one struck.</summary>
    private const int FOLLOW_UP_ABILITY_ID = 4420;

    public static bool RoleFilterEnabled { get; set; } = true;

    /// <summary>The cells of every action of a sequence for one hit. The caller returns the result to its pool.</summary>
    /// <param name="caster">The acting unit.</param>
    /// <param name="sequence">The sequence that hit.</param>
    /// <param name="cells">The eight cells of the board.</param>
    /// <param name="cursorTargets">The cells that the sequence's effect has hit.</param>
    /// <param name="ability">The ability, whose modifiers can add actions and change targets.</param>
    /// <param name="hit">Which hit this is.</param>
    public static HitTargets Get(
        Unit caster, AbilityActionSequence sequence, IReadOnlyList<Cell> cells,
        IReadOnlyList<Cell>? cursorTargets, AbilityBase ability, HitNumbers hit)
    {
        IReadOnlyList<AbilityAction> actions = ability.GetAbilityActions(sequence) ?? sequence.Actions;
        var targets = HitTargets.Rent();
        Dictionary<AbilityActionSequence, Cell> walks = caster.Memory.ClockWiseTargets;
        AbilityActionSequence key = sequence.Original ?? sequence;

        bool isWalking = hit.OfSequence > 1 && walks.ContainsKey(key);
        if (isWalking && ClockWiseTargetFinder.GetNextClockWiseTarget(cells, walks[key]) is { } next)
            walks[key] = next;

        for (int i = 0; i < actions.Count; i++)
        {
            List<Cell> list = targets.Add(actions[i]);
            if (isWalking && IsClockWise(actions[i]))
            {
                if (walks[key].IsLiving)
                    list.Add(walks[key]);
            }
            else if (FindTwin(targets, i, ability, isWalking) is { } twin)
            {
                list.AddRange(twin);
            }
            else
            {
                GetTargets(actions[i].Side, actions[i].GetTarget(ability), actions[i].Space, caster, cells, cursorTargets, ability,
                    null, null, list);
            }

            if (hit.OfSequence <= 1 && list.Count > 0 && IsClockWise(actions[i]))
                walks[key] = list[^1];
        }

        ApplyConditions(targets, caster, cells, ability, hit);
        if (targets.Count > 0 && HasFollowUp(caster, ability))
            caster.Memory.FirstActiveTarget = targets[0].Cells.FirstOrDefault();

        return targets;
    }

    /// <summary>Where a sequence aims when nobody aims it by hand.</summary>
    public static List<Cell> GetForAutoCursor(
        Unit caster, AbilityActionSequence sequence, IReadOnlyList<Cell> cells, AbilityBase ability, IReadOnlyList<Cell>? predefinedTargets)
    {
        if (sequence.AutoSide == ActionSide.Cursor)
            throw new ArgumentException($"A sequence of ability {ability.Id} has Cursor as its automatic side");

        if (RoleFilterEnabled && !sequence.AutoTargetFilter.AnyRole)
            cells = sequence.AutoTargetFilter.Apply(cells);

        List<Cell> targets = [];
        GetTargets(sequence.AutoSide, sequence.GetAutoTarget(ability), ActionSpace.Screen, caster, cells, null, ability,
            sequence.AutoTargetRolePriority, predefinedTargets, targets);
        return targets;
    }

    /// <summary>Fills an empty list with the cells that one rule picks on one side.</summary>
    public static void GetTargets(
        ActionSide side, ActionTarget target, ActionSpace space, Unit caster, IReadOnlyList<Cell> cells, IReadOnlyList<Cell>? cursorTargets,
        AbilityBase ability, HeroRole? priorityRole, IReadOnlyList<Cell>? predefinedTargets, List<Cell> targets)
    {
        new TargetPicker(caster, side, cells, cursorTargets, ability.Type, priorityRole).Pick(target, space, predefinedTargets, targets);
        ApplyFollowUp(caster, ability, targets);
    }

    private static bool IsClockWise(AbilityAction action) => action.TryGetParamExpression(SequenceParam.ClockWiseHitOrder, out _);

    /// <summary>Actions with the same side and rule share their cells, so that a random pick is made once for all of them.</summary>
    private static List<Cell>? FindTwin(HitTargets targets, int index, AbilityBase ability, bool isWalking)
    {
        AbilityAction action = targets[index].Action;
        for (int i = 0; i < index; i++)
        {
            (AbilityAction earlier, List<Cell> cells) = targets[i];
            if (earlier.Side == action.Side && earlier.GetTarget(ability) == action.GetTarget(ability)
                && !(isWalking && IsClockWise(earlier)))
                return cells;
        }

        return null;
    }

    private static void ApplyConditions(HitTargets targets, Unit caster, IReadOnlyList<Cell> allCells, AbilityBase ability, HitNumbers hit)
    {
        int random = RandomStatic.Next(AbilityActionCondition.MinRandom, AbilityActionCondition.MaxRandom + 1);
        for (int i = 0; i < targets.Count; i++)
        {
            (AbilityAction action, List<Cell> cells) = targets[i];
            for (int passed = 0; passed < cells.Count;)
            {
                if (action.Condition.IsTrue(
                    caster, cells[passed], allCells, ability, random, hit.OfAbility, hit.OfSequence, passed, hit.RepeatIndex))
                    passed++;
                else
                    cells.RemoveAt(passed);
            }
        }
    }

    private static bool HasFollowUp(Unit caster, AbilityBase ability) =>
        ability is { Type: AbilityType.Active, Index: 0 } && caster.Data.ActiveAbilities is [_, FOLLOW_UP_ABILITY_ID, ..];

    private static void ApplyFollowUp(Unit caster, AbilityBase ability, List<Cell> targets)
    {
        if (HasFollowUp(caster, ability))
        {
            caster.Memory.FirstActiveTarget = targets.FirstOrDefault();
        }
        else if (ability.Id == FOLLOW_UP_ABILITY_ID && caster.Memory.FirstActiveTarget is { IsLiving: true } cell
            && cell.Side != caster.Side)
        {
            targets.Clear();
            targets.Add(cell);
        }
    }
}
