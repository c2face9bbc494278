/*
 * Describes one auto or active ability as stored data, with defaults for whatever a record leaves
 * out. Fields are filled by the serializer and read through properties, and records are fetched by
 * id through the static lookups, which go to the ability storage. Texts and the animation set
 * aren't held here but looked up by id on each read, so those properties need their storages to be
 * loaded.
 */
namespace Game.Data;

/// <summary>An auto or active ability.</summary>
public sealed class AbilityData : IStorageData, IAbilityData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private string m_icon = "";
    [Member(3)] private AbilityTags m_tags = new();
    [Member(4)] private float m_chargeTime = 1;
    /// <summary>
    /// One sequence by default, so that the default cursor index of 0 has something to point at.
    /// </summary>
    [Member(5)] private List<AbilityActionSequence> m_actionSequences = [new()];
    [Member(6)] private int m_animId = -1;
    [Member(7)] private float m_firstChargeTime;
    [Serialize] private ActionSpace m_actionSpace;
    [Serialize] private CursorLockType m_cursorLockType;
    [Serialize] private CursorLockFilter m_cursorLockFilter = CursorLockFilter.Enemy;
    /// <summary>
    /// Must be a valid index into the action sequences, or GetActionSequenceForCursor throws.
    /// </summary>
    [Serialize] private int m_cursorReferenceIndex;
    [Serialize] private int m_cursorSettingsId = -1;
    [Serialize] private int m_hitEffectId = -1;
    [Serialize] private int m_critChance; // points on top of the caster's own
    [Serialize] private List<AbilityExpression> m_expressions = [];
    [Serialize] private int m_targetChargePercent = 100;

    public int Id => m_id;
    public string Icon => m_icon;
    public AbilityTags Tags => m_tags;
    public float ChargeTime => m_chargeTime;
    public IReadOnlyList<AbilityActionSequence> ActionSequences => m_actionSequences;
    public float FirstChargeTime => m_firstChargeTime;
    public ActionSpace ActionSpace => m_actionSpace;
    public CursorLockType CursorLockType => m_cursorLockType;
    public CursorLockFilter CursorLockFilter => m_cursorLockFilter;
    public int CursorReferenceIndex => m_cursorReferenceIndex;
    public int CursorSettingsId => m_cursorSettingsId;
    public int HitEffectId => m_hitEffectId;
    public int CritChance => m_critChance;
    /// <summary>
    /// Hands out the list itself, so a caller that changes it changes this record.
    /// </summary>
    public List<AbilityExpression> Expressions => m_expressions;
    /// <summary>
    /// Turns percent into a factor, 150 into 1.5; the float divisor avoids an integer division that
    /// would give 1.
    /// </summary>
    public float TargetChargeModifier => m_targetChargePercent / 100f;
    public AbilityAnimationSet? AnimationSet => AbilityStorage.Const.AnimationSets.Get(m_animId);
    public string Name => TextStorage.Abilities.Item(m_id).Name;
    public string Desc => TextStorage.Abilities.Item(m_id).Desc;
    public string HangarDesc => TextStorage.Abilities.Item(m_id).HangarDesc;

    /// <summary>
    /// Gives null for an id without a record, so callers must check.
    /// </summary>
    public static AbilityData? Get(int id) => AbilityStorage.Instance.Get(id);

    public static bool Exist(int id) => AbilityStorage.Instance.Contains(id);

    /// <summary>The sequence whose targets the cursor shows.</summary>
    public AbilityActionSequence GetActionSequenceForCursor() => m_actionSequences[m_cursorReferenceIndex];
}
