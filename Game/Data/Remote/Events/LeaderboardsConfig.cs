/*
 * Splits players by level into six configurable groups. By default they join without gap or
 * overlap from 0 to 110: level 29 falls into the first, 30 into the second, and the last holds
 * level 110 only. Nothing here checks this for served values, so neighbouring bounds must be
 * changed together.
 */
namespace Game.Data;

/// <summary>The six ranges of player levels that split the leaderboards of events.</summary>
public sealed class LeaderboardsConfig
{
    [Member(0), Key("first_level_group")] public LevelGroup FirstLevelGroup { get; set; } = new(0, 29);
    [Member(1), Key("second_level_group")] public LevelGroup SecondLevelGroup { get; set; } = new(30, 59);
    [Member(2), Key("third_level_group")] public LevelGroup ThirdLevelGroup { get; set; } = new(60, 89);
    [Member(3), Key("fourth_level_group")] public LevelGroup FourthLevelGroup { get; set; } = new(90, 99);
    [Member(4), Key("fifth_level_group")] public LevelGroup FifthLevelGroup { get; set; } = new(100, 109);
    [Member(5), Key("sixth_level_group")] public LevelGroup SixthLevelGroup { get; set; } = new(110, 110);
}

/// <summary>A range of player levels, both ends included.</summary>
public sealed class LevelGroup(int from, int to)
{
    /// <summary>
    /// A group made without bounds covers the full default span.
    /// </summary>
    public LevelGroup() : this(0, 110)
    {
    }

    [Member(0), Key("from")] public int From { get; set; } = from;
    [Member(1), Key("to")] public int To { get; set; } = to;

    /// <summary>
    /// A range whose From exceeds its To matches no level.
    /// </summary>
    public bool LevelInRange(int level) => From <= level && level <= To;
}
