namespace Game.Data;

/// <summary>Which leaderboard belongs to which live event. Players find an event's board only by this pair of type and activity.</summary>
/// <param name="IsSecondTable">Whether its places are paid by the event's second reward table.</param>
public sealed record EventBoard(
    LeaderboardType Board, EventType Type, EventActivity Activity, bool IsPaidAtEnd = false, bool IsSecondTable = false)
{
    public static IReadOnlyList<EventBoard> All { get; } =
    [
        new(LeaderboardType.EventContainer, EventType.ContainerItemDrop, EventActivity.Container3, IsPaidAtEnd: true),
        new(LeaderboardType.EventCrusadeGlobal, EventType.Crusade, EventActivity.Crusade, IsPaidAtEnd: true),
        new(LeaderboardType.EventCrusadeClans, EventType.Crusade, EventActivity.Crusade, IsPaidAtEnd: true, IsSecondTable: true),
        new(LeaderboardType.Flappy, EventType.FlappyCrusade, EventActivity.FlappyCrusade, IsPaidAtEnd: true),
        new(LeaderboardType.Cyberpunk, EventType.ItemsDrop, EventActivity.Cyberpunk, IsPaidAtEnd: true),
        new(LeaderboardType.SpringEventCurrency032022, EventType.Custom, EventActivity.SpringEvent032022, IsPaidAtEnd: true),
        new(LeaderboardType.Xmas2021BossDamage, EventType.Custom, EventActivity.Xmas2021, IsPaidAtEnd: true),
        new(LeaderboardType.Xmas2021GoldenBell, EventType.Custom, EventActivity.Xmas2021),
        new(LeaderboardType.ImmortalBossDamage, EventType.Custom, EventActivity.GenericImmortalBoss, true, IsSecondTable: true),
        new(LeaderboardType.ImmortalBossCurrency, EventType.Custom, EventActivity.GenericImmortalBoss),
        new(LeaderboardType.AncientEyeEventCurrency, EventType.Custom, EventActivity.SpaceAdventure),
        new(LeaderboardType.RouletteWheelCurrency, EventType.Custom, EventActivity.SpaceAdventure),
        new(LeaderboardType.AdventurePoints, EventType.Custom, EventActivity.SpaceAdventure),
        new(LeaderboardType.GenericRoulette1Spins, EventType.Custom, EventActivity.GenericRoulette1),
        new(LeaderboardType.GenericRoulette2Spins, EventType.Custom, EventActivity.GenericRoulette2),
        new(LeaderboardType.GenericRoulette3Spins, EventType.Custom, EventActivity.GenericRoulette3),
        new(LeaderboardType.GenericRoulette4Spins, EventType.Custom, EventActivity.GenericRoulette4),
        new(LeaderboardType.GenericValentineDay, EventType.Custom, EventActivity.GenericValentineDay),
    ];

    /// <summary>Whether its places are held by clans, and paid to their members.</summary>
    public bool IsClan => Board == LeaderboardType.EventCrusadeClans;

    public bool Fits(GameplayEvent live) => live.Type == Type && live.HasActivityType(Activity);
}

/// <summary>A board whose places are due: a daily one at each midnight of its event, and then it is emptied; others at the end.</summary>
public sealed record BoardPayment(int Time, int EventId, LeaderboardType Board, int RewardTableId, bool IsDaily, bool IsClan);

/// <summary>How the simulated players gather their scores on a board.</summary>
/// <param name="TopScores">What the best of them has at the end, for each range of player levels; the last one holds for the rest.</param>
/// <param name="ScoreStep">Every score is a whole multiple of it.</param>
public sealed record BoardCourse(int Start, int End, IReadOnlyList<int> TopScores, int ScoreStep = 1);
