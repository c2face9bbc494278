// Shell: rewards, lives, prices and the looks of leagues.
namespace Game.Data;

/// <summary>The rules of the grand arena.</summary>
public sealed class GrandArenaConfig
{
    [Member(4), Key("lgs")] public List<GrandLeagueData> Leagues { get; set; } = [];

    /// <summary>The league of a place.</summary>
    public GrandLeagueData GetData(int rank) =>
        Leagues.Where(league => rank < league.Rank).MinBy(league => league.Rank)
        ?? Leagues.MaxBy(league => league.Rank) ?? new GrandLeagueData();
}

/// <summary>A league of the grand arena.</summary>
public sealed class GrandLeagueData
{
    [Member(1)] public LocalizedString Name { get; set; } = new();

    /// <summary>The first place below this league.</summary>
    [Member(2)] public int Rank { get; set; }
    [Member(4)] public LeagueType Type { get; set; }
}

/// <summary>How many decks a league of the grand arena fights with.</summary>
public enum LeagueType { SINGLE = 0, DOUBLE = 1, TRIPLE = 2 }
