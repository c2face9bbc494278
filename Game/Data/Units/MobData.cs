/*
 * Describes an enemy ship that can borrow from a collectable one. Properties resolve
 * ReferencedHero on each read and fall back to the mob's own values when there is none, so a
 * change to the hero shows in the mob at once. Two switches narrow the borrowing: m_referalStats
 * for GetParam, and m_referalAnimSettings, through AnimatedHero, for the charge and idle
 * animations. Tags work the other way round, with the mob's own coming first.
 */
namespace Game.Data;

/// <summary>
/// An enemy ship. A mob that names a hero takes that hero's looks, abilities and classification;
/// its parameters and animations only where it asks for them.
/// </summary>
public sealed class MobData : UnitDataBase, IStorageData
{
    [Member(2)] private int m_heroId = -1;
    [Member(3)] private bool m_referalStats;
    [Member(4)] private bool m_referalAnimSettings = true;

    public override string Name => TextStorage.Mobs.Item(Id).Name;
    public override string Desc => "";
    public int HeroId => m_heroId;
    /// <summary>
    /// Null both for -1 and for an id that HeroStorage does not find, so a mob with an unknown hero
    /// behaves like one without a hero.
    /// </summary>
    public HeroData? ReferencedHero => m_heroId == -1 ? null : HeroData.Get(m_heroId);

    public override string Prefab => ReferencedHero?.Prefab ?? base.Prefab;
    public override List<SkinData> Skins => ReferencedHero?.Skins ?? base.Skins;
    public override string Icon => ReferencedHero?.Icon ?? base.Icon;
    public override UnitFraction Fraction => ReferencedHero?.Fraction ?? base.Fraction;
    public override UnitClass Class => ReferencedHero?.Class ?? base.Class;
    /// <summary>
    /// The hero's tags count only while the mob has none of its own; a single own tag replaces the
    /// whole set instead of adding to it.
    /// </summary>
    public override UnitTags TagsEnum => base.TagsEnum.Values.Count == 0 && ReferencedHero is { } hero ? hero.TagsEnum : base.TagsEnum;
    /// <summary>
    /// Tests for the hero and not for its role: a hero whose role is null gives null here, where ??
    /// would bring back the mob's own role. Tier and faction follow the same rule.
    /// </summary>
    public override HeroRole? Role => ReferencedHero is { } hero ? hero.Role : base.Role;
    public override HeroTier? Tier => ReferencedHero is { } hero ? hero.Tier : base.Tier;
    public override HeroFaction? Faction => ReferencedHero is { } hero ? hero.Faction : base.Faction;

    public override string ChargeAbilityEffect => ReferencedHero?.ChargeAbilityEffect ?? base.ChargeAbilityEffect;
    public override string ChargeSoundEffect => ReferencedHero?.ChargeSoundEffect ?? base.ChargeSoundEffect;
    /// <summary>
    /// Only a missing hero leads to the mob's own length; a hero's length of 0 is a value and is
    /// kept.
    /// </summary>
    public override float ChargeAbilityLength => ReferencedHero?.ChargeAbilityLength ?? base.ChargeAbilityLength;
    public override UnitChargeData ChargeData => ReferencedHero?.ChargeData ?? base.ChargeData;
    public override int ChargeAnimId => AnimatedHero?.ChargeAnimId ?? base.ChargeAnimId;
    public override int IdleAnimId => AnimatedHero?.IdleAnimId ?? base.IdleAnimId;

    public override IReadOnlyList<int> AutoAbilities => ReferencedHero?.AutoAbilities ?? base.AutoAbilities;
    public override IReadOnlyList<int> ActiveAbilities => ReferencedHero?.ActiveAbilities ?? base.ActiveAbilities;
    public override IReadOnlyList<int> PassiveAbilities => ReferencedHero?.PassiveAbilities ?? base.PassiveAbilities;
    public override IReadOnlyList<AbilityChargeSettings> AbilityChargeSettings =>
        ReferencedHero?.AbilityChargeSettings ?? base.AbilityChargeSettings;
    public override IReadOnlyList<int> Forms => ReferencedHero?.Forms ?? base.Forms;
    public override int AutoAbilityId => ReferencedHero?.AutoAbilityId ?? base.AutoAbilityId;
    public override int ActiveAbilityId => ReferencedHero?.ActiveAbilityId ?? base.ActiveAbilityId;

    /// <summary>
    /// A mob has no module ids of its own, so without a hero all four are INVALID_ID.
    /// </summary>
    public int AutoModuleId => ReferencedHero?.AutoModuleId ?? ModuleStorage.INVALID_ID;
    public int ProtectionModuleId => ReferencedHero?.ProtectionModuleId ?? ModuleStorage.INVALID_ID;
    public int ActiveModuleId => ReferencedHero?.ActiveModuleId ?? ModuleStorage.INVALID_ID;
    public int PassiveModuleId => ReferencedHero?.PassiveModuleId ?? ModuleStorage.INVALID_ID;

    private protected override int DefaultCritDamage => MobStorage.Const.CritDamage;

    private HeroData? AnimatedHero => m_referalAnimSettings ? ReferencedHero : null;

    public static new MobData? Get(int id) => MobStorage.Instance.Get(id);

    public static new bool Exist(int id) => MobStorage.Instance.Contains(id);

    /// <summary>
    /// Follows the hero whenever there is one, whatever m_referalStats says; that switch governs
    /// GetParam alone.
    /// </summary>
    public override float GetChargePerRound(float rank) => ReferencedHero?.GetChargePerRound(rank) ?? base.GetChargePerRound(rank);

    /// <summary>
    /// With the switch on, the call runs on the hero object with the same arguments, so the hero's
    /// own overrides apply. With the switch off or no hero found, the mob's own data is used.
    /// </summary>
    public override float GetParam(
        UnitParam param, int abilityIndex, int unitLevel, float unitRank,
        int upgradeLevel, int rankUpgradeLevel, int extraUpgradeLevel, ModuleBase? module) =>
        m_referalStats && ReferencedHero is { } hero
            ? hero.GetParam(param, abilityIndex, unitLevel, unitRank, upgradeLevel, rankUpgradeLevel, extraUpgradeLevel, module)
            : base.GetParam(param, abilityIndex, unitLevel, unitRank, upgradeLevel, rankUpgradeLevel, extraUpgradeLevel, module);
}
