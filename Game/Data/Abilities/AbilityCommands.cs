/*
 * Turns ability records into readable text for a developer at a console. The command parses one
 * id, looks it up in both tables and joins the lines that an iterator yields for each record
 * found: a header, then each sequence followed by its indented actions. Small helpers word the
 * chances, conditions and settings, and return an empty string where there is nothing worth
 * saying. Formulas are printed as stored and not evaluated, so no caster or battle is needed.
 */
using System.Globalization;

namespace Game.Data;

/// <summary>The developer command that reads an ability out in words.</summary>
public static class AbilityCommands
{
    /// <summary>Active and passive abilities have separate tables, so an id may name one of each.</summary>
    [DevCommand("ability")]
    public static string Describe(string[] arguments)
    {
        // Exactly one argument is accepted; none or several fail with the name of the expected one
        // as the message.
        if (arguments is not [var text])
            throw new ArgumentException("ability ID");

        // Text that isn't a whole number, or is too large for an int, throws here before any table
        // is read.
        int id = int.Parse(text, CultureInfo.InvariantCulture);
        IAbilityData?[] found = [AbilityData.Get(id), PassiveAbilityData.Get(id)];
        // OfType drops the null of a table that lacks the id, so one hit is enough.
        List<string> lines = [.. found.OfType<IAbilityData>().SelectMany(Lines)];
        // Each record yields at least its header, so an empty list means that neither table knows
        // the id.
        return lines.Count > 0 ? string.Join('\n', lines) : throw new ArgumentException($"There is no ability {id}");
    }

    private static IEnumerable<string> Lines(IAbilityData ability)
    {
        // Without a name the title would end in a space, which TrimEnd removes.
        string title = $"{(ability is PassiveAbilityData ? "Passive" : "Ability")} {ability.Id} {ability.Name}".TrimEnd();
        string trigger = ability is PassiveAbilityData { EventType: not UnitEventType.None } passive
            ? $", on {passive.EventType} of {passive.EventSide}"
            : "";
        // The invariant culture keeps the decimal point, so 1.5 doesn't become "1,5" on some
        // machines.
        yield return FormattableString.Invariant(
            $"{title}: ready after {ability.FirstChargeTime} s, then every {ability.ChargeTime} s{trigger}.");

        // Index counts from 0 as the data does, while the printed number counts from 1: sequence 0
        // reads "1.".
        foreach ((int index, AbilityActionSequence sequence) in ability.ActionSequences.Index())
        {
            string effect = sequence.Effect == "" ? "" : $" with effect {sequence.Effect} ({sequence.HitType})";
            yield return $"{index + 1}. Aims at {sequence.AutoSide} ({sequence.GetAutoTarget(null)}){effect}"
                + $"{Chance(sequence.Chance)}{List("; ", sequence.EffectParams.Select(Setting))}.";
            foreach (AbilityAction action in sequence.Actions)
                yield return "   " + Sentence(action);
        }
    }

    private static string Sentence(AbilityAction action)
    {
        // GetConditionType throws for other action types, so only these two arms may call it.
        string what = action.Type switch
        {
            ActionType.ConditionAdd => $"Adds {(ConditionType)action.GetConditionType()}",
            ActionType.ConditionRemove => $"Removes {(ConditionType)action.GetConditionType()}",
            _ => action.Type.ToString(),
        };
        string amount = action.Expression == "" ? "" : $" of {action.Expression}";
        // No ability is at hand, so a target that a modifier would choose is printed as the
        // default one.
        string whom = action.Side switch
        {
            ActionSide.Self => "itself",
            ActionSide.Cursor => $"what was hit ({action.GetTarget(null)})",
            _ => $"{action.Side} ({action.GetTarget(null)})",
        };
        // Zip pairs each key with the value at the same index of the parallel list.
        IEnumerable<string> settings = action.StringParams.Keys.Zip(action.StringParams.Values, (key, value) => $"{key} {value}")
            .Concat(action.EffectParams.Select(Setting));
        string conditions = List(", only ", action.Condition.Conditions.Select(Clause));
        return $"{what}{amount} on {whom}{Chance(action.Chance)}{conditions}{List("; ", settings)}.";
    }

    private static string Clause(AbilityActionCondition condition)
    {
        // Kinds that test nothing read no parameters, so their name is the whole clause.
        if (!condition.IsTest)
            return condition.Type1.ToString();

        // Only the first parameter can stand for an enum member; later ones are plain numbers. The
        // range arm goes by numeric order: a member inserted between its two ends would have its
        // first parameter printed as a comparison.
        IEnumerable<string> arguments = condition.Parameters.Select((value, index) => (index, condition.Type2) switch
        {
            (0, ActionConditionType2.HasCondition or ActionConditionType2.HasNotCondition) => ((ConditionType)value).ToString(),
            (0, ActionConditionType2.HasTag or ActionConditionType2.HasNotTag) => ((UnitTags.Type)value).ToString(),
            (0, >= ActionConditionType2.SequenceHitNumber and <= ActionConditionType2.Level) => ((ActionConditionCmp)value).ToString(),
            _ => value.ToString(CultureInfo.InvariantCulture),
        });
        // An empty expression leaves a trailing space, which is trimmed.
        return string.Join(' ', [condition.Type1.ToString(), condition.Type2.ToString(), .. arguments, condition.Expression]).TrimEnd();
    }

    private static string Setting(AbilityActionSequence.Param param) => $"{param.Key} {param.Expression}";

    /// <summary>
    /// Compares text, not value: a formula such as "50+50" is still printed.
    /// </summary>
    private static string Chance(string formula) => formula == "100" ? "" : $", with a chance of {formula} %";

    /// <summary>
    /// The lead appears only if the joined text isn't empty, so callers needn't check for empty
    /// lists.
    /// </summary>
    private static string List(string lead, IEnumerable<string> parts) =>
        string.Join(", ", parts) is { Length: > 0 } text ? lead + text : "";
}
