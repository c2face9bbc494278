// Shell: lives, buffs, rewards and opponents.
namespace Game.Data;

/// <summary>The rules of the arena.</summary>
public sealed class ArenaConfig : IVersioned
{
    static ArenaConfig() => App.reset += () => Current = new ArenaConfig();

    public static ArenaConfig Current { get; set; } = new();

    [Member(1), Key("leagues")] public List<ArenaLeagueConfig> Leagues { get; set; } = [];
    [Member(1000), Key("revision")] public int Revision { get; set; }
    [Member(1001), Key("ts")] public long Ts { get; set; }

    public bool IsValid => true;
}

/// <summary>A league of the arena.</summary>
public sealed class ArenaLeagueConfig
{
    [Member(0)] public int Id { get; set; }
    [Member(18), Key("name")] public LocalizedString Name { get; set; } = new();
}
