/*
 * Follows a battle pass through its season: experience, claims, the premium track, the end and the
 * mail for what was left open. Configure sets up two adjoining seasons, and Reach brings the pass
 * to a level. Looking up CurrentSeason is itself a step, since it starts a season or closes one
 * that has ended, so the tests do it on purpose and in different orders. Time moves only through
 * PassTime and Restart, and timers are handled when ForceNotifications is called.
 */
using static Tests.TestItems;

namespace Tests;

public sealed class BattlepassTests : PlayerTest
{
    private const int FIRST = 1, SECOND = 2, DAY = 86400, LEVEL = 100;

    /// <summary>
    /// Read through Me each time, so that after a Restart the present record is used.
    /// </summary>
    private static BattlepassState Pass => Me.Battlepass;
    private static BattlepassSeason? Season => GeneralData.Current.Battlepass.CurrentSeason;
    private static IEnumerable<string> Mailed => Me.Mail.OfType<BattlePassRewardMessage>().Select(mail => string.Join(' ', mail.Reward!));

    /// <summary>
    /// The first season has been running for a day and ends at the moment the second begins, so
    /// there is no gap between them.
    /// </summary>
    [SetUp]
    public void Configure() => GeneralData.Current.Battlepass.Seasons = [Make(FIRST, -1, 30), Make(SECOND, 30, 60)];

    [Test]
    public void AskingForTheSeasonLeavesTheRecordAsItIs()
    {
        // The first look may change the record, as it starts the season. Only the later one has to
        // leave it alone.
        _ = Season;
        byte[] record = Rududa.Serialize(Me);
        PassTime(100);
        _ = Season;
        Assert.That(Rududa.Serialize(Me), Is.EqualTo(record));
    }

    [Test]
    public void ExperienceFillsLevelAfterLevel()
    {
        Assert.That(Season!.Id, Is.EqualTo(FIRST));
        // 250 experience make two levels and leave 50. Another 200 lead to level 4, one behind the
        // three ordinary levels, and the lists of claims grow with it.
        Pass.AddExperience(LEVEL * 5 / 2);
        Assert.That((Pass.Level, Pass.Experience, Pass.ClaimedLevels!.Count), Is.EqualTo((2, LEVEL / 2, 3)));
        Pass.AddExperience(LEVEL * 2);
        Assert.That((Pass.Level, Pass.ClaimedLevels.Count, Pass.ClaimedPremiumLevels!.Count), Is.EqualTo((4, 4, 4)),
            "the lists grow behind the last level");
        Assert.That(Events.OfType<BattlePassLevelUpEvent>().Count(), Is.EqualTo(4));
    }

    // Three levels, of which the second has no free reward, and then two paragon levels in turn.
    [TestCase(1, false, ExpectedResult = "1 / ")]
    [TestCase(3, true, ExpectedResult = "1 3 / 1 2 3")]
    [TestCase(7, true, ExpectedResult = "1 3 4 5 6 7 / 1 2 3 4 5 6 7")]
    public string WhatWaitsToBeClaimed(int level, bool hasPremium)
    {
        Reach(level, hasPremium);
        // One pack is returned for each number in the two lists. Without the premium the second
        // list stays empty.
        List<SecureItemPack> rewards = Pass.GetUnclaimedRewards(Season, out List<int> free, out List<int> paid);
        Assert.That(rewards, Has.Count.EqualTo(free.Count + paid.Count));
        // Claimed one at a time, after which the same question must find nothing.
        free.ForEach(Pass.ClaimReward);
        paid.ForEach(Pass.ClaimPremiumReward);
        Assert.That(Pass.GetUnclaimedRewards(Season, out _, out _), Is.Empty);
        return $"{string.Join(' ', free)} / {string.Join(' ', paid)}";
    }

    [Test]
    public void ClaimsBeyondTheReachedLevels()
    {
        Reach(2, hasPremium: true);
        // The premium claim above level 2 changes nothing. The free claim stretches both lists to
        // nine entries but marks only the ninth.
        Pass.ClaimPremiumReward(9);
        Assert.That((Pass.IsPremiumClaimed(9), Pass.ClaimedLevels!.Count), Is.EqualTo((false, 3)));
        Pass.ClaimReward(9);
        Assert.That((Pass.IsClaimed(9), Pass.IsClaimed(8), Pass.ClaimedPremiumLevels!.Count), Is.EqualTo((true, false, 9)));
    }

    [Test]
    public void ARangeOfLevelsIsClaimedAtOnce()
    {
        Reach(3, hasPremium: false);
        // Claims up to and including level 2, which brings one ore, as level 2 has no free reward.
        // The lower level claimed next must not move ClaimedLevel back.
        Pass.ClaimRewards(Season!.Levels[1]);
        Pass.ClaimRewards(Season!.Levels[0]);
        Assert.That((Inventory.GetCount(ORE), Inventory.GetCount(PLATE)), Is.EqualTo((1, 0)));
        // Unlocking pays the premium rewards of the levels already claimed: 1 + 2 = 3 plates.
        Pass.UnlockPremium();
        Assert.That((Pass.ClaimedLevel, Inventory.GetCount(PLATE)), Is.EqualTo((2, 3)));
    }

    [TestCase(true, TestName = "the season's timer is handled first")]
    [TestCase(false, TestName = "the next season is looked up first")]
    public void OpenRewardsComeByMailOnce(bool isTimerFirst)
    {
        // Level 5 includes both paragon levels. With the first free reward taken, the mail owes 1
        // + 2 + 3 plates, 3 ore from level 3, and 2 * (1 + 2) engines.
        Reach(5, hasPremium: true);
        Pass.ClaimReward(1);
        PassTime(30 * DAY + 1);
        // Either step may be the one that notices the end. Both orders must lead to the same
        // single mail, also after a restart.
        Action[] steps = [TimerManager.ForceNotifications, () => _ = Season];
        foreach (Action step in isTimerFirst ? steps : steps.Reverse())
            step();
        Restart(meanwhile: Configure);
        Assert.That((Season!.Id, Pass.Level, Pass.HasPremium), Is.EqualTo((SECOND, 0, false)));
        Assert.That(Mailed, Is.EqualTo((string[])[$"{PLATE} x 6 {ORE} x 3 {ENGINE} x 6"]));
    }

    [Test]
    public void ThePagesHearOfTheSeasonsEndAlthoughTheNextWasLookedUpFirst()
    {
        int told = 0;
        // Starts the season and with it the timer whose end is counted below.
        _ = Season;
        TimerManager.Handlers.AppendCompletedHandlerToBack(Source.BattlePassSeason, _ => told++);
        PassTime(30 * DAY + 1);
        _ = Season;
        TimerManager.ForceNotifications();
        _ = Season;
        // The handler is told once, although the lookup had moved on already. The timer then runs
        // for the second season, of which one second has passed.
        Assert.That((told, TimersInfo.SecondsLeftOnTimer(Source.BattlePassSeason.ToString())), Is.EqualTo((1, 30 * DAY - 1)));
    }

    [Test]
    public void RewardsOfASeasonThatEndedWhileTheGameWasClosed()
    {
        Reach(1, hasPremium: false);
        // The first restart falls into the second season, the next one behind both. The reward
        // must not be mailed again.
        Restart(31 * DAY, Configure);
        Restart(100 * DAY, Configure);
        Assert.That(Mailed, Is.EqualTo((string[])[$"{ORE} x 1"]));
        Assert.That(Season, Is.Null);
        Assert.That((Pass.StateIsActive, Pass.QuestSetId), Is.EqualTo((false, -1)));
    }

    [TestCase(2.9, ExpectedResult = 0)]
    [TestCase(3, ExpectedResult = 30)]
    public int WhoComesLateGetsExperienceOnce(double days)
    {
        // The season began a day before the start time, hence the day taken off. At 2.9 days the
        // first look settles that the player is in time, so five more days bring nothing.
        PassTime((int)(days * DAY) - DAY);
        Pass.TryShowNotification();
        PassTime(5 * DAY);
        Pass.TryShowNotification();
        return Me.Mail.OfType<BattlePassCompensationMessage>().Sum(mail => mail.Reward!.Single().Count);
    }

    [Test]
    public void WhoeverHasSeenTheSeasonsNewsIsNoLatecomer()
    {
        PopupLogic.MarkNewsAsSeen(Me);
        PassTime(5 * DAY);
        Pass.TryShowNotification();
        Assert.That(Me.Mail.OfType<BattlePassCompensationMessage>(), Is.Empty);
    }

    private static void Reach(int level, bool hasPremium)
    {
        // The lookup has to come first, because it starts the season that the experience is meant
        // for.
        Assert.That(Season, Is.Not.Null);
        Pass.AddExperience(LEVEL * level);
        Pass.HasPremium = hasPremium;
    }

    private static BattlepassSeason Make(int id, int startDay, int endDay) => new()
    {
        Id = id, LevelExp = LEVEL, StartUnixTime = START_TIME + startDay * DAY, EndUnixTime = START_TIME + endDay * DAY,
        Levels = [MakeLevel(1, ORE, PLATE), MakeLevel(2, 0, PLATE), MakeLevel(3, ORE, PLATE)],
        ParagonLevels = [MakeLevel(1, ENGINE, ENGINE, 2), MakeLevel(1, ENGINE, ENGINE, 2)],
    };

    /// <summary>
    /// An item of 0 gives an empty pack, and a premium count of 0 means the same count as the free
    /// reward.
    /// </summary>
    private static BattlepassLevel MakeLevel(int count, int freeItem, int premiumItem, int premiumCount = 0) => new()
    {
        FreeReward = freeItem == 0 ? new SecureItemPack() : new SecureItemPack(freeItem, count),
        PremiumReward = new SecureItemPack(premiumItem, premiumCount == 0 ? count : premiumCount),
    };
}
