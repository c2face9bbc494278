namespace Builder;

/// <summary>
/// The player's progress in a quest set is kept by the set's id and never removed, so no two sets may share one: not a set
/// and a campaign, and not two occurrences of an event.
/// </summary>
public sealed class QuestSetsCheck : IContentCheck
{
    public void Run(ContentBuild build) => Run(build, RemoteContent.Load().Calendar);

    internal static void Run(ContentBuild build, Calendar calendar)
    {
        QuestsData quests = GeneralData.Current.Quests;
        HashSet<int> taken = [.. EpisodeStorage.Instance.OrderedIds, .. quests.CampaignProgressQuestsSets.Select(set => set.CampaignId)];
        foreach (QuestsSet set in quests.QuestsSets.Where(set => !taken.Add(set.Id)))
            build.Error(set, $"the id {set.Id} of this quest set is that of an episode or of another set");

        List<GameplayEvent> events = GeneralData.Current.GameplayEventsData.AllEventsList;
        foreach (GameplayEvent e in events.Where(e => calendar.Events.Exists(entry => entry.Event == e.ServerId)))
        {
            foreach (int id in e.DailyQuestSetsList.Append(e.QuestSetIndex).Where(id => id != QuestsSet.InvalidId))
                build.Error(e,
                    $"the next event {e.ServerId} would go on with this one's progress; write \"set {id}\" and list {id} in the calendar");
        }
    }
}
