/*
 * Turns a player's level into a group index from 0 to 5. SetIndexByPlayerLevel stores the current
 * player's index, taken from the configured ranges, or from fixed bounds when there is no
 * configuration.
 */
namespace Game.Core;

/// <summary>Which of the six level groups of an event's leaderboard a player competes in.</summary>
public sealed class EventLeaderboardGroup(int index)
{
    private const int LAST_GROUP = 5;

    public EventLeaderboardGroup() : this(0)
    {
    }

    [Member(0), Key("event_leadearboard_group_index")] public int Index { get; set; } = index;

    public static int GetDefaultIndexByPlayerLevel(int level) => level switch
    {
        < 30 => 0,
        < 60 => 1,
        < 90 => 2,
        < 100 => 3,
        < 110 => 4,
        _ => LAST_GROUP,
    };

    public static int GetIndex(LeaderboardsConfig? config, int level)
    {
        if (config == null)
            return GetDefaultIndexByPlayerLevel(level);

        LevelGroup[] groups =
            [config.FirstLevelGroup, config.SecondLevelGroup, config.ThirdLevelGroup, config.FourthLevelGroup, config.FifthLevelGroup];
        // Counts the ranges before the first that holds the level: a match in the third gives 2,
        // and no match gives 5, which equals LAST_GROUP.
        return groups.TakeWhile(group => !group.LevelInRange(level)).Count();
    }

    public void SetIndexByPlayerLevel() => Index = GetIndex(GeneralData.Current.LeaderboardsConfig, PlayerData.Current.Level);
}
