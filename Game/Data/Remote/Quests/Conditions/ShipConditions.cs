namespace Game.Data;

/// <summary>Ships that join the collection.</summary>
public sealed partial class CollectHeroCondition : BaseCondition
{
    public const int AnyHeroId = -1;

    [Member(11), Key("heroId")] public int HeroId { get; set; } = AnyHeroId;

    public override string DefaultIcon => @"questicones\quest_ship_icon";
    public override bool SupportRetrospective => true;

    public override long CheckCondition(GameEventBase? e) =>
        Once(e is HeroCollectedEvent collected && (HeroId == AnyHeroId || HeroId == collected.HeroId));

    public override int CheckConditionRetrospectively()
    {
        HeroCollection ships = PlayerData.Current.HeroCollection;
        return HeroId == AnyHeroId ? ships.Count : ships.Contains(HeroId) ? 1 : 0;
    }
}

/// <summary>Paid steps of a ship's rank.</summary>
public sealed partial class IncreaseHeroRarityCondition : BaseCondition
{
    public const int AnyHeroId = -1;

    [Member(11), Key("heroId")] public int HeroId { get; set; } = AnyHeroId;

    /// <summary>The rank that the step has to reach. Below 0 every step counts.</summary>
    [Member(12), Key("rarity")] public int Rarity { get; set; }

    /// <summary>Counts only steps beyond what any ship of the player had before.</summary>
    [Member(13), Key("reachNewMax")] public bool ReachNewMax { get; set; }

    public override string DefaultIcon => @"questicones\quest_shiprarity_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not UpgradeShipRankEvent step)
            return 0;
        if (ReachNewMax)
            return Once(step.IsMaxUpdated);

        // A step without a ship only tells of a new maximum.
        return Once(
            step.HeroId != HeroCollection.INVALID_ID && (HeroId == AnyHeroId || HeroId == step.HeroId) &&
            (Rarity < 0 || (Rarity == step.Rank && !step.AlreadyHasRank)));
    }
}

/// <summary>Ships that reach a rank.</summary>
public sealed class ReachHeroRank : BaseCondition
{
    public const int AnyHeroId = -1;

    [Member(11), Key("heroId")] public int HeroId { get; set; } = AnyHeroId;
    [Member(14), Key("rank")] public int Rank { get; set; } = -1;

    /// <summary>Counts only ranks beyond what any ship of the player had before.</summary>
    [Member(15), Key("reachNewMax")] public bool ReachNewMax { get; set; }

    public override string DefaultIcon => @"questicones\quest_rarity_icon";

    // The placeholder event of a start has no ship and rank -1, the very rank that a condition without one asks for.
    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not HeroRankReachedEvent reached)
            return 0;
        if (ReachNewMax)
            return Once(reached.IsMaxUpdated);
        return Once(reached.HeroInstance is { } hero && (HeroId == AnyHeroId || HeroId == hero.Id) && Rank == reached.Rank);
    }
}

/// <summary>Modules that reach a level.</summary>
public sealed partial class ReachModuleLevel : BaseCondition
{
    public const int AnyHeroId = -1;

    [Member(11), Key("heroId")] public int HeroId { get; set; } = AnyHeroId;
    [Member(12), Key("any_module")] public bool AnyModule { get; set; }
    [Member(13), Key("module_type")] public ModuleType ModuleType { get; set; } = ModuleType.Active;

    /// <summary>Below 1 every level counts.</summary>
    [Member(14), Key("level")] public int Level { get; set; } = -1;

    /// <summary>Counts only levels beyond what any module of the player had before.</summary>
    [Member(15), Key("reachNewMax")] public bool ReachNewMax { get; set; }

    public override string DefaultIcon => @"questicones\quest_cell_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not ModuleLevelReachedEvent reached)
            return 0;
        if (ReachNewMax)
            return Once(reached.IsMaxUpdated);
        return Once(
            reached.HeroInstance is { } hero && (HeroId == AnyHeroId || HeroId == hero.Id) &&
            (AnyModule || ModuleType == reached.ModuleType) && (Level < 1 || Level == reached.Level));
    }
}

/// <summary>Modules that reach a rank, one by one or all of a ship.</summary>
public sealed partial class ReachModuleRank : BaseCondition
{
    public const int AnyHeroId = -1;

    /// <summary>The ship level from which the passive module is there to be upgraded.</summary>
    private const int PASSIVE_LEVEL = 8;

    [Member(11), Key("heroId")] public int HeroId { get; set; } = AnyHeroId;
    [Member(12), Key("any_module")] public bool AnyModule { get; set; }
    [Member(13), Key("module_type")] public ModuleType ModuleType { get; set; } = ModuleType.Active;
    [Member(14), Key("rank")] public int Rank { get; set; } = -1;
    [Member(15), Key("any_rank")] public bool AnyRank { get; set; } = true;

    /// <summary>Counts only ranks beyond what any module of the player had before.</summary>
    [Member(16), Key("reachNewMax")] public bool ReachNewMax { get; set; }

    [Member(17), Key("allModules")] public bool UpgradeAllModules { get; set; }

    public override string DefaultIcon => @"questicones\quest_rarity_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not ModuleRankReachedEvent reached)
            return 0;
        if (ReachNewMax)
            return Once(reached.IsMaxUpdated);
        if (reached.HeroInstance is not { } hero || (HeroId != AnyHeroId && HeroId != hero.Id))
            return 0;
        return Once(UpgradeAllModules
            ? HaveAllModulesRank(hero)
            : (AnyModule || ModuleType == reached.ModuleType) && Rank == reached.Rank);
    }

    private bool HaveAllModulesRank(HeroInstance hero)
    {
        ModuleBase?[] modules = [hero.AutoModule, hero.ActiveModule, hero.ProtectionModule];
        return Array.TrueForAll(modules, module => module?.Rank == Rank) &&
            (hero.Level < PASSIVE_LEVEL || hero.PassiveModule?.Rank == Rank);
    }
}

/// <summary>Fitted equipment.</summary>
public sealed partial class EquipItemCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_cell_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is EquipedItemEvent);
}

/// <summary>Ships that reach five stars.</summary>
public sealed partial class ReachAnyHeroFiveStarRankCondition : BaseCondition
{
    private const int FIVE_STARS = 5;

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is FiveStarRankReachedEvent);

    public override int CheckConditionRetrospectively() => PlayerData.Current.HeroCollection.Heroes.Count(hero => hero.Rank >= FIVE_STARS);
}

/// <summary>The stars of one ship.</summary>
public sealed partial class ReachSpecificHeroFiveStarRankCondition : BaseCondition
{
    [Member(1), Key("hero_id")] public int HeroId { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    private HeroInstance? Hero => PlayerData.Current.HeroCollection.TryGet(HeroId);

    public override long CheckCondition(GameEventBase? e) => Hero is not { } hero ? 0 : e switch
    {
        HeroCollectedEvent collected when collected.HeroId == HeroId => hero.Rank,
        HeroRankIncreaseEvent increase when increase.HeroId == HeroId => 1,

        // The factory doesn't say which ship it was, so any ship counts.
        UpgradedShipInFactoryEvent upgrade when upgrade.PrevStarsCount < upgrade.CurrentStarsCount => 1,
        _ => 0,
    };

    public override int CheckConditionRetrospectively() => (int)(Hero?.RankExWithUpgradeLevel ?? 0);
}
