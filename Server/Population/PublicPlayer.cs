namespace Server;

/// <summary>
/// What others may know of a player. It is made of his record when he commits it, and is all of him that ever reaches anybody else: so what
/// others are to ask for belongs in here, and comes in no greater than an honest player has it.
/// </summary>
public sealed class PublicPlayer
{
    /// <summary>As it is shown: with a number behind it where somebody else bears the name already.</summary>
    [Member(1)] public string Name { get; set; } = "";

    [Member(2)] public int Level { get; set; }

    /// <summary>Counted within the level.</summary>
    [Member(3)] public int Experience { get; set; }

    [Member(4)] public int VipLevel { get; set; }

    /// <summary>-1 for none, as for the looks.</summary>
    [Member(5)] public int TitleId { get; set; }

    [Member(6)] public int AvatarId { get; set; }
    [Member(7)] public int FrameId { get; set; }

    /// <summary>The avatars, frames and titles that he has.</summary>
    [Member(8)] public List<int> Looks { get; set; } = [];

    /// <summary>In seconds east of Greenwich.</summary>
    [Member(9)] public int TimeZone { get; set; }

    /// <summary>Whom he doesn't want to hear of.</summary>
    [Member(10)] public List<int> Blacklist { get; set; } = [];

    /// <summary>The subscriptions that allow him more valentines.</summary>
    [Member(11)] public int ValentineSubscriptions { get; set; }

    /// <summary>What his profile boasts of.</summary>
    [Member(12)] public PlayerProfileStorage Counters { get; set; } = new();

    /// <summary>The best result of his destroyer; -1 for none.</summary>
    [Member(13)] public int DestroyerWaves { get; set; } = -1;

    /// <summary>The tries at the clan's boss that he had left, and the day (UTC, counted from 1970) for which they were given.</summary>
    [Member(14)] public int ClanBossTriesLeft { get; set; }

    /// <inheritdoc cref="ClanBossTriesLeft"/>
    [Member(15)] public int ClanBossDay { get; set; }

    /// <summary>What his strongest four ships are worth, crew included; 0 for a player whose fleet can't be read.</summary>
    [Member(16)] public float Power { get; set; }

    /// <summary>Of all his ships.</summary>
    [Member(17)] public float FleetPower { get; set; }

    /// <inheritdoc cref="FleetPower"/>
    [Member(18)] public int ShipCount { get; set; }

    /// <inheritdoc cref="FleetPower"/>
    [Member(19)] public int Stars { get; set; }
}

/// <summary>The ships that others can meet, and in which fleets. Where he has set none, his strongest ones stand in it.</summary>
public sealed class PublicFleet
{
    /// <summary>Each once, however many fleets it flies in.</summary>
    [Member(1)] public List<HeroInstance> Ships { get; set; } = [];

    [Member(2)] public Crew Crew { get; set; } = new();
    [Member(3)] public HeroDeck Strongest { get; set; } = new();
    [Member(4)] public HeroDeck Arena { get; set; } = new();
    [Member(5)] public List<HeroDeck> GrandArena { get; set; } = [];
    [Member(6)] public HeroDeck ClanWar { get; set; } = new();

    /// <summary>Against whoever challenges him from his profile.</summary>
    [Member(7)] public HeroDeck Profile { get; set; } = new();
}
