/*
 * Measures quest progress with a configuration much larger than the built-in one. FillUp adds
 * quests, achievements, quest sets and events to the shared GeneralData before the player starts;
 * Run then takes the player's quest states and times a refresh, one event and a pass through the
 * schedule.
 */
namespace Bench;

/// <summary>The built-in configuration, filled up to the size that the game is planned for.</summary>
public sealed class QuestBench : IBenchmark
{
    /// <summary>
    /// CHAINS is used three times: for the chains in a set, the goals in a chain and the goals of
    /// an achievement.
    /// </summary>
    private const int QUESTS = 100, LIST = 40, ACHIEVEMENTS = 60, SETS = 12, CHAINS = 10, EVENTS = 30;

    public string Name => "Quests: counting and refreshing";

    public void Run(Report report)
    {
        GameContent.Load();
        InitKzLog.UserLogsEnabled = false;
        // Comes before PlayerStart.Begin, so that the player starts with the enlarged
        // configuration in place.
        FillUp(GeneralData.Current);
        PlayerStart.Begin();
        QuestStates quests = QuestStates.Instance!;
        report.Measure("all progress is refreshed, as after each gain of experience", quests.UpdateQuests, "2 ms");
        report.Measure("one game event is counted by everything",
            () => QuestStates.OnEvent(new ItemRemovedEvent(itemId: 1, count: 1)), "0.5 ms");
        GameplayEvents schedule = PlayerData.Current.GameplayEvents;
        report.Measure("the schedule of live events is looked through", () => schedule.UpdateEventsState(out _), "0.1 ms, 0 B");
    }

    /// <summary>
    /// Adds to the lists that are already there. Each added list numbers its entries from 500,000,
    /// so ids are distinct only within one list.
    /// </summary>
    private static void FillUp(GeneralData data)
    {
        data.Revision++;
        // The highest possible target keeps these quests from being completed during the
        // measurement.
        data.Quests.DailyList.AddRange(Ids(QUESTS)
            .Select(id => new DailyQuest { Id = id, Condition = Spend(), TargetCount = int.MaxValue }));
        data.Quests.ExtendedQuests.Add(new ExtendedQuestData
        {
            Type = ExtendedQuestData.QuestType.DailyQuests,
            QuestList = [.. Ids(LIST).Select(id => new Quest { Id = id, Condition = Spend(), TargetCount = int.MaxValue })],
        });
        data.Achievements.List.AddRange(Ids(ACHIEVEMENTS).Select(id => new AchievementData
        {
            Id = id,
            Condition = Spend(),
            Goals = [.. Ids(CHAINS).Select(goal => new AchievementGoal { Id = goal, Count = int.MaxValue })],
        }));
        // 12 sets of 10 chains with 10 goals each make 1,200 goals.
        data.Quests.QuestsSets.AddRange(Ids(SETS).Select(id => new QuestsSet { Id = id, Quests = [.. Ids(CHAINS).Select(Chain)] }));
        foreach (int set in Ids(SETS).Take(EVENTS))
        {
            GameplayEvent e = SampleEvents.Run(EventActivity.QuestSet);
            // With two dollar signs a single brace is plain text and a double one encloses a
            // value. The space between the last two braces keeps them from being read as such a
            // pair.
            e.JsonData = $$"""
                {"activities":["QuestSet"],"questSetSettings":{"quest_set_id":"{{set}}","actionType":"CurrencyGain"} }
                """;
            // Called once the new text is in place, so that the event is set up with the quest set
            // named there.
            e.SetupParameters();
        }
    }

    // Far from the ids of the built-in configuration.
    private static IEnumerable<int> Ids(int count) => Enumerable.Range(500_000, count);

    private static QuestChain Chain(int id) => new()
    {
        Id = id,
        Condition = Spend(),
        Goals = [.. Ids(CHAINS).Select(goal => new QuestGoal { Id = goal, Count = int.MaxValue })],
    };

    /// <summary>
    /// Creates a new condition for each entry, so that no two share one.
    /// </summary>
    private static SpendCurrencyCondition Spend() => new();
}
