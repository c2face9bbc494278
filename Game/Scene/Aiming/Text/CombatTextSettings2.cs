/*
 * Holds one config for each kind of combat text and picks among them by cause and critical hit, or
 * picks a drift by side. A config stores just a path until its Prefab is read, which loads the
 * template and keeps it for later reads.
 */
namespace Game.Scene;

/// <summary>The template of each kind of combat text, and the way that the texts of each side drift, as the camera sees it.</summary>
public sealed class CombatTextSettings2
{
    [Serialize] private CombatTextConfig m_default = new();
    [Serialize] private CombatTextConfig m_activeDamage = new();
    [Serialize] private CombatTextConfig m_passiveDamage = new();
    [Serialize] private CombatTextConfig m_critDamage = new();
    [Serialize] private CombatTextConfig m_heal = new();
    [Serialize] private CombatTextConfig m_shield = new();
    [Serialize] private CombatTextConfig m_recharge = new();
    [Serialize] private CombatTextConfig m_buff = new();
    [Serialize] private CombatTextConfig m_debuff = new();
    [Serialize] private CombatTextConfig m_removeCondition = new();
    [Serialize] private CombatTextConfig m_dodge = new();
    /// <summary>
    /// Both sides drift alike, 5 upwards, unless the serialized data sets them apart.
    /// </summary>
    [Serialize] private Vector3 m_agressorVector = new(0, 5, 0);
    [Serialize] private Vector3 m_defenderVector = new(0, 5, 0);

    public CombatTextConfig Default => m_default;
    public CombatTextConfig ActiveDamage => m_activeDamage;
    public CombatTextConfig PassiveDamage => m_passiveDamage;
    public CombatTextConfig CritDamage => m_critDamage;
    public CombatTextConfig Heal => m_heal;
    public CombatTextConfig Shield => m_shield;
    public CombatTextConfig Recharge => m_recharge;
    public CombatTextConfig Buff => m_buff;
    public CombatTextConfig Debuff => m_debuff;
    public CombatTextConfig RemoveCondition => m_removeCondition;
    public CombatTextConfig Dodge => m_dodge;

    /// <summary>
    /// The critical hit is tested before the cause, so a critical hit of a passive ability gets
    /// m_critDamage and not m_passiveDamage.
    /// </summary>
    public CombatTextConfig GetDamage(UnitActionCause cause, bool isCrit) => cause switch
    {
        _ when isCrit => m_critDamage,
        UnitActionCause.PassiveAbility => m_passiveDamage,
        UnitActionCause.AdditionalAbility or UnitActionCause.Buff or UnitActionCause.NyxDebuff => throw new NotImplementedException(),
        _ => m_activeDamage,
    };

    /// <summary>
    /// Any side other than Defender gets the aggressor's vector.
    /// </summary>
    public Vector3 GetVector(BattleSide side) => side == BattleSide.Defender ? m_defenderVector : m_agressorVector;
}

/// <summary>Names a template of the interface's bundle, and loads it when it is first needed.</summary>
public sealed class CombatTextConfig
{
    /// <summary>
    /// Has no more effect once the template is loaded, as Prefab then returns the kept one.
    /// </summary>
    [Serialize] private string m_path = "";

    private CombatText? m_prefab;

    /// <summary>
    /// Null if the asset or its CombatText isn't found. Such a failure isn't remembered, so the
    /// next read tries to load again.
    /// </summary>
    public CombatText? Prefab => m_prefab ? m_prefab : m_prefab =
        DataLoader.LoadAsset<SceneObject>(BundleType.UI_Objects, m_path)?.Get<CombatText>();
}
