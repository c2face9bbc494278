/*
 * Checks how the rules page builds its entries, and whether the figures named in the rules agree
 * with the content that pays them. The page's static methods are called with made-up rewards and
 * events, while hint titles and payouts are read from the game's own data.
 */
namespace Tests;

public sealed class RulesPageTests : UITest
{
    [Test]
    public void EachBracketBeginsWhereTheOneBeforeItEnds()
    {
        List<RulesEntry> entries = [];
        RulesPage.AddRewards(entries, [.. new[] { 1, 2, 7 }.Select(count => new ArenaLeagueReward { count = count })]);
        // A reward holds only how many places it covers, so its bracket starts at 1 plus the
        // counts before it: 1, 2 and 7 give 1, 2 to 3, and 4 to 10.
        Assert.That(
            entries.OfType<RulesReward>().Select(entry => RulesPage.GetRankText(entry.MinRank, entry.RankCount)),
            Is.EqualTo(new[] { "Place 1", "Places 2 to 3", "Places 4 to 10" }));
    }

    [Test]
    public void AModeWithoutALeagueShowsItsHintAlone()
    {
        var page = RulesPage.Of(RulesWindow.Mode.Arena_Rules, HintStorage.Const.MineRules!.Id, null);
        Assert.That(page.Entries, Has.Count.EqualTo(3).And.All.TypeOf<RulesText>());
    }

    /// <summary>No button leads to the one that is missing.</summary>
    [Test]
    public void EveryRulesButtonOpensAPageWithATitle()
    {
        // A hint that is null counts as untitled, like one with an empty name.
        IEnumerable<System.Reflection.PropertyInfo> untitled = typeof(HintStorage.Constants).GetProperties()
            .Where(hint => hint.GetValue(HintStorage.Const) is not HintData { Name: not "" });
        Assert.That(untitled.Select(hint => hint.Name), Is.EqualTo(new[] { "HalloweenRules" }));
    }

    [Test]
    public void AnEventsRulesNameItsDays()
    {
        // The start time fills the placeholder, and the per cent sign beside it has to come
        // through as it stands.
        var e = new GameplayEvent { Rules = new LocalizedString("From {event_start_date}, 50 % more"), StartUnixTime = 1_709_769_600 };
        var page = RulesPage.Of(RulesWindow.Mode.GameplayEvent, -1, e);
        Assert.That(page.Entries, Is.EqualTo(new[] { new RulesText("From 2024/3/7, 50 % more") }));
    }

    [TestCase(RulesWindow.Mode.Rules, ExpectedResult = 7)]
    [TestCase(RulesWindow.Mode.ChatRules, ExpectedResult = -1, TestName = "the chat's rules don't count as those read before them")]
    [TestCase(RulesWindow.Mode.GameplayEvent, ExpectedResult = -1, TestName = "nor do an event's")]
    public int OnlySomeModesShowTheHintTheyAreGiven(RulesWindow.Mode mode) => RulesPage.GetHintId(mode, 7);

    /// <summary>The pages name these figures in words: who changes them in Content/remote changes hints.txt too.</summary>
    [Test]
    public void TheArenaAndTheWheelPayWhenTheirRulesSaySo()
    {
        var content = RemoteContent.Load();
        foreach (ArenaLeagueConfig league in content.Arena.Leagues)
        {
            // The steps hold the victories since the step before; the running sum turns 1, 2, 3, 4
            // into the totals 1, 3, 6, 10. It has to start anew for each league.
            int victories = 0;
            Assert.That(league.StreakRewards.Select(step => victories += step.victoryCount), Is.EqualTo(new[] { 1, 3, 6, 10 }));
        }

        foreach (RouletteConfig wheel in content.General.RouletteConfigsStorage.RouletteConfigs)
        {
            RoulettePowerPanelConfig panel = wheel.PowerPanelConfig;
            IEnumerable<(int, int)> steps = panel.StepsWithMultipliers.Select(step => (step.StepNumber, step.StepMultiplier));
            Assert.That(steps, Is.EqualTo(new[] { (10, 2), (25, 3) }));
            Assert.That(panel.DischargeSeconds, Is.EqualTo(3600));
        }
    }
}
