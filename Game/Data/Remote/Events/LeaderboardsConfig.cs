namespace Game.Data;

/// <summary>The six ranges of player levels that split the leaderboards of events.</summary>
public sealed class LeaderboardsConfig
{
    [Member(0), Key("first_level_group")] public LevelGroup FirstLevelGroup { get; set; } = new() { From = 0, To = 29 };
    [Member(1), Key("second_level_group")] public LevelGroup SecondLevelGroup { get; set; } = new() { From = 30, To = 59 };
    [Member(2), Key("third_level_group")] public LevelGroup ThirdLevelGroup { get; set; } = new() { From = 60, To = 89 };
    [Member(3), Key("fourth_level_group")] public LevelGroup FourthLevelGroup { get; set; } = new() { From = 90, To = 99 };
    [Member(4), Key("fifth_level_group")] public LevelGroup FifthLevelGroup { get; set; } = new() { From = 100, To = 109 };
    [Member(5), Key("sixth_level_group")] public LevelGroup SixthLevelGroup { get; set; } = new() { From = 110, To = 110 };
}

/// <summary>A range of player levels, both ends included.</summary>
public sealed class LevelGroup
{
    [Member(0), Key("from")] public int From { get; set; }
    [Member(1), Key("to")] public int To { get; set; } = 110;

    public bool LevelInRange(int level) => From <= level && level <= To;
}
