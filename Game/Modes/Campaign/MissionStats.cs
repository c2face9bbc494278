namespace Game.Modes;

/// <summary>What the player has achieved in one mission.</summary>
public sealed class MissionStats
{
    public const int s_maxStars = 3;
    public const int s_minStars = 1;
    public const int InfinityAttemptsValue = int.MaxValue;

    [Member(1), Key("Stats")] private MissionStatsData[]? m_stats;

    [Member(2), Key("show_dg")] public bool ShowDialogOnBriefing { get; set; } = true;

    /// <summary>One entry for each difficulty, however many the record was saved with.</summary>
    public MissionStatsData[] Stats
    {
        get
        {
            Array.Resize(ref m_stats, MissionData.s_missionDifficultyNum);
            for (int i = 0; i < m_stats.Length; i++)
                m_stats[i] ??= new MissionStatsData();
            return m_stats;
        }
    }

    /// <summary>The victories that a day allows.</summary>
    public static int MaxRetries(MissionDifficulty difficulty) => difficulty switch
    {
        MissionDifficulty.Hard => GeneralData.Current.CampaignConfig.DailyRetries_Hard,
        MissionDifficulty.Veteran => GeneralData.Current.CampaignConfig.DailyRetries_Veteran,
        _ => InfinityAttemptsValue,
    };

    public MissionStatsData GetStats(MissionDifficulty difficulty) => Stats[(int)difficulty];

    public void RestoreRetries()
    {
        foreach (MissionDifficulty difficulty in MissionData.Difficulties)
            GetStats(difficulty).OnCompletionCooldown(difficulty);
    }

    /// <summary>The same for one difficulty.</summary>
    public sealed class MissionStatsData
    {
        [Member(1), Key("CompleteTimes")] public int CompleteTimes { get; set; }

        /// <summary>The best result: fewer stars are ignored.</summary>
        [Member(2), Key("Stars")] public int Stars { get; set => field = Math.Max(field, value); }

        /// <summary>The victories left today. A negative number is ignored.</summary>
        [Member(3), Key("Retries")] public int Retries { get; set => field = value < 0 ? field : value; }

        [Member(4), Key("LostTimes")] public int LostTimes { get; set; }

        /// <summary>The server time of the first victory.</summary>
        [Member(5), Key("TimeWhenComplete"), Moment(nameof(TimeManager.CurrentTimeGMT0))] public int TimeWhenComplete { get; set; }

        public void AddRetry(MissionDifficulty difficulty)
        {
            if (Retries < MaxRetries(difficulty))
                Retries++;
        }

        public void OnComplete(int stars)
        {
            if (CompleteTimes == 0)
                TimeWhenComplete = TimeWhenComplete == 0 ? TimeManager.CurrentTimeGMT0 : PlayerData.Current.RegTimestamp;
            CompleteTimes++;
            Retries--;
            Stars = stars;
        }

        public void OnLost() => LostTimes++;

        public void OnCompletionCooldown(MissionDifficulty difficulty) => Retries = MaxRetries(difficulty);
    }
}
