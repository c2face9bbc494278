/*
 * Tests quests whose goals form a ladder: chains in an event's quest set, chains in a campaign,
 * and achievements. A test puts its configuration in place, publishes it, spends to raise the
 * counts, and then claims. Join does the first two steps for a set that depends on an event, and
 * Progress finds the state of the set's first chain afresh at each use, also after a restart.
 */
namespace Tests;

public sealed class QuestSetTests : QuestTest
{
    private const int SET = 12;

    private static QuestsChainState Progress => States.QuestSets.Single(set => set.SetId == SET).QuestsChainStates[0];

    [Test]
    public void OneCountMakesSeveralGoalsClaimableInTurn()
    {
        Join(Chain(1, 5, 10, 20));
        Spend(12);
        // A count of 12 reaches 5 and 10 but not 20, so the third claim must change nothing.
        // Claiming takes nothing off the count, and each goal pays 10 silver.
        for (int i = 0; i < 3; i++)
            Progress.Claim();

        Assert.That((Progress.ClaimedGoals.Count, Progress.Count, Inventory.GetCount(TestItems.SILVER)), Is.EqualTo((2, 12L, 20)));
        Assert.That(Progress.GetCurrentGoal()!.Count, Is.EqualTo(20));
    }

    [Test]
    public void AGoalAboveThePlayersLevelHidesTheLadder()
    {
        QuestChain chain = Chain(1, 5, 10);
        chain.Goals[1].MinLevel = 20;
        Join(chain);
        Spend(12);
        // The count of 12 has already reached the second goal, so only its MinLevel of 20 stands
        // in the way. Raising the level is enough; nothing needs to be spent or updated.
        Progress.Claim();
        Assert.That((Progress.CanClaim(), States.IsQuestsChainActive(SET, 1)), Is.EqualTo((false, false)));

        Me.Level = 20;
        Assert.That((Progress.CanClaim(), States.IsQuestsChainActive(SET, 1)), Is.EqualTo((true, true)));
    }

    [Test]
    public void ANewResetOfACampaignStartsItsChainsAgainOnce()
    {
        var campaign = new CampaignProgressQuest { CampaignId = SET, Quests = [Chain(1, 5), Chain(2, 5)] };
        Config.CampaignProgressQuestsSets = [campaign];
        Publish();
        Spend(7);

        // The configuration of a set is read once in a run of the game.
        Restart(meanwhile: () =>
        {
            campaign.ResetUnixTime = START_TIME - 1;
            Config.CampaignProgressQuestsSets = [campaign];
        });
        Assert.That(Progress.Count, Is.Zero);
        Spend(3);
        // The same reset time comes a second time, so the 3 counted since the first must survive.
        Restart(meanwhile: () => Config.CampaignProgressQuestsSets = [campaign]);
        Assert.That(Progress.Count, Is.EqualTo(3));
    }

    [Test]
    public void AnAchievementIsClaimedGoalByGoal()
    {
        AchievementGoal[] goals = [new() { Id = 1, Count = 5 }, new() { Id = 2, Count = 10, Reward = [new(TestItems.SILVER, 10)] }];
        GeneralData.Current.Achievements.List = [new AchievementData { Id = 3, Condition = new Spending(), Goals = [.. goals] }];
        Publish();
        Spend(10);
        AchievementState achievement = States.Achievements.Single();
        for (int i = 0; i < 3; i++)
            achievement.Claim();

        // The first goal has no reward but still needs its own claim; the 10 silver come from the
        // second, and the third call finds nothing left.
        Assert.That((achievement.ClaimedGoals.Count, Inventory.GetCount(TestItems.SILVER)), Is.EqualTo((2, 10)));
        Assert.That(States.IsAchievementActiveOrWaiting(3), Is.False);
    }

    private static void Join(QuestChain chain)
    {
        Config.QuestsSets = [new QuestsSet { Id = SET, Quests = [chain] }];
        GameplayEvent e = SampleEvents.Run(EventActivity.QuestSet);
        // With two dollar signs only double braces insert a value, and the space between the last
        // two braces keeps them from being read as such a pair.
        e.JsonData = $$"""
            {"activities":["QuestSet"],"questSetSettings":{"quest_set_id":"{{SET}}","actionType":"CurrencyGain"} }
            """;
        e.SetupParameters();
        Publish();
    }
}
