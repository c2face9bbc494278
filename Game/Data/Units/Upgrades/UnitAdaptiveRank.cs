namespace Game.Data;

/// <summary>The rank of enemies that keep pace with the player.</summary>
public static class UnitAdaptiveRank
{
    private static readonly (int UpToLevel, int Rank, int RankUpgrade)[] s_table =
    [
        (14, 1, 0), (22, 2, 0), (33, 3, 0), (44, 4, 0), (60, 5, 0), (75, 5, 6), (84, 5, 11), (90, 5, 16),
        (99, 5, 21), (102, 5, 26), (104, 5, 31), (106, 5, 36), (108, 5, 41), (109, 5, 46), (110, 5, 51),
    ];

    /// <summary>Beyond the table, where no player gets, the answer falls back to the lowest rank.</summary>
    public static (int rank, int rankUpgrade) GetRankForLevel(int playerLevel)
    {
        foreach ((int UpToLevel, int Rank, int RankUpgrade) row in s_table)
        {
            if (row.UpToLevel >= playerLevel)
                return (row.Rank, row.RankUpgrade);
        }

        return (1, 0);
    }
}
