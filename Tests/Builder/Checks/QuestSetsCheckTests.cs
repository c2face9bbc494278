/*
 * Gives QuestSetsCheck one quest set, one campaign entry with the id 5001 and one calendar event
 * that names its set, then compares what the build's report holds.
 */
using Builder;

namespace Tests;

public sealed class QuestSetsCheckTests : PlayerTest
{
    private const int EVENT = 7;

    private static readonly Calendar s_calendar = new() { Events = [new CalendarEvent { Event = EVENT }] };

    /// <summary>
    /// The set id 5001 collides with the campaign's id. The bare name "5000" equals the number of
    /// the listed set while "set 5000" does not, so of these two just the bare one is reported.
    /// </summary>
    [TestCase(5000, "set 5000", null)]
    [TestCase(5001, "set 5001", "the id 5001")]
    [TestCase(5000, "5000", "list 5000 in the calendar")]
    public void SetsThatWouldShareProgressAreReported(int id, string name, string? message)
    {
        GeneralData data = GeneralData.Current;
        data.Quests.CampaignProgressQuestsSets = [new CampaignProgressQuest { CampaignId = 5001 }];
        data.Quests.QuestsSets = [new QuestsSet { Id = id }];
        var e = new GameplayEvent
        {
            ServerId = EVENT,
            JsonData = $$"""
                {"activities":["QuestSet"],"questSetSettings":{"quest_set_id":"{{name}}","actionType":"CurrencyGain"} }
                """,
        };
        e.SetupParameters();
        data.GameplayEventsData.Events = [e];

        var build = new ContentBuild([]);
        QuestSetsCheck.Run(build, s_calendar);
        Assert.That(build.Report.lines, message == null ? Is.Empty : Has.Exactly(1).Contains(message));
    }
}
