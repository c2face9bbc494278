/*
 * Checks how activity points gather in a daily or weekly state until the period ends in the
 * player's own time, and that a reward is paid once its threshold is reached. One test drives a
 * bare state by moving the clock, the other claims through the player's daily state and looks into
 * the inventory.
 */
namespace Tests;

public sealed class QuestsActivityTests : QuestTest
{
    // The test world's clock starts on a Monday at noon.
    [TestCase(QuestActivityTypes.Daily, 0, 11, ExpectedResult = 15)]
    [TestCase(QuestActivityTypes.Daily, 0, 12, ExpectedResult = 5, TestName = "a day ends at midnight")]
    [TestCase(QuestActivityTypes.Weekly, 0, 6 * 24 + 11, ExpectedResult = 15, TestName = "a week goes on through Sunday")]
    [TestCase(QuestActivityTypes.Weekly, 0, 6 * 24 + 12, ExpectedResult = 5, TestName = "a week ends with Sunday")]
    [TestCase(QuestActivityTypes.Weekly, -13, 12, ExpectedResult = 5, TestName = "on the player's own Sunday")]
    public int PointsGatherUntilTheirTimeEnds(QuestActivityTypes type, int timeZone, int hoursLater)
    {
        // With -13 the Monday noon is Sunday 23:00 for the player, so twelve hours later his week
        // is over and the 10 points are gone.
        Me.TimeZone = timeZone * 3600;
        var activity = new QuestsActivityState(type);
        activity.AddActivityPoints(10);
        PassTime(hoursLater * 3600);
        activity.AddActivityPoints(5);
        return activity.ActivityPoints;
    }

    [Test]
    public void ARewardIsPaidOnceInItsDay()
    {
        QuestsActivityState activity = Me.QuestsDailyActivityState;
        var reward = new DailyQuestActivityRewardData(10, TestItems.SILVER, 3);
        activity.AddActivityPoints(9);
        // Nine points are one short of the 10 that the reward asks for, so the claim answers null.
        Assert.That(activity.ClaimReward(reward, 0), Is.Null);

        activity.AddActivityPoints(1);
        activity.ClaimReward(reward, 0);
        Assert.That((activity.ClaimReward(reward, 0), Inventory.GetCount(TestItems.SILVER)), Is.EqualTo(((List<SecureItemPack>?)null, 3)));
    }
}
