/*
 * Turns a design record, upgrade tracks, crew and buff into the combat values, power and ability
 * lists of one destroyer. Create builds a ship with its modules, and AfterDeserialize brings a
 * loaded one into line with its record. GetParamLevel maps a parameter and ability index to a
 * track; bonuses, payment, power and copying go through it, while Tracks lists the pairs to loop
 * over. Abilities are not stored here: each call reads them from the player's run and ties them to
 * this ship's modules.
 */
namespace Game.Core;

/// <summary>
/// The player's capital ship. Level and rank are fixed by its record; it grows along eleven tracks instead, one per parameter,
/// and fights with the abilities picked in the current run of its mode.
/// </summary>
public sealed class DestroyerInstance() : UnitInstanceBase(MobStorage.Const.MaxLevel)
{
    [Member(1), Key("id")] private int m_id = -1;
    [Member(4), Key("autoModule")] private AutoModule m_autoModule = null!;
    [Member(5), Key("protectionModule")] private ProtectionModule m_protectionModule = null!;
    [Member(6), Key("activeModule")] private ActiveModule m_activeModule = null!;
    [Member(7), Key("passiveModule")] private PassiveModule? m_passiveModule;
    [Member(8), Key("auto_atk_lvl")] private DestroyerParamLevel m_autoAttackUpgradeLevel = new();
    [Member(9), Key("active_atk_1_lvl")] private DestroyerParamLevel m_activeAttack1UpgradeLevel = new();
    [Member(10), Key("active_atk_2_lvl")] private DestroyerParamLevel m_activeAttack2UpgradeLevel = new();
    [Member(11), Key("active_atk_3_lvl")] private DestroyerParamLevel m_activeAttack3UpgradeLevel = new();
    [Member(13), Key("active_atk_4_lvl")] private DestroyerParamLevel m_activeAttack4UpgradeLevel = new();
    [Member(14), Key("passive_attack_lvl")] private DestroyerParamLevel m_passiveAttackUpgradeLevel = new();
    [Member(15), Key("health_lvl")] private DestroyerParamLevel m_healthUpgradeLevel = new();
    [Member(16), Key("shield_lvl")] private DestroyerParamLevel m_shieldUpgradeLevel = new();
    [Member(17), Key("crit_chance_lvl")] private DestroyerParamLevel m_critChanceUpgradeLevel = new();
    [Member(18), Key("crit_damage_lvl")] private DestroyerParamLevel m_critDamageUpgradeLevel = new();
    [Member(19), Key("damage_resist_lvl")] private DestroyerParamLevel m_damageResistUpgradeLevel = new();

    /// <summary>
    /// One entry per stored track. Power and copying loop over this list, so a track missing here
    /// would add no power and would be lost in a clone. The index matters only for ActiveAttack;
    /// GetParamLevel ignores it for the others.
    /// </summary>
    public static IReadOnlyList<(UnitParam Param, int AbilityIndex)> Tracks { get; } =
    [
        (UnitParam.AutoAttack, 0),
        (UnitParam.ActiveAttack, 0), (UnitParam.ActiveAttack, 1), (UnitParam.ActiveAttack, 2), (UnitParam.ActiveAttack, 3),
        (UnitParam.PassiveAttack, 0), (UnitParam.Health, 0), (UnitParam.Shield, 0),
        (UnitParam.CritChance, 0), (UnitParam.CritDamage, 0), (UnitParam.DamageResist, 0),
    ];

    /// <summary>
    /// Crew and Buff are set from outside and are not among the members marked for saving. CopyAs
    /// hands them on to a clone.
    /// </summary>
    public Crew? Crew { get; set; }
    public PlayerBuff? Buff { get; set; }

    public override int Id => m_id;
    public override int OriginalId => m_id;
    public override UnitDataBase? BaseData => DestroyerData;
    /// <summary>
    /// Looked up anew at each access; null when the table has no record for the id, which is how
    /// DestroyerCollection recognises an entry to drop.
    /// </summary>
    public DestroyerData? DestroyerData => DestroyerData.Get(m_id);

    public override AutoModule AutoModule => m_autoModule;
    public override ProtectionModule ProtectionModule => m_protectionModule;
    public override ActiveModule ActiveModule => m_activeModule;
    public override PassiveModule? PassiveModule => m_passiveModule;
    public override bool IsPassiveAvailable => true;
    public override int ExecutorPhantomId => -1;

    private static DestroyerUpgradeData Upgrades => GameParamsStorage.Destroyer.DestroyerUpgradeData;
    /// <summary>
    /// Without a working copy of the player a fresh state stands in, so the ability methods need no
    /// null check.
    /// </summary>
    private static DestroyerState Run => PlayerData.WorkingCopy?.Destroyer ?? new DestroyerState();

    /// <summary>
    /// Returns null for an unknown id; DestroyerCollection.Add turns that into an exception.
    /// </summary>
    public static DestroyerInstance? Create(int destroyerId)
    {
        if (DestroyerData.Get(destroyerId) is not { } data)
            return null;

        var destroyer = new DestroyerInstance
        {
            m_id = destroyerId,
            Level = data.DefaultLevel,
            Rank = data.Rank,
            RankUpgradeLevel = data.RankUpgradeLevel,
            MaxLevel = HeroStorage.Const.MaxLevel,
        };
        DestroyerStorage.Constants ids = DestroyerStorage.Const;
        // The modules take their ship as an argument, so it has to exist first. Their ids come
        // from the shared constants, not from the record, and so are the same for each destroyer.
        destroyer.m_autoModule = new AutoModule(ids.AutoModuleId, destroyer);
        destroyer.m_activeModule = new ActiveModule(ids.ActiveModuleId, destroyer);
        destroyer.m_passiveModule = new PassiveModule(ids.PassiveModuleId, destroyer);
        destroyer.m_protectionModule = new ProtectionModule(ids.ProtectionModuleId, destroyer);
        return destroyer;
    }

    public static new DestroyerInstance? Create(UnitInfo unitInfo)
    {
        DestroyerInstance? destroyer = Create(unitInfo.Id);
        destroyer?.ApplyUnitInfo(unitInfo);
        return destroyer;
    }

    /// <summary>The track of a parameter; null for one that cannot be upgraded.</summary>
    public DestroyerParamLevel? GetParamLevel(UnitParam param, int abilityIndex) => (param, abilityIndex) switch
    {
        (UnitParam.AutoAttack, _) => m_autoAttackUpgradeLevel,
        (UnitParam.ActiveAttack, 0) => m_activeAttack1UpgradeLevel,
        (UnitParam.ActiveAttack, 1) => m_activeAttack2UpgradeLevel,
        (UnitParam.ActiveAttack, 2) => m_activeAttack3UpgradeLevel,
        (UnitParam.ActiveAttack, 3) => m_activeAttack4UpgradeLevel,
        (UnitParam.PassiveAttack, _) => m_passiveAttackUpgradeLevel,
        (UnitParam.Health or UnitParam.MaxHealth, _) => m_healthUpgradeLevel,
        (UnitParam.Shield or UnitParam.MaxShield, _) => m_shieldUpgradeLevel,
        (UnitParam.CritChance, _) => m_critChanceUpgradeLevel,
        (UnitParam.CritDamage, _) => m_critDamageUpgradeLevel,
        (UnitParam.DamageResist, _) => m_damageResistUpgradeLevel,
        _ => null,
    };

    /// <summary>What a track adds at a level: points to a percentage, a share of the base value to anything else.</summary>
    public float GetParamBonus(UnitParam param, int abilityIndex, int level)
    {
        if (GetParamLevel(param, abilityIndex) == null)
            return 0;

        float bonus = Upgrades.GetParam(param, abilityIndex, level);
        // A bonus of 5 adds 5 points to a percentage; to a parameter with a base value of 200 it
        // adds 200 * 5 / 100 = 10.
        return param.ParamPresentedAsPercent() ? bonus : bonus * Data.GetParamBase(param, abilityIndex) / 100;
    }

    /// <summary>
    /// Uses the level that the track has now. The result is a share of basePower, and 0 for a
    /// parameter without a track.
    /// </summary>
    public float GetPowerBonus(float basePower, UnitParam param, int abilityIndex) =>
        GetParamLevel(param, abilityIndex) is { } track
            ? Upgrades.GetParamPowerBonus(param, abilityIndex, track.Level) * basePower / 100
            : 0;

    public override float GetParam(UnitParam param, int abilityIndex = 0)
    {
        // The record has no base value for the charge per round, only its table.
        float value = param == UnitParam.ChargePerRound ? Data.GetChargePerRound(RankEx) : Data.GetParamBase(param, abilityIndex);
        // ChargePerRound has no track, so it gets 0 here. The buffs follow and work on the value
        // with this bonus already in it, the crew's first and then the player's.
        value += GetParamBonus(param, abilityIndex, GetParamLevel(param, abilityIndex)?.Level ?? 0);
        ApplyParamBuff(ref value, param, Crew?.CrewBuff, isCrewBuff: true);
        ApplyParamBuff(ref value, param, Buff, isCrewBuff: false);
        return value;
    }

    public override float GetPowerForLevel(int level)
    {
        float basePower = base.GetPowerForLevel(level);
        // Each share is taken from the base power and not from the running sum, so tracks don't
        // compound: a base of 1000 with shares of 2 and 3 percent gives 1000 + 20 + 30 = 1050. The
        // coefficient then scales the crew's power as well.
        float power = Tracks.Aggregate(basePower, (sum, track) => sum + GetPowerBonus(basePower, track.Param, track.AbilityIndex));
        return (power + (Crew?.GetPower() ?? 0)) * DestroyerStorage.Const.PowerCoeff;
    }

    /// <summary>
    /// False for a parameter without a track and for a track at its top level; the price is looked
    /// up only after both checks.
    /// </summary>
    public bool CanUpgradeParam(Inventory inventory, UnitParam param, int abilityIndex) =>
        GetParamLevel(param, abilityIndex) is { CanUpgrade: true } track &&
        inventory.GetCount(DestroyerStorage.Const.DestroyerExpCurrencyId) >= Upgrades.GetCost(track.Level);

    public bool PayAndUpgradeParam(Inventory inventory, UnitParam param, int abilityIndex)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (!CanUpgradeParam(inventory, param, abilityIndex))
            return false;

        DestroyerParamLevel track = GetParamLevel(param, abilityIndex)!;
        // The price depends on the current level, so it must be read before Upgrade raises it. The
        // event below reports the new level together with the price paid to reach it.
        int cost = Upgrades.GetCost(track.Level);
        inventory.Remove(DestroyerStorage.Const.DestroyerExpCurrencyId, cost);
        track.Upgrade();
        EventManager.SendDestroyerUpgrade(param, abilityIndex, track.Level, cost);
        GameEventManager.SendEvent(new UpgradeDestroyerAbilityEvent());
        PlayerSession.PostScore(LeaderboardType.DestroyerPower);
        return true;
    }

    /// <summary>
    /// Takes the first pick that has ability data, wherever it stands, and gives it index 0; null
    /// when there is none.
    /// </summary>
    public override ActiveAbility? GetActiveAbility() =>
        Run.GetAbilitiesMask().FirstOrDefault(pick => pick?.AbilityData != null) is { } pick ? ToActiveAbility(pick, 0) : null;

    /// <summary>
    /// The numbering runs on through both lists: after two active picks, the first active-passive
    /// one gets index 2. Picks without data are kept, with ability id -1, so they still take up an
    /// index.
    /// </summary>
    public override List<ActiveAbility> GetActiveAbilities() =>
        [.. Run.ActiveAbilities.Concat(Run.ActivePassiveAbilities).Select(ToActiveAbility)];

    /// <summary>
    /// Positions are numbered before the filter, so a skipped pick leaves a gap: if only the picks
    /// at 0 and 2 hold passive abilities, they keep 0 and 2.
    /// </summary>
    public override List<PassiveAbility> GetPassiveAbilities(bool ignoreLevelRestriction = false) =>
    [
        .. from entry in Run.PassiveAbilities.Index()
           where entry.Item.AbilityData is PassiveAbilityData
           select new PassiveAbility(entry.Item.AbilityData!.Id, m_passiveModule, entry.Index, entry.Item.Modifiers),
    ];

    public override DestroyerInstance Clone() => CopyAs(m_id);

    /// <summary>
    /// The copy has this ship's progress under the other id; null if no record has that id.
    /// </summary>
    public override DestroyerInstance? CloneWithId(int id) => DestroyerData.Exist(id) ? CopyAs(id) : null;

    /// <summary>
    /// The original id is dropped, because a destroyer's OriginalId is its own id.
    /// </summary>
    public override DestroyerInstance? CloneWithId(int id, int originalId) => CloneWithId(id);

    public override void AfterDeserialize()
    {
        // Without a record there is nothing to restore from, so the ship stays as loaded;
        // DestroyerCollection.Validate removes such entries.
        if (DestroyerData is not { } data)
            return;

        AdoptModules();
        // The record wins over whatever level and rank were stored.
        Level = data.DefaultLevel;
        Rank = data.DefaultRank;
    }

    private ActiveAbility ToActiveAbility(AbilityModifiersHandle pick, int index) =>
        new(pick.AbilityData?.Id ?? -1, m_activeModule, index, pick.Modifiers);

    /// <summary>
    /// Modules are cloned with the copy as their owner, and track levels are copied as numbers into
    /// the copy's own tracks, so upgrading a track of one ship leaves the other's alone.
    /// </summary>
    private DestroyerInstance CopyAs(int id)
    {
        var copy = new DestroyerInstance { m_id = id, Crew = Crew, Buff = Buff };
        copy.CopyProgress(this);
        copy.m_autoModule = ModuleBase.CloneFor(m_autoModule, copy)!;
        copy.m_protectionModule = ModuleBase.CloneFor(m_protectionModule, copy)!;
        copy.m_activeModule = ModuleBase.CloneFor(m_activeModule, copy)!;
        copy.m_passiveModule = ModuleBase.CloneFor(m_passiveModule, copy);
        // The lookups can't give null here, since GetParamLevel has a case for each entry of
        // Tracks.
        foreach ((UnitParam param, int index) in Tracks)
            copy.GetParamLevel(param, index)!.Level = GetParamLevel(param, index)!.Level;
        return copy;
    }

    /// <summary>One upgrade track.</summary>
    public sealed class DestroyerParamLevel
    {
        /// <summary>
        /// Starts at 0 for a new ship. Play raises it through Upgrade; CopyAs sets it directly.
        /// </summary>
        [Member(1), Key("lvl")] public int Level { get; internal set; }

        public bool CanUpgrade => Level < Upgrades.MaxLevel;

        /// <summary>
        /// Does nothing at the top level. It takes no payment; PayAndUpgradeParam does that first.
        /// </summary>
        public void Upgrade()
        {
            if (CanUpgrade)
                Level++;
        }

        public DestroyerParamLevel Clone() => new() { Level = Level };
    }
}
