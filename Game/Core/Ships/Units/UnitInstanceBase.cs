/*
 * Holds a unit's progress (level, rank, upgrade tracks, skin) and turns it into parameters and
 * power by passing it to UnitDataBase. Subclasses supply the id, the design record and the four
 * modules; parameters and power are worked out anew on each call, so a change of progress shows in
 * the next one. Most setters bring a value into range on assignment, but level and skin are
 * checked on reading too, since their limits can change afterwards. Questions about other upgrade
 * levels go through AtUpgradeLevels, which alters the unit's own fields for a moment, so one
 * instance must not be measured on two threads at once.
 */
using ModuleParams = Game.Data.UnitDataBase.ModuleParams;

namespace Game.Core;

/// <summary>What hero ships, mobs and destroyers share. Every parameter and every power figure of the game starts here.</summary>
public abstract class UnitInstanceBase : IUnitInstance, ICallbacks
{
    public const int MAX_RANK = 5;

    private const float NORMALIZED_SCALE = 10;
    /// <summary>
    /// A float, so that the division in RankExWithUpgradeLevel keeps its fraction.
    /// </summary>
    private const float RANK_UPGRADES_PER_STAR = 5;

    private int m_level = 1;
    private int m_rank = 1;
    private int m_upgradeLevel = 1;
    private int m_rankUpgradeLevel = 1;
    private int m_extraUpgradeLevel;

    /// <summary>
    /// The field is stored, not the property, so a value that is read back does not pass the clamp
    /// of MaxLevel.
    /// </summary>
    [Member(2), Key("maxLevel")] private int m_maxLevel;
    /// <summary>
    /// Counts from 1, with 0 for no skin: 2 means the second entry of the skin list.
    /// </summary>
    [Member(7), Key("skinIndex")] private int m_skinIndex;

    // A stored level is read before the stored maximum, so a new instance starts with the highest that its kind allows.
    protected UnitInstanceBase(int maxLevel) => m_maxLevel = maxLevel;

    [Member(1), Key("level")]
    public int Level
    {
        // Clamped on reading as well, because the maximum can drop after the level was set. With
        // 80 stored and a maximum of 60 this gives 60, and 80 again once the maximum is back at
        // 80.
        get => ClampLevel(m_level, m_maxLevel);
        // Clamps against the maximum of this moment, so raise MaxLevel before a level that needs
        // it.
        set => m_level = ClampLevel(value, m_maxLevel);
    }

    [Member(4), Key("rank")]
    public int Rank
    {
        get => m_rank;
        // Leaves RankUpgradeCount alone; whoever raises the rank must also reset the steps, or
        // RankEx counts them towards the rank after.
        set => m_rank = Math.Clamp(value, 1, MAX_RANK);
    }

    /// <summary>The steps bought towards the next rank.</summary>
    [Member(5), Key("rankUpgradeCount")] public int RankUpgradeCount { get; set; }

    /// <summary>The level on the factory's level track.</summary>
    [Member(6), Key("upgradeLevel")]
    public int UpgradeLevel
    {
        get => m_upgradeLevel;
        set => m_upgradeLevel = ClampLevel(value, GameParamsStorage.Ships.UpgradeData.MaxLevel);
    }

    /// <summary>The level on the factory's rank track.</summary>
    [Member(8), Key("rankUpgradeLevel")]
    public int RankUpgradeLevel
    {
        get => m_rankUpgradeLevel;
        set => m_rankUpgradeLevel = ClampLevel(value, GameParamsStorage.Ships.RankUpgradeData.MaxLevel);
    }

    /// <summary>Steps beyond the end of the level track, which let generated enemies outgrow any player.</summary>
    [Member(9), Key("extraUpgradeLevel")]
    public int ExtraUpgradeLevel
    {
        get => m_extraUpgradeLevel;
        // Has no upper limit, which is how UpgradeLevelNormalized can pass the top of its scale.
        set => m_extraUpgradeLevel = Math.Max(value, 0);
    }

    [Member(10), Key("power_scale_info")] public ScaleInfo? PowerScaleInfo { get; set; } = new();

    public abstract int Id { get; }
    public abstract int OriginalId { get; }
    public abstract UnitDataBase? BaseData { get; }
    public string Name => BaseData?.Name ?? "";

    public virtual int MaxLevel
    {
        get => m_maxLevel;
        // LevelCap can be overridden for each kind of unit. The stored level is not rewritten
        // here; the getter of Level trims it.
        set => m_maxLevel = ClampLevel(value, LevelCap);
    }

    public int SkinIndex
    {
        get
        {
            // Reading can change the field: an index that no longer fits the record is put back to
            // 0 for good.
            ValidateSkinIndex();
            return m_skinIndex;
        }
        set
        {
            m_skinIndex = value;
            ValidateSkinIndex();
        }
    }

    /// <summary>
    /// Level is capped by the field, while MaxLevel can be overridden; an override that returns
    /// something else than the field changes the outcome here.
    /// </summary>
    public bool IsMaxLevel => Level == MaxLevel;
    public bool IsMaxRank => Rank == MAX_RANK;
    /// <summary>
    /// Rank plus the share of steps done: rank 2 with 3 of 4 steps gives 2.75. The top rank is
    /// tested first, so its leftover steps add nothing and no step count is asked for a rank beyond
    /// it. Max keeps a step count of 0 from dividing by zero.
    /// </summary>
    public float RankEx => IsMaxRank || RankUpgradeCount == 0 ? Rank : Rank + (float)RankUpgradeCount / Math.Max(StepsToNextRank, 1);
    /// <summary>
    /// The track starts at 1, so the first level adds nothing: RankEx 3.5 at track level 4 gives
    /// 3.5 + 3 / 5 = 4.1.
    /// </summary>
    public float RankExWithUpgradeLevel => RankEx + (RankUpgradeLevel - 1) / RANK_UPGRADES_PER_STAR;

    /// <summary>
    /// The cast comes before the division, which would otherwise drop the fraction. If the track
    /// had 50 levels, level 50 with 10 extra steps would give 60 / 50 * 10 = 12, above the nominal
    /// 10.
    /// </summary>
    public float UpgradeLevelNormalized =>
        (float)(UpgradeLevel + ExtraUpgradeLevel) / GameParamsStorage.Ships.UpgradeData.MaxLevel * NORMALIZED_SCALE;

    public float RankUpgradeLevelNormalized =>
        (float)RankUpgradeLevel / GameParamsStorage.Ships.RankUpgradeData.MaxLevel * NORMALIZED_SCALE;

    public float Power => GetPowerForLevel(Level);
    public float MinPower => GetPowerForLevel(1);
    public float MaxPower => GetPowerForLevel(MaxLevel);

    public abstract AutoModule? AutoModule { get; }
    public abstract ProtectionModule? ProtectionModule { get; }
    public abstract ActiveModule? ActiveModule { get; }
    public abstract PassiveModule? PassiveModule { get; }
    public abstract bool IsPassiveAvailable { get; }

    /// <summary>The modules that are present.</summary>
    public IEnumerable<ModuleBase> Modules =>
        new ModuleBase?[] { AutoModule, ProtectionModule, ActiveModule, PassiveModule }.OfType<ModuleBase>();

    public int MinModuleRank
    {
        get
        {
            // Badges ask this of every ship each second.
            int? least = null;
            // The span lets the four references stay on the stack, where Modules would allocate an
            // array and an iterator on each call.
            foreach (ModuleBase? module in (ReadOnlySpan<ModuleBase?>)[AutoModule, ProtectionModule, ActiveModule, PassiveModule])
            {
                // The first module found is compared with itself, which sets the start value.
                // Ranks 3, none, 2 and 4 give 2.
                if (module != null)
                    least = Math.Min(least ?? module.Rank, module.Rank);
            }

            return least ?? 1;
        }
    }

    /// <summary>
    /// Max throws on an empty sequence of numbers, so a unit without modules counts as rank 1, as
    /// in MinModuleRank.
    /// </summary>
    public int MaxModuleRank => Modules.Select(module => module.Rank).DefaultIfEmpty(1).Max();

    public bool IsPhantom => IsExecutorPhantom || IsFrakirPhantom;
    public bool IsExecutorPhantom { get; set; }
    public bool IsFrakirPhantom { get; set; }
    public Unit? DeadOriginalUnit { get; set; }
    public abstract int ExecutorPhantomId { get; }

    /// <summary>The highest <see cref="MaxLevel"/> of this kind of unit.</summary>
    protected virtual int LevelCap => HeroStorage.Const.MaxLevel;

    protected int StepsToNextRank => HeroStorage.Const.GetUpgradeCountForRank(Rank + 1);

    /// <summary>The record, for whatever makes no sense without one.</summary>
    protected UnitDataBase Data => BaseData ?? throw new InvalidOperationException($"{GetType().Name} {Id} has no design record");

    /// <summary>A mob or a hero ship, by the range of the id; null for an id that neither table knows.</summary>
    public static IUnitInstance? Create(int id, int level) =>
        (IUnitInstance?)MobInstance.Create(id, level) ?? HeroInstance.Create(id, level);

    /// <summary>
    /// Unlike the overload above, this one settles the kind by the mob table first, so a null from
    /// MobInstance is returned and not followed by a try as a hero.
    /// </summary>
    public static IUnitInstance? Create(UnitInfo unitInfo) =>
        MobData.Exist(unitInfo.Id) ? MobInstance.Create(unitInfo) : HeroInstance.Create(unitInfo);

    /// <summary>Folds a buff in: as points for parameters that are percentages, as a factor for the others.</summary>
    /// <param name="isCrewBuff">Only the crew can raise a percentage that is exactly 0.</param>
    public static void ApplyParamBuff(ref float currentValue, UnitParam param, PlayerBuff? buff, bool isCrewBuff)
    {
        if (buff == null)
            return;

        // A buff is a whole factor for plain parameters, so 1.2 turns 1000 into 1200, but a
        // fraction for percentages, so 0.05 turns 20 into 25.
        if (!param.ParamPresentedAsPercent())
            currentValue *= buff.GetParamBuff(param);
        else if (currentValue != 0 || isCrewBuff)
            currentValue += buff.GetParamBuff(param) * 100;
    }

    public void ApplySkinBuff(ref float currentValue, UnitParam param, int skinIndex)
    {
        // The index counts from 1 and the list from 0. An index past the end yields null, fails
        // the pattern and leaves the value as it was.
        if (skinIndex > 0 && HeroSkinStorage.GetByHeroId(Id).ElementAtOrDefault(skinIndex - 1) is { HasBonusStats: true } skin)
            currentValue += skin.GetBuffValueByParam(param);
    }

    public virtual float GetParam(UnitParam param, int abilityIndex = 0)
    {
        float value =
            Data.GetParam(param, abilityIndex, Level, RankEx, UpgradeLevel, RankUpgradeLevel, ExtraUpgradeLevel, GetServingModule(param));
        // The cap is applied last, so an override that adds to this result has to cap dodge again.
        return param == UnitParam.DodgeChance ? Math.Min(value, HeroStorage.Const.MaxDodgeChance) : value;
    }

    /// <summary>The value that the unit would have at other upgrade levels.</summary>
    public float GetParam(UnitParam param, int abilityIndex, int upgradeLevel, int rankUpgradeLevel, int extraUpgradeLevel) =>
        AtUpgradeLevels(upgradeLevel, rankUpgradeLevel, extraUpgradeLevel, () => GetParam(param, abilityIndex));

    /// <summary>
    /// long.MaxValue stands for no limit. Parameters that are not listed throw, so a new caller has
    /// to add its case here.
    /// </summary>
    public long GetMaxParam(UnitParam param) => param switch
    {
        UnitParam.AutoAttack or UnitParam.ActiveAttack or UnitParam.PassiveAttack or UnitParam.CritDamage => long.MaxValue,
        UnitParam.Health or UnitParam.MaxHealth or UnitParam.Shield or UnitParam.MaxShield => long.MaxValue,
        UnitParam.CritChance => 100,
        UnitParam.DodgeChance => HeroStorage.Const.MaxDodgeChance,
        _ => throw new NotImplementedException($"Case for {param} not implemented"),
    };

    /// <summary>
    /// Only the level comes from the caller; everything else is the unit's present state, so
    /// MinPower and MaxPower differ from Power by level alone. A passive module that is not
    /// available yet counts as zero, whatever its own level.
    /// </summary>
    public virtual float GetPowerForLevel(int level) => UnitDataBase.GetPower(
        level, RankEx, Id, UpgradeLevel, RankUpgradeLevel, ExtraUpgradeLevel,
        new ModuleParams(AutoModule),
        new ModuleParams(ActiveModule),
        IsPassiveAvailable ? new ModuleParams(PassiveModule) : ModuleParams.s_zero,
        new ModuleParams(ProtectionModule));

    /// <summary>The power that the unit would have at other upgrade levels.</summary>
    public float GetPowerForLevel(int level, int upgradeLevel, int rankUpgradeLevel, int extraUpgradeLevel) =>
        AtUpgradeLevels(upgradeLevel, rankUpgradeLevel, extraUpgradeLevel, () => GetPowerForLevel(level));

    /// <summary>What the measure finds while the unit has other upgrade levels.</summary>
    public T AtUpgradeLevels<T>(int upgradeLevel, int rankUpgradeLevel, int extraUpgradeLevel, Func<T> measure)
    {
        (int, int, int) own = (m_upgradeLevel, m_rankUpgradeLevel, m_extraUpgradeLevel);
        // The finally block writes the fields directly, so the unit gets its exact old values back
        // even if the measure throws. Nested calls work too, as each restores what it found.
        try
        {
            // Goes through the setters, so a level beyond the end of a track is measured as the
            // last one.
            UpgradeLevel = upgradeLevel;
            RankUpgradeLevel = rankUpgradeLevel;
            ExtraUpgradeLevel = extraUpgradeLevel;
            // The measure must return a finished value: a lazy sequence would be evaluated after
            // the old levels are back.
            return measure();
        }
        finally
        {
            (m_upgradeLevel, m_rankUpgradeLevel, m_extraUpgradeLevel) = own;
        }
    }

    public string GetCurrentPrefab() => BaseData?.GetPrefab(SkinIndex) ?? "";

    public void ValidateSkinIndex()
    {
        // An index equal to the count is still valid: with 3 skins, 3 stays and 4 becomes 0.
        // Without a record the comparison with null is false, so a positive index is kept.
        if (m_skinIndex < 0 || (m_skinIndex > 0 && m_skinIndex > BaseData?.Skins.Count))
            m_skinIndex = 0;
    }

    public ModuleBase? GetModule(ModuleType moduleType) => moduleType switch
    {
        ModuleType.Auto => AutoModule,
        ModuleType.Active => ActiveModule,
        ModuleType.Protection => ProtectionModule,
        ModuleType.Passive or ModuleType.Passive2 or ModuleType.Passive3 => PassiveModule,
        _ => null,
    };

    /// <summary>
    /// Narrower than GetModule: Protection, Passive2 and Passive3 give null here, and Passive gives
    /// just the first open ability.
    /// </summary>
    public virtual AbilityBase? GetAbility(ModuleType moduleType, bool ignoreLevelRestriction = false) => moduleType switch
    {
        ModuleType.Auto => GetAutoAbility(),
        ModuleType.Active => GetActiveAbility(),
        ModuleType.Passive => GetPassiveAbilities(ignoreLevelRestriction).FirstOrDefault(),
        _ => null,
    };

    public AutoAbility GetAutoAbility() => new(Data.AutoAbilityId, AutoModule, 0, null);

    public virtual ActiveAbility? GetActiveAbility() => new(Data.ActiveAbilityId, ActiveModule, 0, null);

    public List<AutoAbility> GetAutoAbilities() =>
        [.. Data.AutoAbilities.Select((id, index) => new AutoAbility(id, AutoModule, index, null))];

    public virtual List<ActiveAbility> GetActiveAbilities() =>
        [.. Data.ActiveAbilities.Select((id, index) => new ActiveAbility(id, ActiveModule, index, null))];

    public virtual List<PassiveAbility> GetPassiveAbilities(bool ignoreLevelRestriction = false) =>
        GetDesignPassives(ignoreLevelRestriction, PassiveModule);

    public abstract IUnitInstance Clone();

    public abstract IUnitInstance? CloneWithId(int id);

    public abstract IUnitInstance? CloneWithId(int id, int originalId);

    public virtual void AfterDeserialize()
    {
    }

    /// <summary>
    /// Math.Clamp would throw for a maximum below 1; this order of Min and Max gives 1 instead.
    /// </summary>
    private static int ClampLevel(int level, int maxLevel) => Math.Max(Math.Min(level, maxLevel), 1);

    /// <summary>The record's passive abilities that are open at this level; persistent ones always are.</summary>
    protected List<PassiveAbility> GetDesignPassives(bool ignoreLevelRestriction, PassiveModule? module)
    {
        bool areAllOpen = ignoreLevelRestriction || IsPassiveAvailable;
        List<PassiveAbility> abilities = [];
        foreach ((int index, int id) in Data.PassiveAbilities.Index())
        {
            // Ids without passive data are skipped. The index is the place in the record, not in
            // the result, so the third ability keeps index 2 when the second is closed.
            if (PassiveAbilityData.Get(id) is { } passive && (areAllOpen || passive.Persistent))
                abilities.Add(new PassiveAbility(id, module, index, null));
        }

        return abilities;
    }

    /// <summary>
    /// Copies neither modules nor phantom flags; those are left to the subclass.
    /// </summary>
    protected void CopyProgress(UnitInstanceBase source)
    {
        // Level is taken as trimmed by the source's maximum. The other numbers are copied field to
        // field, past the setters, so their order doesn't matter.
        m_level = source.Level;
        m_maxLevel = source.m_maxLevel;
        m_rank = source.m_rank;
        RankUpgradeCount = source.RankUpgradeCount;
        m_upgradeLevel = source.m_upgradeLevel;
        m_rankUpgradeLevel = source.m_rankUpgradeLevel;
        m_extraUpgradeLevel = source.m_extraUpgradeLevel;
        // Checked against this unit's own record, so the id must be set before: a copy under an id
        // with fewer skins may fall back to 0.
        SkinIndex = source.SkinIndex;
        PowerScaleInfo = source.PowerScaleInfo;
    }

    /// <summary>Takes rank steps, upgrade levels and the state of the modules from a description.</summary>
    protected void ApplyUnitInfo(UnitInfo info)
    {
        // Descriptions count the steps of the current rank, unlike RankEx, which counts those of the next.
        RankUpgradeCount = RankSteps.Nearest(info.Rank, HeroStorage.Const.GetUpgradeCountForRank(Rank));
        // The step count above depends on Rank, so the caller sets the rank before calling; level
        // and rank are not taken from the description here.
        UpgradeLevel = info.UpgradeLevel;
        RankUpgradeLevel = info.RankUpgradeLevel;
        ExtraUpgradeLevel = info.ExtraUpgradeLevel;
        // Modules that are present all get the same level, rank and items; one created after this
        // call gets nothing.
        foreach (ModuleBase module in Modules)
        {
            module.Level = info.ModuleLevel;
            module.Rank = info.ModuleRank;
            module.SetEquipedItemsCount(info.ModuleItemsCount);
        }
    }

    /// <summary>Gives an owner to the modules that were just read.</summary>
    protected void AdoptModules()
    {
        // A module that already has an owner keeps it, so calling this twice does no harm.
        foreach (ModuleBase module in Modules.Where(module => module.Owner == null))
            module.SetOwner(this);
    }

    /// <summary>
    /// The module whose progress feeds a parameter in GetParam; null means that no module does, as
    /// for crit and dodge.
    /// </summary>
    private ModuleBase? GetServingModule(UnitParam param) => param switch
    {
        UnitParam.AutoAttack => AutoModule,
        UnitParam.ActiveAttack => ActiveModule,
        UnitParam.PassiveAttack => PassiveModule,
        UnitParam.Health or UnitParam.MaxHealth or UnitParam.Shield or UnitParam.MaxShield => ProtectionModule,
        _ => null,
    };
}
