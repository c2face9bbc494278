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

    public void SetIndexByPlayerLevel()
    {
        int level = PlayerData.Current.Level;
        if (GeneralData.Current.LeaderboardsConfig is not { } config)
        {
            Index = GetDefaultIndexByPlayerLevel(level);
            return;
        }

        LevelGroup[] groups =
            [config.FirstLevelGroup, config.SecondLevelGroup, config.ThirdLevelGroup, config.FourthLevelGroup, config.FifthLevelGroup];
        Index = groups.TakeWhile(group => !group.LevelInRange(level)).Count();
    }
}
