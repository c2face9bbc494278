/*
 * Prepares the page for samples, each by setting CurrentContext and, where needed, the player's
 * progress or an event.
 */
namespace Game.UI;

public sealed partial class CampaignBriefingWindow
{
    /// <summary>
    /// Needs a next mission to exist; a finished campaign has none to brief.
    /// </summary>
    [Sample] private static void Next(CampaignBriefingWindow w) => w.CurrentContext = Context.CreateMission(Campaign.NextMission!);

    [Sample]
    private static void Mastered(CampaignBriefingWindow w)
    {
        SampleModes.Master(SampleModes.Mission, MissionDifficulty.Normal);
        w.CurrentContext = Context.CreateMission(SampleModes.Mission);
    }

    /// <summary>The mission that pays the most kinds of things: the first victory over a boss.</summary>
    [Sample]
    private static void Richest(CampaignBriefingWindow w) => w.CurrentContext = Context.CreateMission(MissionStorage.Instance.Items.MaxBy(
        mission => MissionRewards.GetShown(MissionRewards.GetDrops(mission, MissionDifficulty.Normal)).Count)!);

    /// <summary>
    /// Takes the last main mission of the last episode, won at the normal difficulty, while a
    /// promotion runs.
    /// </summary>
    [Sample]
    private static void Promoted(CampaignBriefingWindow w)
    {
        SampleEvents.Run(""", "battle_silver_boost":"50" """, EventActivity.Promotion).Type = EventType.Promotion;
        MissionData last = MissionData.Get(EpisodeStorage.Instance.OrderedItems[^1]!.MainMissions[^1])!;
        SampleModes.Master(last, MissionDifficulty.Normal);
        w.CurrentContext = Context.CreateMission(last);
    }

    [Sample]
    private static void Hard(CampaignBriefingWindow w)
    {
        // Comes first because it creates the context whose difficulty is changed below.
        Mastered(w);
        SampleModes.Master(SampleModes.Mission, MissionDifficulty.Hard);
        w.CurrentContext!.MissionDifficulty = MissionDifficulty.Hard;
    }

    /// <summary>
    /// Needs at least one side mission in the storage, as First throws without a match.
    /// </summary>
    [Sample]
    private static void Side(CampaignBriefingWindow w) =>
        w.CurrentContext = Context.CreateMission(MissionStorage.Instance.Items.First(mission => mission.IsSide));
}
