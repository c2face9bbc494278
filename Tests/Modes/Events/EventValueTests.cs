/*
 * Checks how gains and spending turn into an event's daily score, its global score and its quest
 * set progress. BeginEvent runs a sample event, writes its rules as JSON through SetParameters and
 * waits three seconds so that the schedule takes them up before anything is counted. The tests
 * then restart the storages, change the rules or move the time, and read the totals through Daily
 * and Global.
 */
using static Tests.TestItems;

namespace Tests;

public sealed class EventValueTests : PlayerTest
{
    private const int EVENT = 1_000_000;

    /// <summary>
    /// The rule has no braces of its own, since SetParameters puts it into both lists and adds
    /// further fields to the daily one.
    /// </summary>
    private static readonly string s_gold =
        $"\"actionType\":\"CurrencyGain\",\"currencyId\":\"{GOLD}\",\"lbType\":\"Cyberpunk\",\"activity\":\"Cyberpunk\"";

    private GameplayEvent m_event = null!;

    private int Daily => Me.DailyRatingStorage.GetCurrentScore(EVENT, LeaderboardType.Cyberpunk);

    private int Global => Me.EventRatingStorage.GetScoreValue(EVENT, m_event.GlobalRatingList[0]);

    [SetUp]
    public void BeginEvent()
    {
        m_event = SampleEvents.Run(EventActivity.QuestSet);
        // Both ratings count gold gained, while quest set 4 counts gold spent, so one purchase
        // can't raise them all.
        SetParameters(s_gold, s_gold, "\"actionType\":\"CurrencySpend\",\"currencyId\":\"" + GOLD + "\",\"quest_set_id\":\"4\"");
        Seconds(3);
    }

    [Test]
    public void AGainIsCountedOnceAndEntersTheInventory()
    {
        Give(GOLD, 50);
        Inventory.Remove(GOLD, 20);
        // Spending lowers the inventory to 50 - 20 = 30 but not the scores, and it alone moves the
        // quest set, to 20.
        Assert.That((Daily, Global, Inventory.GetCount(GOLD), Me.EventQuestSetProgressStorage.GetValueFor(EVENT)),
            Is.EqualTo((50, 50, 30, 20)));

        for (int restart = 0; restart < 2; restart++)
        {
            // As a resynchronisation does, while the same events run.
            DailyRatingStorage.Instance!.OnRestart();
            EventRatingStorage.Instance!.OnRestart();
            EventQuestSetProgressStorage.Instance!.OnRestart();
            RunCoroutine(GameCore.InitStates(withServer: false));
            Frames(2);
        }

        Give(GOLD, 5);
        // Each restart sets the listeners up again. If old ones stayed, the 5 would be counted
        // more than once and the scores would pass 55.
        Assert.That((Daily, Global, Inventory.GetCount(GOLD)), Is.EqualTo((55, 55, 35)));
    }

    [Test]
    public void ANewConfigurationCountsByItsOwnRules()
    {
        GeneralData.Current = new GeneralData { GameplayEventsData = GeneralData.Current.GameplayEventsData };
        // The daily rule now follows ore and the global one still gold. Different amounts, 3 and
        // 50, show if an old rule goes on counting or the two are mixed up.
        SetParameters(s_gold.Replace($"{GOLD}", $"{ORE}"), s_gold, null);
        Seconds(3);
        Give(GOLD, 50);
        Give(ORE, 3);
        Assert.That((Daily, Global), Is.EqualTo((3, 50)));
    }

    [Test]
    public void AnEventThatIsOverCountsNoMore()
    {
        Give(GOLD, 50);
        // The start moves back by the whole duration and one second, so the end has passed; the
        // schedule needs the next seconds to notice.
        m_event.StartUnixTime -= m_event.DurationMin * 60 + 1;
        Seconds(3);
        Give(GOLD, 50);
        Assert.That((Daily, Global), Is.EqualTo((50, 50)));
    }

    [Test]
    public void EachSpinOfTheEventsWheelCounts()
    {
        GeneralData.Current.RouletteConfigsStorage.RouletteConfigs.Add(
            new RouletteConfig { Id = 3, RewardConfigs = [new() { SlotId = 1, Weight = 1, Items = [new SecureItemPack(ORE)] }] });
        string spins = "\"actionType\":\"RouletteSpin\",\"lbType\":\"GenericRoulette1Spins\",\"activity\":\"GenericRoulette1\"";
        SetParameters(spins, spins, null, "\"roulette_id\":\"3\",");
        // The configuration was changed in place, so the listeners are told by hand.
        GameplayEvents.onConfigurationChanged!();
        RouletteState wheel =
            Me.RouletteStateStorage.GetOrCreateState(EVENT, m_event.GetConfigIdForActivity(EventActivity.GenericRoulette1));
        wheel.AssignConfig(3);
        wheel.MakeMultipleSpin(60);
        // Assigning the same configuration again between the spins must neither clear the score
        // nor count twice: 60 + 40 = 100.
        wheel.AssignConfig(3);
        wheel.MakeMultipleSpin(40);
        Assert.That((Me.DailyRatingStorage.GetCurrentScore(EVENT, LeaderboardType.GenericRoulette1Spins), Global), Is.EqualTo((100, 100)));
    }

    // The event begins on a Monday at noon.
    [TestCase(1, 1, ExpectedResult = 5)]
    [TestCase(3, 2, ExpectedResult = 55)]
    [TestCase(3, 3, ExpectedResult = 5)]
    public int ABoardsTotalLastsUntilTheBoardIsPaid(int period, int daysLater)
    {
        // 9999 minutes are nearly seven days, so the event outlasts the three days of the longest
        // case and only the board's period can end a total.
        m_event.DurationMin = 9999;
        m_event.DailyRatingList[0].daysToTrigger = period;
        // The new list drops totals begun under the period of one day from the set-up.
        Me.DailyRatingStorage.List = new DailyRatingList();
        Give(GOLD, 50);
        PassTime(daysLater * 86400);
        Give(GOLD, 5);
        return Daily;
    }

    [Test]
    public void TheLatestSevenTotalsAreKept()
    {
        Give(GOLD, 50);
        // With the event's own total, ids 1 to 6 make seven. Id 7 is the eighth and pushes out the
        // oldest, whose score then reads as 0.
        for (int id = 1; id < 7; id++)
            Me.DailyRatingStorage.IncrementScore(id, LeaderboardType.Power, id);
        Assert.That(Daily, Is.EqualTo(50));
        Me.DailyRatingStorage.IncrementScore(7, LeaderboardType.Power, 7);
        Assert.That((Daily, Me.DailyRatingStorage.GetCurrentScore(7, LeaderboardType.Power)), Is.EqualTo((0, 7)));
    }

    private static void RunCoroutine(IEnumerator routine)
    {
        TaskBase task = DelegateTask.Run(routine);
        // Frames have to pass for the routine to move on, so the caller waits here until it has
        // finished.
        Until(() => task.HasFinished);
    }

    private void SetParameters(string daily, string global, string? questSet, string more = "")
    {
        // Without a quest set the activity becomes Cyberpunk and the settings are left out. The
        // text in more must end with its own comma, because it stands between two fields.
        string set = questSet == null ? "" : $",\"questSetSettings\":{{{questSet}}}";
        m_event.JsonData = $$"""
            {"activities":["{{(questSet == null ? "Cyberpunk" : "QuestSet")}}"],{{more}}
            "dailyRating_list":[{{{daily}},"lb_id":"1","daysToTrigger":"1"}],"globalRatingsList":[{{{global}}}]{{set}}}
            """;
        m_event.SetupParameters();
    }
}
