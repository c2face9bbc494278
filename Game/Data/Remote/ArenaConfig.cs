// Shell: seasons, rewards, opponents, and the cache that fetches it from the server and sets Current.
namespace Game.Data;

/// <summary>The rules of the arena.</summary>
public sealed class ArenaConfig
{
    public static ArenaConfig Current { get; set; } = new();

    [Member(1), Key("leagues")] public List<ArenaLeagueConfig> Leagues { get; set; } = [];
}

/// <summary>A league of the arena.</summary>
public sealed class ArenaLeagueConfig
{
    [Member(0)] public int Id { get; set; }
    [Member(18), Key("name")] public LocalizedString Name { get; set; } = new();
}
