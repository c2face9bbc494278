namespace Game.Foundation;

/// <summary>A ship joins the collection.</summary>
public sealed class HeroCollectedEvent(int heroId) : GameEventBase
{
    public int HeroId { get; } = heroId;
}

/// <summary>A ship's rank is paid for and raised.</summary>
public sealed class HeroRankIncreaseEvent(int heroId) : GameEventBase
{
    public int HeroId { get; } = heroId;
}

/// <summary>A ship reaches a rank. Sent once at start-up without a ship and with rank -1.</summary>
public sealed class HeroRankReachedEvent(HeroInstance? heroInstance, int rank, bool isMaxUpdated) : GameEventBase
{
    public HeroInstance? HeroInstance { get; } = heroInstance;
    public int Rank { get; } = rank;
    public bool IsMaxUpdated { get; } = isMaxUpdated;
}

/// <summary>A ship's new rank is accepted. Sent once at start-up with id and rank -1.</summary>
public sealed class UpgradeShipRankEvent(int heroId, int rank, bool isMaxUpdated, bool alreadyHasRank) : GameEventBase
{
    public int HeroId { get; } = heroId;
    public int Rank { get; } = rank;
    public bool IsMaxUpdated { get; } = isMaxUpdated;
    public bool AlreadyHasRank { get; } = alreadyHasRank;
}

/// <summary>A ship reaches five stars.</summary>
public sealed class FiveStarRankReachedEvent : GameEventBase;

/// <summary>A module reaches a level. Sent once at start-up without a ship and with level -1.</summary>
public sealed class ModuleLevelReachedEvent(HeroInstance? heroInstance, ModuleType moduleType, int level, bool isMaxUpdated) : GameEventBase
{
    public HeroInstance? HeroInstance { get; } = heroInstance;
    public ModuleType ModuleType { get; } = moduleType;
    public int Level { get; } = level;
    public bool IsMaxUpdated { get; } = isMaxUpdated;
}

/// <summary>A module reaches a rank. Sent once at start-up without a ship and with rank -1.</summary>
public sealed class ModuleRankReachedEvent(HeroInstance? heroInstance, ModuleType moduleType, int rank, bool isMaxUpdated) : GameEventBase
{
    public HeroInstance? HeroInstance { get; } = heroInstance;
    public ModuleType ModuleType { get; } = moduleType;
    public int Rank { get; } = rank;
    public bool IsMaxUpdated { get; } = isMaxUpdated;
}

/// <summary>Equipment is fitted to a module.</summary>
public sealed class EquipedItemEvent : GameEventBase;

/// <summary>An upgrade in the factory ends.</summary>
public sealed class UpgradedShipInFactoryEvent(int prevStarsCount, int currentStarsCount) : GameEventBase
{
    public int PrevStarsCount { get; } = prevStarsCount;
    public int CurrentStarsCount { get; } = currentStarsCount;
}

/// <summary>A parameter of the destroyer is upgraded.</summary>
public sealed class UpgradeDestroyerAbilityEvent : GameEventBase;

/// <summary>A crew member gains a level.</summary>
public sealed class CrewMemberUpgradedEvent(CrewMember crewMember) : GameEventBase
{
    public CrewMember CrewMember { get; } = crewMember;
}

/// <summary>The player asks for blueprints.</summary>
public sealed class RequestedBlueprintEvent : GameEventBase;
