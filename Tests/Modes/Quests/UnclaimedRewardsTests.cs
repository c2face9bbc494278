/*
 * Completes a day's tasks without claiming them, restarts the game a day later and expects one
 * letter with the rewards of the tasks and the day's chests. The points of those tasks must still
 * count for the week. Then the letter is taken, and neither a second try nor further restarts may
 * pay again.
 */
using QuestType = Game.Data.ExtendedQuestData.QuestType;

namespace Tests;

/// <summary>What was done and not claimed, from one day to another, with the real content and server.</summary>
public sealed class UnclaimedRewardsTests : GameTest
{
    private const int DAY = 86400;

    [Test]
    public void AForgottenDaysWorkIsPaidOnceWithItsChests()
    {
        List<ExtendedQuestState> tasks = Me.Quests.ExtendedQuests.Find(list => list.Type == QuestType.DailyQuests)!.Quests;
        IEnumerable<SecureItemPack> chests = Me.QuestsDailyActivityState.Rewards.Select(chest => chest.Item);
        // What is owed is summed up before the restart, while the tasks and chests of the old day
        // are still at hand.
        List<SecureItemPack> earned = ItemHelper.Merge(tasks.SelectMany(task => task.Data!.Reward).Concat(chests));
        int points = tasks.Sum(task => task.Data!.ActivityPoints);
        tasks.ForEach(task => task.State = QuestStates.State.Completed);
        Restart(DAY);
        // The expected array has a single entry, so two letters that shared the packs would fail.
        // Sorting by id makes the order of packs irrelevant.
        Assert.That(Letters().Select(letter => letter.Items!.OrderBy(pack => pack.Id).Select(Show)),
            Is.EqualTo(new[] { earned.OrderBy(pack => pack.Id).Select(Show) }));
        Assert.That(Me.QuestsWeeklyActivityState.ActivityPoints, Is.EqualTo(points), "the week goes on");

        GenericMessage letter = Letters().Single();
        int gold = Inventory.GetResource(CurrencyType.Gold);
        Assert.That((MailClaim.Take(letter), MailClaim.Take(letter)), Is.EqualTo((true, false)));
        Assert.That(Inventory.GetResource(CurrencyType.Gold) - gold,
            Is.EqualTo(earned.Where(pack => pack.Id == CurrencyStorage.Const.GoldId).Sum(pack => pack.Count)));
        // The moves add up: back to the first day, forward to the second, then two days further.
        // Turning the clock back must not bring the letter again.
        foreach (int days in new[] { -1, 1, 2 })
        {
            Restart(days * DAY);
            Assert.That(Letters(), Is.Empty, $"the clock has moved by {days} days");
        }
    }

    private static List<GenericMessage> Letters() =>
        [.. Me.Mail.OfType<GenericMessage>().Where(mail => mail.LocPrefix == "UnclaimedRewards")];

    private static string Show(SecureItemPack pack) => $"{pack.Id} x {pack.Count}";
}
