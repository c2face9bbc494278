/*
 * Models an enemy unit whose modules all derive from one protection module. The Create overloads
 * lead to the one that takes that module, and both it and AfterDeserialize call CompleteModules to
 * build the other three. Clones copy the four modules directly instead.
 */
namespace Game.Core;

/// <summary>An enemy unit. It has all four modules or none; only the protection module is saved, and the others follow it.</summary>
public sealed class MobInstance() : UnitInstanceBase(MobStorage.Const.MaxLevel)
{
    [Member(1)] private int m_id = -1;
    [Member(3)] private ProtectionModule? m_protectionModule;
    [Member(4)] private int m_originalId = -1;

    private AutoModule? m_autoModule;
    private ActiveModule? m_activeModule;
    private PassiveModule? m_passiveModule;

    public override int Id => m_id;
    public override int OriginalId => m_originalId;
    public override UnitDataBase? BaseData => MobData;
    public MobData? MobData => MobData.Get(m_id);

    public override AutoModule? AutoModule => m_autoModule;
    public override ProtectionModule? ProtectionModule => m_protectionModule;
    public override ActiveModule? ActiveModule => m_activeModule;
    public override PassiveModule? PassiveModule => m_passiveModule;
    public override int ExecutorPhantomId => HeroStorage.Const.PhantomMobId;

    /// <summary>
    /// Depends on the type of the current battle as well as on the level, so the answer for one mob
    /// can differ between battles.
    /// </summary>
    public override bool IsPassiveAvailable => Level >= (BattleCore.Type == BattleType.Destroyer
        ? MobStorage.Const.DestroyerPassiveAvailableLevel
        : MobStorage.Const.PassiveAvailableLevel);

    protected override int LevelCap => MobStorage.Const.MaxLevel;

    /// <summary>
    /// A clone of a clone keeps the id of the first mob; -1 falls back to the mob's own id.
    /// </summary>
    private int SourceId => m_originalId == -1 ? m_id : m_originalId;

    public static MobInstance? Create(int id) => Create(id, 1);

    /// <summary>A mob without modules; null for an unknown id.</summary>
    public static new MobInstance? Create(int id, int level) =>
        MobData.Get(id) is { } data ? Create(id, level, data.Rank, data.RankUpgradeLevel, null, null) : null;

    /// <param name="module">A module without owner, which the three others are made to match.</param>
    public static MobInstance? Create(int id, int level, int rank, int rankUpgradeLevel, ProtectionModule? module, ScaleInfo? scaleInfo)
    {
        if (MobData.Get(id) is not { } data)
            return null;

        // Only the level is raised to the record's minimum; rank and rank upgrade level are taken
        // as given. The module is kept, not copied, so each mob needs its own.
        var mob = new MobInstance
        {
            m_id = id,
            m_originalId = id,
            m_protectionModule = module,
            Level = Math.Max(data.Level, level),
            Rank = rank,
            RankUpgradeLevel = rankUpgradeLevel,
            PowerScaleInfo = scaleInfo,
        };
        // The other modules must exist before the item counts are spread to them. Without a
        // protection module none are built, and the loop relies on Modules being empty then.
        mob.CompleteModules();
        foreach (ModuleBase other in mob.Modules)
            other.SetEquipedItemsCount(module!.GetEquipedItemsCount());
        return mob;
    }

    public static new MobInstance? Create(UnitInfo unitInfo)
    {
        // Created without an owner because the mob does not exist yet.
        var module = new ProtectionModule(MobStorage.Const.ProtectionModuleId, null, unitInfo.ModuleLevel, unitInfo.ModuleRank);
        MobInstance? mob =
            Create(unitInfo.Id, unitInfo.Level, (int)unitInfo.Rank, unitInfo.RankUpgradeLevel, module, unitInfo.PowerScaleInfo);
        mob?.ApplyUnitInfo(unitInfo);
        return mob;
    }

    /// <summary>
    /// The second and third passives are picked by position from the ability list; a position
    /// beyond its end gives null.
    /// </summary>
    public override AbilityBase? GetAbility(ModuleType moduleType, bool ignoreLevelRestriction = false) =>
        moduleType is ModuleType.Passive2 or ModuleType.Passive3
            ? GetPassiveAbilities(ignoreLevelRestriction).ElementAtOrDefault(PassiveModuleIndexer.GetModuleIndex(moduleType))
            : base.GetAbility(moduleType, ignoreLevelRestriction);

    public override MobInstance Clone() => CloneWithId(m_id);

    public override MobInstance CloneWithId(int id) => CloneWithId(id, SourceId);

    /// <summary>
    /// Unlike a hero ship's version, this one does not look the id up and never returns null.
    /// </summary>
    public override MobInstance CloneWithId(int id, int originalId)
    {
        var copy = new MobInstance { m_id = id, m_originalId = originalId };
        copy.CopyProgress(this);
        copy.m_protectionModule = ModuleBase.CloneFor(m_protectionModule, copy);
        copy.m_autoModule = ModuleBase.CloneFor(m_autoModule, copy);
        copy.m_activeModule = ModuleBase.CloneFor(m_activeModule, copy);
        copy.m_passiveModule = ModuleBase.CloneFor(m_passiveModule, copy);
        return copy;
    }

    public override void AfterDeserialize() => CompleteModules();

    /// <summary>
    /// Replaces the three derived modules with new ones at the protection module's level and rank:
    /// a protection module of level 8 and rank 3 gives three more of level 8 and rank 3. A mob
    /// without one is left with none.
    /// </summary>
    private void CompleteModules()
    {
        if (m_protectionModule is not { } protection)
            return;

        AdoptModules();
        MobStorage.Constants mobs = MobStorage.Const;
        m_autoModule = new AutoModule(mobs.AutoModuleId, this, protection.Level, protection.Rank);
        m_activeModule = new ActiveModule(mobs.ActiveModuleId, this, protection.Level, protection.Rank);
        m_passiveModule = new PassiveModule(mobs.PassiveModuleId, this, protection.Level, protection.Rank);
    }
}
