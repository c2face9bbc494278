namespace Game.UI;

public sealed partial class CampaignBriefingWindow
{
    [Sample] private static void Next(CampaignBriefingWindow w) => w.CurrentContext = Context.CreateMission(Campaign.NextMission!);

    [Sample]
    private static void Mastered(CampaignBriefingWindow w)
    {
        SampleModes.Master(SampleModes.Mission, MissionDifficulty.Normal);
        w.CurrentContext = Context.CreateMission(SampleModes.Mission);
    }

    [Sample]
    private static void Hard(CampaignBriefingWindow w)
    {
        Mastered(w);
        SampleModes.Master(SampleModes.Mission, MissionDifficulty.Hard);
        w.CurrentContext!.MissionDifficulty = MissionDifficulty.Hard;
    }

    [Sample]
    private static void Side(CampaignBriefingWindow w) =>
        w.CurrentContext = Context.CreateMission(MissionStorage.Instance.Items.First(mission => mission.IsSide));
}
