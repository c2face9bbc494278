namespace Game.UI;

/// <summary>Which boards can be read now, and under which number the server keeps them.</summary>
public static class LeaderboardRules
{
    private static PlayerClanDescription? Clan => ClanDescriptionObserverTask.Clan;

    private static bool HasArena => ArenaStateObserverTask.ArenaInfo is not null && ArenaStateObserverTask.LeagueConfig is not null;
    private static bool HasTitan => TitanStateObserverTask.TitanInfo is { LeagueId: not -1 };
    private static bool HasPass => GeneralData.Current.Battlepass.CurrentSeason is { TimeLeft.TotalSeconds: > 0 };

    public static bool IsEnabled(LeaderboardType board) => board switch
    {
        LeaderboardType.CurrentArena => HasArena,
        LeaderboardType.Titan => HasTitan,
        LeaderboardType.BattlePass => HasPass,
        LeaderboardType.ClanCurrentBoss or LeaderboardType.ClanCurrentBossPrevious => Clan is not null,
        LeaderboardType.EventCrusadeCurrentClans or LeaderboardType.EventCrusadeClans => Clan is not null && GetEvent(board) is not null,
        LeaderboardType.AncientEyeEventCurrency =>
            GameplayEvents.IsLeaderboardActiveOrPast(EventType.Custom, EventActivity.Halloween, out _),
        LeaderboardType.GenericRoulette1Spins => GameplayEvents.HasEventsWithActivity(EventActivity.GenericRoulette1),
        LeaderboardType.GenericRoulette2Spins => GameplayEvents.HasEventsWithActivity(EventActivity.GenericRoulette2),
        LeaderboardType.GenericRoulette3Spins => GameplayEvents.HasEventsWithActivity(EventActivity.GenericRoulette3),
        LeaderboardType.GenericRoulette4Spins => GameplayEvents.HasEventsWithActivity(EventActivity.GenericRoulette4),
        LeaderboardType.GenericValentineDay => true,
        _ => !IsOfEvent(board) || GetEvent(board) is not null,
    };

    /// <summary>
    /// The board itself, or the one that takes its place while it can't be read. An event's own button opens its board regardless.
    /// </summary>
    public static LeaderboardType GetReadable(LeaderboardType board) => board switch
    {
        LeaderboardType.CurrentArena when !HasArena => LeaderboardType.GlobalArena,
        LeaderboardType.Titan when !HasTitan => LeaderboardType.Power,
        LeaderboardType.BattlePass when !HasPass => LeaderboardType.Power,
        LeaderboardType.EventContainer or LeaderboardType.EventCrusadeGlobal or LeaderboardType.EventCrusadeCurrentClans
            or LeaderboardType.EventCrusadeClans when GetEvent(board) is null => LeaderboardType.Power,
        _ => board,
    };

    /// <summary>Which of the boards of one type: that of an event, a season or a clan. 0 where there is only one.</summary>
    public static uint GetIdentifier(LeaderboardType board) => board switch
    {
        LeaderboardType.ClanCurrentBoss or LeaderboardType.ClanCurrentBossPrevious => (uint)(Clan?.ClanId ?? 0),
        LeaderboardType.EventCrusadeCurrentClans or LeaderboardType.EventCrusadeClans => GetEvent(board) is { } crusade
            ? LeaderboardScore.IdentifierFromEventIdClanId(crusade.ServerId, Clan?.ClanId ?? 0)
            : 0,
        LeaderboardType.BattlePass => (uint)PlayerData.Current.Battlepass.CurrentSeasonId,
        _ => (uint)(GetEvent(board)?.ServerId ?? 0),
    };

    /// <summary>The live event whose scores the board holds, while the event runs or is the latest of its kind.</summary>
    private static GameplayEvent? GetEvent(LeaderboardType type) =>
        EventBoard.All.FirstOrDefault(board => board.Board == GetGlobal(type)) is { } board
        && GameplayEvents.IsLeaderboardActiveOrPast(board.Type, board.Activity, out GameplayEvent? live)
            ? live
            : null;

    private static bool IsOfEvent(LeaderboardType type) => EventBoard.All.Any(board => board.Board == type);

    private static LeaderboardType GetGlobal(LeaderboardType type) =>
        type == LeaderboardType.EventCrusadeCurrentClans ? LeaderboardType.EventCrusadeGlobal : type;
}
