using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Game.Data;

/// <summary>One thing that a sequence does: to whom, by how much and under which conditions.</summary>
public sealed partial class AbilityAction
{
    public const int MaxChance = 100;
    public const int MinChance = 0;

    [Member(1)] private ActionType m_type;
    [Member(2)] private ActionSide m_side = ActionSide.Cursor;
    [Member(3)] private ActionSpace m_space;
    [Member(4)] private ActionTarget m_target = ActionTarget.All;
    [Member(5)] private string m_expression = "";
    [Member(6)] private ActionFlag m_flags;
    [Member(8)] private string m_chance = "100";
    [Member(10)] private float[]? m_floatParams; // by type: the condition; form and reset; aura, side, role mask and extras
    [Member(11)] private AbilityActionConditionList m_conditions = new();
    [Member(12)] private string m_effect = "";
    [Member(13)] private List<AbilityActionSequence.Param> m_effectParams = [];
    [Member(14)] private Params m_params = new();
    [Member(15)] private string m_counterExpression = "";
    [Member(16)] private List<ActionType> m_triggerActionTypes = [];
    [Member(17)] private int m_additionalAbility = -1;
    [Member(18)] private List<ConditionType> m_triggerConditionTypes = [];
    [Member(19)] private int m_additionalAbilityLimit;
    [Member(20)] private ActionGroup? m_actionGroup = ActionGroup.Empty;
    [Member(21)] private int m_actionGroupId = -1;
    [Member(22)] private bool m_isActionGroupApplied;

    /// <summary>A new plain hit with the ability's own attack.</summary>
    public static AbilityAction Attack => new() { m_expression = "[atk]" };

    /// <summary>A new action that describes a deadly hit to aura triggers.</summary>
    public static AbilityAction DeadlyDamage => new() { m_type = ActionType.DeadlyDamage };

    /// <summary>A new action that describes accumulated damage to aura triggers.</summary>
    public static AbilityAction AccumulatedDamage => new() { m_type = ActionType.AccumulatedDamage };

    public ActionType Type => m_type;
    public ActionSide Side => m_side;
    public ActionSpace Space => m_space;
    public string Expression => m_expression;
    public ActionFlag Flags => m_flags;
    public AbilityActionConditionList Condition => m_conditions;
    public string Effect => m_effect;
    public IReadOnlyList<AbilityActionSequence.Param> EffectParams => m_effectParams;
    public Params StringParams => m_params;
    public string CounterExpression => m_counterExpression;
    public List<ActionType> TriggerActionTypes => m_triggerActionTypes;
    public List<ConditionType> TriggerConditionTypes => m_triggerConditionTypes;
    public int AdditionalAbilityLimit => m_additionalAbilityLimit;

    /// <summary>The formula of the action's chance, in percent.</summary>
    public string Chance => string.IsNullOrEmpty(m_chance) ? "100" : m_chance;

    /// <summary>The ability that the aura of this action grants.</summary>
    public AbilityData? AdditionalAbility => m_additionalAbility == -1 ? null : AbilityData.Get(m_additionalAbility);

    /// <summary><see cref="ActionGroup.Empty"/> outside any group; null when the named group does not exist.</summary>
    public ActionGroup? ActionGroup => m_actionGroup = m_isActionGroupApplied && m_actionGroupId != Entity.s_invalidId
        ? AbilityStorage.Const.ActionGroups.Get(m_actionGroupId)
        : ActionGroup.Empty;

    public static AbilityAction CreateDamage(double damage, ActionSide side, ActionTarget target) => new()
    {
        m_side = side,
        m_target = target,

        // The calculator reads no exponents.
        m_expression = damage.ToString("0.#######", CultureInfo.InvariantCulture),
    };

    public ActionTarget GetTarget(AbilityBase? ability) => m_target == ActionTarget.FromModifier
        ? ability?.Modifiers?.GetModifier(AbilityModifierType.ActionTarget)?.Data.ActionTarget ?? ActionTarget.Default
        : m_target;

    public bool HasFlag(ActionFlag flag) => (m_flags & flag) == flag;

    public float[] GetFloatParams() => m_floatParams?.ToArray() ?? [];

    /// <summary>The index of the form that a <see cref="ActionType.SetForm"/> action changes to.</summary>
    public int GetFormAction(out bool reset)
    {
        if (m_type != ActionType.SetForm)
            throw new ArgumentException($"A {m_type} action names no form");

        reset = m_floatParams is [_, 1, ..];
        return FirstFloatParam();
    }

    /// <summary>The number of the <see cref="ConditionType"/> that the action adds or removes.</summary>
    public int GetConditionType() => m_type is ActionType.ConditionAdd or ActionType.ConditionRemove
        ? FirstFloatParam()
        : throw new ArgumentException($"A {m_type} action names no condition");

    /// <summary>A parameter by the battle's evaluator; 0 when the action lacks it.</summary>
    public float TryGetFloat(Params.Type key, Unit caster, Unit? target, AbilityBase ability) =>
        TryGetString(key, out string? formula) ? AbilityProcessor.GetResult(formula, caster, target, ability, false) : 0;

    public int TryGetInt(Params.Type key, Unit caster, Unit? target, AbilityBase ability) =>
        (int)(TryGetFloat(key, caster, target, ability) + 0.5f);

    public bool TryGetBool(Params.Type key, Unit caster, Unit? target, AbilityBase ability) =>
        TryGetFloat(key, caster, target, ability) > 0.1f;

    public bool TryGetString(Params.Type key, [NotNullWhen(true)] out string? text) =>
        m_params.TryGet(key, out text) && !string.IsNullOrEmpty(text);

    /// <summary>An effect parameter by the plain calculator.</summary>
    public bool TryGetParam(AbilityActionSequence.Param.Type type, out float value) =>
        AbilityActionSequence.Param.TryGetValue(m_effectParams, type, out value);

    /// <summary>An effect parameter by the battle's evaluator.</summary>
    public bool TryGetParam(AbilityActionSequence.Param.Type type, Unit caster, Unit? target, AbilityBase ability, out float value)
    {
        var param = AbilityActionSequence.Param.Find(m_effectParams, type);
        value = param?.GetValue(caster, target, ability) ?? 0;
        return param != null;
    }

    public bool TryGetParamExpression(AbilityActionSequence.Param.Type type, [NotNullWhen(true)] out string? text)
    {
        text = AbilityActionSequence.Param.Find(m_effectParams, type)?.Expression;
        return text != null;
    }

    /// <summary>A copy that shares only the trigger lists and the group with this action.</summary>
    public AbilityAction Clone()
    {
        var clone = (AbilityAction)MemberwiseClone();
        clone.m_floatParams = m_floatParams?.ToArray();
        clone.m_conditions = m_conditions.Clone();
        clone.m_effectParams = m_effectParams.ConvertAll(param => param.Clone());
        clone.m_params = m_params.Clone();
        return clone;
    }

    private int FirstFloatParam() => (int)(m_floatParams ?? [])[0];
}
