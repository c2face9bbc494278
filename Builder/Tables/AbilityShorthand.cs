/*
 * Translates the worded entries of an ability's records into paths and texts of their real fields.
 * Expand is the way in: it deals with the entries of the ability itself, then hands texts of
 * actions and sequences to ExpandAction and ExpandSequence, whose null means that the entry stays
 * as written. List indices and the latest formula are remembered between calls and never reset, so
 * the entries of one record go through the same instance in their order, and another record needs
 * a new one.
 */
using ActionParam = Game.Data.AbilityAction.Params.Type;
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Builder;

/// <summary>
/// Lets abilities be written in words. Their records keep kinds as bare numbers and parameters as parallel lists;
/// this turns <c>do: Stun</c> and <c>seconds: 2</c> into those fields. Content/data/README.md lists the words.
/// </summary>
public sealed class AbilityShorthand
{
    private const int ALL_ROLES = -1;

    /// <summary>
    /// How many entries each parameter list has received so far, which is the index of the next
    /// one.
    /// </summary>
    private readonly Dictionary<string, int> m_listLengths = [];
    private string m_formula = "0"; // a condition without a strength still needs a formula

    /// <summary>The fields that one entry of a record stands for, which is mostly the entry itself.</summary>
    public IEnumerable<(string Key, SourceNode Value)> Expand(Type record, string key, SourceNode value)
    {
        // The sequences stay as they are; the formulas found in them are added as a second field.
        if (record.IsAssignableTo(typeof(IAbilityData)) && key == "actionSequences")
            return [(key, value), ("m_expressions", ListAmounts(FindAmounts(value), value.Place))];

        // Where a battle makes another number of a formula, such as a poison that sleeps for a while, the record says which one to show.
        if (record.IsAssignableTo(typeof(IAbilityData)) && key == "shown")
            return [("m_expressions", ListAmounts(FindShown(value), value.Place))];

        (string Path, string Text)[]? fields = value is not TextNode { Text: var text } ? null
            : record == typeof(AbilityAction) ? ExpandAction(key, text)
            : record == typeof(AbilityActionSequence) ? ExpandSequence(key, text)
            : null;
        // New nodes keep the place of the entry they come from, so that later errors can still
        // point to what was written.
        return fields?.Select(field => (field.Path, (SourceNode)new TextNode(field.Text, value.Place))) ?? [(key, value)];
    }

    private static bool IsNamed<T>(string name) where T : struct, Enum => Enum.IsDefined(typeof(T), name);

    /// <summary>
    /// The check comes first because Enum.Parse would also accept digits. Names must match in case
    /// too: neither "3" nor "stun" passes for "Stun".
    /// </summary>
    private static int Number<T>(string name) where T : struct, Enum => IsNamed<T>(name)
        ? Convert.ToInt32(Enum.Parse<T>(name))
        : throw new FormatException($"there is no {typeof(T).Name} \"{name}\"{ContentReport.Suggest(name, Enum.GetNames<T>())}");

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Descriptions show the formulas that the battle uses, so that no number is written twice. The first is a ship parameter too.
    /// </summary>
    private static ListNode ListAmounts(IEnumerable<TextNode> formulas, Place place) => new(
        [.. formulas.DistinctBy(formula => formula.Text).Select((formula, index) => new MapNode(
            [("m_expression", formula), ("m_isForTooltip", new TextNode($"{index == 0}", formula.Place))], formula.Place))],
        place);

    private static IEnumerable<TextNode> FindShown(SourceNode formulas) => formulas is TextNode { Text: var text, Place: var place }
        ? text.Split(',', StringSplitOptions.TrimEntries).Select(formula => new TextNode(formula, place))
        : throw new FormatException("expected formulas with commas between them");

    /// <summary>
    /// Goes down through lists and maps in written order, which matters because ListAmounts marks
    /// the first formula for the tooltip. Only an expression with a "[" counts; a bare number such
    /// as "5" is passed over.
    /// </summary>
    private static IEnumerable<TextNode> FindAmounts(SourceNode node) => node switch
    {
        ListNode list => list.Items.SelectMany(FindAmounts),
        MapNode map => map.Entries.SelectMany(entry =>
            entry is ("expression", TextNode formula) && formula.Text.Contains('[') ? [formula] : FindAmounts(entry.Value)),
        _ => [],
    };

    /// <summary>
    /// With one word the target isn't written at all. The names pass unchecked here, unlike those
    /// that go through Number.
    /// </summary>
    private static (string, string)[] Pick(string side, string target, string text) => Words(text) switch
    {
        [var whose] => [(side, whose)],
        [var whose, var rule] => [(side, whose), (target, rule)],
        _ => throw new FormatException($"expected a side and perhaps a rule, as \"Ally MinHealth\", not \"{text}\""),
    };

    /// <summary>
    /// Gives the numbers of type and side, then -1 for all roles, then the parameter's number if
    /// there is a third word.
    /// </summary>
    private static (string, string)[] Aura(string text) => Words(text) is [var type, var side, .. { Length: < 2 } param]
        ? [("m_floatParams",
            string.Join(' ', [Number<AuraType>(type), Number<ActionSide>(side), ALL_ROLES, .. param.Select(Number<AuraParam>)]))]
        : throw new FormatException($"expected a type, a side and a parameter, as \"IncreaseParam Ally AutoAttack\", not \"{text}\"");

    /// <summary>
    /// "Target HasCondition Stun" becomes type1 IfTarget, type2 HasCondition and the number of Stun
    /// as the one parameter; without a third word the parameters are an empty list.
    /// </summary>
    private static (string, string)[] Test(string text) => Words(text) is [var whom, var test, .. { Length: < 2 } kind]
        ? [("m_conditions", $"[{{type1: If{whom}, type2: {test}, parameters: [{string.Concat(kind.Select(Number<ConditionType>))}]}}]")]
        : throw new FormatException($"expected whom and what to test, as \"Target HasCondition Stun\", not \"{text}\"");

    private (string Path, string Text)[]? ExpandSequence(string key, string text) =>
        key == "aim" ? Pick("m_autoSide", "m_autoTarget", text) : EffectParam(key, text);

    /// <summary>
    /// The order of the cases decides. A "do" that names no action type is taken for a condition to
    /// add, and Number throws if it is none either. It carries the formula of an "expression"
    /// written before it, or "0" if none came yet. Among other keys, an action's parameter goes
    /// before an effect's of the same name.
    /// </summary>
    private (string Path, string Text)[]? ExpandAction(string key, string text) => key switch
    {
        "do" when IsNamed<ActionType>(text) => [("m_type", text)],
        "do" =>
            [("m_type", nameof(ActionType.ConditionAdd)), ("m_floatParams", $"{Number<ConditionType>(text)}"), ("m_expression", m_formula)],
        "expression" => [("m_expression", m_formula = text)],
        "on" => Pick("m_side", "m_target", text),
        "aura" => Aura(text),
        "if" => Test(text),
        "seconds" => ConditionParam(nameof(ActionParam.ConditionDuration), text),
        "tick" => ConditionParam(nameof(ActionParam.ConditionFixedTickTime), text),
        _ => IsNamed<ActionParam>(key) ? ConditionParam(key, text) : EffectParam(key, text),
    };

    private (string, string)[] ConditionParam(string key, string formula)
    {
        // Key and value share one index, as the two lists are parallel: a first "seconds: 2" fills
        // m_keys[0] with ConditionDuration and m_values[0] with 2.
        int index = Append("m_params");
        return [($"m_params.m_keys[{index}]", key), ($"m_params.m_values[{index}]", formula)];
    }

    private (string, string)[]? EffectParam(string key, string formula)
    {
        // Checked before Append, so that an unknown key leaves no gap in the list.
        if (!IsNamed<SequenceParam>(key))
            return null;

        int index = Append("m_effectParams");
        return [($"m_effectParams[{index}].m_key", key), ($"m_effectParams[{index}].m_value", formula)];
    }

    /// <summary>
    /// Stores the new length and returns the index before it: 0 at the first call for a list, then
    /// 1.
    /// </summary>
    private int Append(string list) => (m_listLengths[list] = m_listLengths.GetValueOrDefault(list) + 1) - 1;
}
