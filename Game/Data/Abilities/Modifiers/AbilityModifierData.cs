/*
 * Describes one upgrade of an ability; the type tells which aspect it changes. AbilityModifier
 * pairs this record with a level and uses that level as the index into the values and expressions,
 * while AbilityModifierNode uses the maximum level to decide when child nodes open.
 */
namespace Game.Data;

/// <summary>What a modifier changes.</summary>
public enum AbilityModifierType
{
    SequenceTarget = 0,
    ActionTarget = 1,
    Repeat = 2,
    /// <summary>
    /// Subtracted from the pause between repetitions if the sequence has the RepeatDelayModifier
    /// switch: a pause of 0.5 less 0.2 puts repetition 2 0.6 seconds after the base delay.
    /// </summary>
    RepeatDelay = 3,
    Speed = 4,
    Count = 5,
    AbilityAction = 6,
    Parameter = 7,
    DamageBonus = 8,
}

/// <summary>A change to one aspect of an ability, with a value or a formula for each of its levels.</summary>
public sealed class AbilityModifierData : IStorageData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private AbilityModifierType m_type = AbilityModifierType.Repeat;
    /// <summary>
    /// Used by sequences whose own automatic target is FromModifier.
    /// </summary>
    [Member(3)] private ActionTarget m_sequenceTarget;
    [Member(4)] private ActionTarget m_actionTarget;
    /// <summary>
    /// Indexed by level from 0, so a level without an entry throws when its value is read.
    /// </summary>
    [Member(5)] private float[] m_values = [0];
    [Member(6)] private AbilityAction m_abilityAction = new();
    [Member(7)] private int m_sequenceIndex; // the sequence that the action is appended to
    [Member(8)] private string m_parameter = ""; // the formula parameter that the expressions supply
    [Member(9)] private string[] m_expressions = [""];
    /// <summary>
    /// A count, not an index: 3 allows levels 0, 1 and 2.
    /// </summary>
    [Member(10)] private int m_maxLevel = 1;
    [Member(11)] private AbilityModifierTags m_tags = new();
    [Member(12)] private List<string> m_descExpressions = [];

    public int Id => m_id;
    public AbilityModifierType Type => m_type;
    public ActionTarget SequenceTarget => m_sequenceTarget;
    public ActionTarget ActionTarget => m_actionTarget;
    public float[] Values => m_values;
    public AbilityAction AbilityAction => m_abilityAction;
    public int SequenceIndex => m_sequenceIndex;
    public string Parameter => m_parameter;
    public string[] Expressions => m_expressions;
    public int MaxLevel => m_maxLevel;
    public AbilityModifierTags Tags => m_tags;
    public IReadOnlyList<string> DescExpressions => m_descExpressions;
    public string Name => TextStorage.AbilityModifiers.Item(m_id).Name;
    public string NameForUI => Name;
    public string Desc => TextStorage.AbilityModifiers.Item(m_id).Desc;

    public static AbilityModifierData? Get(int id) => AbilityModifierStorage.Instance.Get(id);

    public static bool Exist(int id) => AbilityModifierStorage.Instance.Contains(id);
}
