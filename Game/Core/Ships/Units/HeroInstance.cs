/*
 * Holds a hero ship's progress and derives its parameters and power from that, its design record
 * and the bonuses on top. New ships come from the Create overloads, which lead to the one that
 * builds the modules; copies go through CopyAs, and a loaded ship goes through AfterDeserialize,
 * which adopts its modules and trims its rank steps. Rank steps and destroyer upgrades are
 * checked, paid for and then applied. Changes of experience and rank end by telling the ship's own
 * callbacks and the static OnUpgraded, which all ships share.
 */
namespace Game.Core;

/// <summary>One hero ship: of the player, of a bot or of another player's recorded fleet.</summary>
public sealed class HeroInstance() : UnitInstanceBase(HeroStorage.Const.MaxLevel)
{
    [Member(1), Key("id")] private int m_id = -1;
    /// <summary>
    /// Null only until CreateModules, CopyAs or loading fills it; the same holds for the protection
    /// and active modules, while a missing passive module is a valid state.
    /// </summary>
    [Member(4), Key("autoModule")] private AutoModule m_autoModule = null!;
    [Member(5), Key("protectionModule")] private ProtectionModule m_protectionModule = null!;
    [Member(6), Key("activeModule")] private ActiveModule m_activeModule = null!;
    [Member(7), Key("passiveModule")] private PassiveModule? m_passiveModule;
    [Member(8), Key("originalId")] private int m_originalId = -1;

    /// <summary>Any ship has gained experience or a rank step.</summary>
    public static event Action? OnUpgraded;

    /// <summary>Counted within the current level.</summary>
    [Member(2), Key("exp")] public int Experience { get; set; }

    /// <summary>The level of the upgrade that is bought with the destroyer mode's currency.</summary>
    [Member(9), Key("destr_upg_lvl")] public int DestroyerUpgradeLevel { get; private set; }

    /// <summary>Shared by all ships of one player.</summary>
    public Crew? Crew { get; set; }

    /// <summary>A buff bought for a battle.</summary>
    public PlayerBuff? Buff { get; set; }

    /// <summary>Told the level before and after.</summary>
    public Action<int, int>? OnLevelUpgrade { get; set; }

    /// <summary>Told <see cref="UnitInstanceBase.RankEx"/> before and after each step.</summary>
    public Action<float, float>? OnRankUpgrade { get; set; }

    public override int Id => m_id;
    public override int OriginalId => m_originalId;
    public override UnitDataBase? BaseData => HeroData;
    public HeroData? HeroData => HeroData.Get(m_id);

    public override AutoModule AutoModule => m_autoModule;
    public override ProtectionModule ProtectionModule => m_protectionModule;
    public override ActiveModule ActiveModule => m_activeModule;
    public override PassiveModule? PassiveModule => m_passiveModule;
    public override bool IsPassiveAvailable => Level >= HeroStorage.Const.PassiveAvailableLevel;
    public override int ExecutorPhantomId => HeroStorage.Const.PhantomId;

    /// <summary>
    /// The colour follows the lowest module rank, not the ship's own Rank.
    /// </summary>
    public int RankColorId => GameParamsStorage.Ships.RankColors.GetRankColorIdByRank(MinModuleRank);

    /// <summary>Raising it lets a ship that was held at the old maximum with full experience gain one level.</summary>
    public override int MaxLevel
    {
        set
        {
            // Read before the base setter runs, since only a real rise may release the held level.
            // A ship at level 10 of 10 with full experience goes to level 11 when the maximum
            // becomes 12, not to 12.
            int before = MaxLevel;
            base.MaxLevel = value;
            if (MaxLevel <= before || Experience < 1 || Experience != ExpForNextLevel)
                return;

            // The full experience is what the new level costs, so it is used up and the count
            // starts again at 0.
            int levelBefore = Level;
            Level = levelBefore + 1;
            Experience = 0;
            AnnounceExperience(levelBefore);
        }
    }

    public int ExpForNextLevel => HeroStorage.Const.GetExpForLevel(Level + 1);
    public float Experience01 => (float)Experience / ExpForNextLevel;
    /// <summary>
    /// Both parts are needed: a ship that has just reached the highest level can still fill its
    /// experience up to ExpForNextLevel.
    /// </summary>
    public bool IsMaxExperience => IsMaxLevel && Experience == ExpForNextLevel;
    public int TotalExperience => HeroStorage.Const.GetTotalExpForLevel(Level) + Experience;

    /// <summary>What the ship can still learn. Whatever it is given beyond that is lost.</summary>
    public int MissingExperience => HeroStorage.Const.GetTotalExpForLevel(MaxLevel + 1) - TotalExperience;

    private static DestroyerShipsUpgradeData DestroyerUpgrades => GameParamsStorage.Destroyer.DestroyerShipsUpgradeData;
    /// <summary>
    /// Looked up by the rank being worked towards and the steps already bought, so the answer
    /// changes as soon as either does.
    /// </summary>
    internal int BlueprintsForNextStep => HeroStorage.Const.GetBlueprintsForRankUpgrade(Rank + 1, RankUpgradeCount);

    public static HeroInstance? Create(HeroTicketData ticket) =>
        Create(
            ticket.HeroId, ticket.Level, ticket.Rank, ticket.ModuleLevel, ticket.ModuleRank, ticket.UpgradeLevel, ticket.RankUpgradeLevel);

    public static new HeroInstance? Create(int heroId, int level) => Create(heroId, level, 1, 1, 1, 1, 1);

    /// <summary>A ship that is at least what is asked and at least what its record says; null for an unknown id.</summary>
    public static HeroInstance? Create(
        int heroId, int level, int rank, int moduleLevel, int moduleRank, int upgradeLevel, int rankUpgradeLevel,
        ScaleInfo? powerScaleInfo = null)
    {
        // The id is checked first because the record supplies both the lower limits and the module
        // ids.
        if (HeroData.Get(heroId) is not { } data)
            return null;

        // Each value is the higher of record and request: a record of rank 3 turns a requested
        // rank 1 into 3, while a requested 4 stays 4.
        var hero = new HeroInstance
        {
            m_id = heroId,
            m_originalId = heroId,
            Level = Math.Max(data.Level, level),
            Rank = Math.Max(data.Rank, rank),
            UpgradeLevel = Math.Max(data.UpgradeLevel, upgradeLevel),
            RankUpgradeLevel = Math.Max(data.RankUpgradeLevel, rankUpgradeLevel),
            PowerScaleInfo = powerScaleInfo,
        };
        // Done after the initializer because the modules take the finished ship as their owner.
        hero.CreateModules(data, Math.Max(data.ModuleLevel, moduleLevel), Math.Max(data.ModuleRank, moduleRank));
        return hero;
    }

    public static new HeroInstance? Create(UnitInfo unitInfo)
    {
        // The cast drops the fraction of the rank, so 2.75 starts as 2, and the modules start from
        // 1; ApplyUnitInfo then works on the created ship. An unknown id gives null and skips that
        // step.
        HeroInstance? hero = Create(unitInfo.Id, unitInfo.Level, (int)unitInfo.Rank, 1, 1, 1, 1, unitInfo.PowerScaleInfo);
        hero?.ApplyUnitInfo(unitInfo);
        return hero;
    }

    public void AddExperience(int value)
    {
        // A negative amount throws; zero, or a ship that is already full, returns without telling
        // anyone.
        ArgumentOutOfRangeException.ThrowIfNegative(value);
        if (value == 0 || IsMaxExperience)
            return;

        // Kept because the next statement overwrites Level, and AnnounceExperience needs the old
        // one to see whether a level was gained.
        int levelBefore = Level;
        (Level, Experience) = ExperienceLadder.Climb(Level, Experience, value, MaxLevel, HeroStorage.Const.GetExpForLevel);
        AnnounceExperience(levelBefore);
    }

    /// <summary>The silver for the next step, which takes blueprints besides; null at the highest rank.</summary>
    public ResourcePrice? GetRankUpgradePrice() =>
        IsMaxRank ? null : new ResourcePrice(CurrencyType.Silver, HeroStorage.Const.GetSilverForRankUpgrade(Rank, RankUpgradeCount));

    /// <summary>
    /// Fails at the highest rank, where the price is null, and for a ship without a record or
    /// blueprint. With checkSilver off, only the blueprints are counted.
    /// </summary>
    public bool CanUpgradeRank(Inventory inventory, bool checkSilver = true) =>
        GetRankUpgradePrice() is { } price && HeroData?.Blueprint is { } blueprint &&
        inventory.GetCount(blueprint.Id) >= BlueprintsForNextStep && (!checkSilver || price.CanCharge());

    public bool PayAndUpgradeRank(Inventory inventory)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        // This check also guarantees the record and the price that the payment below uses without
        // testing for null.
        if (!CanUpgradeRank(inventory))
            return false;

        // The old rank value and both costs must be read before the step is counted, since all of
        // them depend on RankUpgradeCount.
        float before = RankEx;
        inventory.Remove(HeroData!.BlueprintId, BlueprintsForNextStep);
        GetRankUpgradePrice()!.Charge();
        // With four steps to the next rank, a ship at rank 2 with three bought reaches 4 here and
        // gains rank 3; with two bought it stays at rank 2 with three.
        bool hasNewRank = ++RankUpgradeCount >= StepsToNextRank;
        if (hasNewRank)
            GainRank();

        PlayerSession.PostScore(LeaderboardType.Power);
        Listeners.Tell(OnRankUpgrade, before, RankEx);
        Listeners.Tell(OnUpgraded);
        // Runs after GainRank, so the record is compared with the new rank and its reset step
        // count.
        if (PlayerData.WorkingCopy is { } player)
            ReportStep(player, hasNewRank);
        return true;
    }

    /// <summary>
    /// The level is tested first, so no cost is looked up once the maximum is reached.
    /// </summary>
    public bool CanUpgradeByDestroyer(Inventory inventory) => DestroyerUpgradeLevel < DestroyerUpgrades.MaxLevel &&
        inventory.GetCount(DestroyerStorage.Const.ShipsExpCurrencyId) >= DestroyerUpgrades.GetCost(DestroyerUpgradeLevel);

    public bool PayAndUpgradeByDestroyer(Inventory inventory)
    {
        if (!CanUpgradeByDestroyer(inventory))
            return false;

        // The cost belongs to the level being left, so it is taken before the level goes up.
        inventory.Remove(DestroyerStorage.Const.ShipsExpCurrencyId, DestroyerUpgrades.GetCost(DestroyerUpgradeLevel));
        DestroyerUpgradeLevel++;
        return true;
    }

    public override float GetParam(UnitParam param, int abilityIndex = 0)
    {
        float value = base.GetParam(param, abilityIndex);
        // The percentage is taken of the design's reference value, not of the value reached so
        // far: a base result of 260 with a reference of 200 and 10 percent becomes 280. The crew,
        // bought and skin buffs then work on that sum in turn.
        float percent = DestroyerUpgradeLevel > 0 ? DestroyerUpgrades.GetParamBonus(param, DestroyerUpgradeLevel) : 0;
        if (percent != 0)
            value += percent / 100 * Data.GetReferenceParam(param, abilityIndex, withModule: true);

        ApplyParamBuff(ref value, param, Crew?.CrewBuff, isCrewBuff: true);
        ApplyParamBuff(ref value, param, Buff, isCrewBuff: false);
        ApplySkinBuff(ref value, param, SkinIndex);
        return value;
    }

    public override float GetPowerForLevel(int level)
    {
        float power = base.GetPowerForLevel(level);
        if (DestroyerUpgradeLevel > 0)
            power += power * DestroyerUpgrades.GetPowerBonus(DestroyerUpgradeLevel) / 100;
        // The crew's power is added last, so the destroyer percentage does not raise it: 1000 with
        // 5 percent and a crew of 80 gives 1130.
        return power + (Crew?.GetPower() ?? 0);
    }

    public override List<PassiveAbility> GetPassiveAbilities(bool ignoreLevelRestriction = false) =>
        GetDesignPassives(ignoreLevelRestriction, module: null);

    /// <summary>
    /// The same ship without its crew, and in nothing better than a player can make it, whatever was read of it. Null for an unknown one.
    /// </summary>
    public HeroInstance? CopyWithinReach()
    {
        // Starts from a new ship with modules at 1, and each module then takes over what it
        // accepts from its counterpart. Experience and Buff are not carried over.
        if (Create(m_id, Level, Rank, 1, 1, UpgradeLevel, RankUpgradeLevel) is not { } ship)
            return null;

        // The new ship has no experience yet, so this setter cannot grant it a level.
        ship.MaxLevel = MaxLevel;
        // A stored count must stay below a full rank: with four steps, 7 becomes 3 and -2 becomes
        // 0. At the highest rank no steps remain. The inner Math.Max keeps the upper limit from
        // falling below the lower one, on which Math.Clamp would throw.
        ship.RankUpgradeCount = Math.Clamp(RankUpgradeCount, 0, ship.IsMaxRank ? 0 : Math.Max(ship.StepsToNextRank - 1, 0));
        ship.DestroyerUpgradeLevel = Math.Clamp(DestroyerUpgradeLevel, 0, DestroyerUpgrades.MaxLevel);
        ship.SkinIndex = SkinIndex;
        ship.m_autoModule.CopyWithinReach(m_autoModule);
        ship.m_protectionModule.CopyWithinReach(m_protectionModule);
        ship.m_activeModule.CopyWithinReach(m_activeModule);
        ship.m_passiveModule?.CopyWithinReach(m_passiveModule);
        return ship;
    }

    public override HeroInstance Clone() => CopyAs(m_id, SourceId);

    public override HeroInstance? CloneWithId(int id) => CloneWithId(id, SourceId);

    public override HeroInstance? CloneWithId(int id, int originalId) => HeroData.Exist(id) ? CopyAs(id, originalId) : null;

    public override void AfterDeserialize()
    {
        // Without a record there is nothing to measure the ship against, so it is left as it was
        // read.
        if (HeroData == null)
            return;

        AdoptModules();
        // Cuts a count that would already complete the rank, so that the next rank is still gained
        // through a paid step.
        if (!IsMaxRank)
            RankUpgradeCount = Math.Min(RankUpgradeCount, Math.Max(StepsToNextRank - 1, 0));
    }

    /// <summary>
    /// Keeps the first id along a chain of clones: ship 7 cloned as 9 and then as 12 still names 7.
    /// The value -1 means that none is stored, and the ship's own id serves instead.
    /// </summary>
    private int SourceId => m_originalId == -1 ? m_id : m_originalId;

    /// <summary>
    /// All modules start with the same level and rank; a passive module id of -1 in the record
    /// means that the design has none.
    /// </summary>
    private void CreateModules(HeroData data, int level, int rank)
    {
        m_autoModule = new AutoModule(data.AutoModuleId, this, level, rank);
        m_protectionModule = new ProtectionModule(data.ProtectionModuleId, this, level, rank);
        m_activeModule = new ActiveModule(data.ActiveModuleId, this, level, rank);
        m_passiveModule = data.PassiveModuleId == -1 ? null : new PassiveModule(data.PassiveModuleId, this, level, rank);
    }

    /// <summary>
    /// Does not check the id; CloneWithId does so beforehand. The modules are cloned with the copy
    /// as owner, while Crew and Buff are passed on as they are.
    /// </summary>
    private HeroInstance CopyAs(int id, int originalId)
    {
        var copy = new HeroInstance
        {
            m_id = id,
            m_originalId = originalId,
            Experience = Experience,
            DestroyerUpgradeLevel = DestroyerUpgradeLevel,
            Crew = Crew,
            Buff = Buff,
        };
        copy.CopyProgress(this);
        copy.m_autoModule = ModuleBase.CloneFor(m_autoModule, copy)!;
        copy.m_protectionModule = ModuleBase.CloneFor(m_protectionModule, copy)!;
        copy.m_activeModule = ModuleBase.CloneFor(m_activeModule, copy)!;
        copy.m_passiveModule = ModuleBase.CloneFor(m_passiveModule, copy);
        return copy;
    }

    /// <summary>
    /// Steps count within one rank, so they restart at 0. The rank goes up first because the report
    /// names the new one.
    /// </summary>
    private void GainRank()
    {
        Rank++;
        RankUpgradeCount = 0;
        PlayerSession.PostScore(LeaderboardType.FullStars);
        PlayerSession.ReportToChannel($"ship_{m_id}_star_{Rank}");
        GameEventManager.SendEvent(new HeroRankIncreaseEvent(m_id));
    }

    private void ReportStep(PlayerData player, bool hasNewRank)
    {
        // Compares rank first and steps second: after a best of rank 3 with 2 steps, rank 3 with 3
        // steps or rank 4 with 0 is a record, but rank 2 with 4 is not.
        bool isRecord = player.ShipRankMax < Rank || (player.ShipRankMax == Rank && player.ShipRankUpgradeMax < RankUpgradeCount);
        if (isRecord)
        {
            player.ShipRankMax = Rank;
            player.ShipRankUpgradeMax = RankUpgradeCount;
        }

        GameEventManager.SendEvent(new UpgradeShipRankEvent(m_id, Rank, isRecord, alreadyHasRank: !hasNewRank));
        // The first condition limits this to the step that reaches the highest rank.
        if (hasNewRank && IsMaxRank)
            GameEventManager.SendEvent(new FiveStarRankReachedEvent());
    }

    /// <summary>
    /// Several levels gained at once are announced together: from 3 to 6, only level 6 is reported
    /// and the callback gets 3 and 6. OnUpgraded is told even if no level was gained.
    /// </summary>
    private void AnnounceExperience(int levelBefore)
    {
        if (Level > levelBefore)
        {
            PlayerSession.ReportToChannel($"ship_{m_id}_level_{Level}");
            PlayerSession.PostScore(LeaderboardType.Power);
            Listeners.Tell(OnLevelUpgrade, levelBefore, Level);
        }

        Listeners.Tell(OnUpgraded);
    }
}
