namespace Game.UI;

public sealed partial class CampaignBriefingWindow
{
    [Sample] private static void Next(CampaignBriefingWindow w) => w.CurrentContext = Context.CreateMission(Campaign.NextMission!);

    [Sample]
    private static void Mastered(CampaignBriefingWindow w)
    {
        Master(SampleModes.Mission, MissionDifficulty.Normal);
        w.CurrentContext = Context.CreateMission(SampleModes.Mission);
    }

    [Sample]
    private static void Hard(CampaignBriefingWindow w)
    {
        Mastered(w);
        Master(SampleModes.Mission, MissionDifficulty.Hard);
        w.CurrentContext!.MissionDifficulty = MissionDifficulty.Hard;
    }

    [Sample]
    private static void Side(CampaignBriefingWindow w) =>
        w.CurrentContext = Context.CreateMission(MissionStorage.Instance.Items.First(mission => mission.IsSide));

    /// <summary>With all that lies before it.</summary>
    private static void Master(MissionData mission, MissionDifficulty difficulty)
    {
        Me.Inventory.AddResource(CurrencyType.RaidTicket, 25);
        Win(MissionData.Get(GameParamsStorage.Player.MissionIdForShowDifficultButtons), MissionDifficulty.Normal);
        for (MissionData? won = mission; won is not null; won = MissionStorage.Instance.GetPrev(won))
            Win(won, difficulty);
    }

    private static void Win(MissionData? mission, MissionDifficulty difficulty)
    {
        if (mission is null)
            return;

        MissionStats.MissionStatsData stats = Me.GetMissionStats(mission).GetStats(difficulty);
        stats.CompleteTimes = 1;
        stats.Stars = MissionStats.s_maxStars;
    }
}
