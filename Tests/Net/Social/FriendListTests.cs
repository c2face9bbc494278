/*
 * Checks the rules for gifts among friends, the wearing of titles, and how a player's last
 * activity is shown. The gift reset and the titles work on shared state, the observer's friend
 * list and the player's inventory, while the other tests compute a result from their arguments
 * alone.
 */
namespace Tests;

public sealed class FriendListTests : PlayerTest
{
    private const int A_DAY = 86400;

    /// <summary>
    /// The ids 1 to sent have had a gift. With two sent, friend 1 is refused as a repeat; with
    /// five, friend 9 is refused though he has had none.
    /// </summary>
    [TestCase(0, 9, ExpectedResult = true)]
    [TestCase(2, 1, ExpectedResult = false, TestName = "one gift for each friend")]
    [TestCase(5, 9, ExpectedResult = false, TestName = "none beyond the limit, for nobody")]
    public bool AGiftMayBeSent(int sent, int to) => new ClientFriendList { GiftsSent = [.. Enumerable.Range(1, sent)] }.CanSendGift(to);

    /// <summary>
    /// The limit rises from 5 to 15 only if both hold: the day and at least one subscription.
    /// </summary>
    [TestCase(false, 2, ExpectedResult = 5)]
    [TestCase(true, 0, ExpectedResult = 5)]
    [TestCase(true, 2, ExpectedResult = 15)]
    public int TheLimitOfADay(bool isValentinesDay, int subscriptions) =>
        FriendListBase.GetMaxGiftsCount(new InviteRewardsData(), isValentinesDay, subscriptions);

    /// <summary>
    /// The reset moment itself belongs to the new day: one second earlier the gift still counts.
    /// </summary>
    [TestCase(-1, ExpectedResult = 1)]
    [TestCase(0, ExpectedResult = 0)]
    public int GiftsCountAnewFromTheMomentThatTheServerNamed(int secondsLater)
    {
        // Integer division drops the time of day, so 100000 gives 86400 + 86400 = 172800, the next
        // midnight.
        int midnight = TimeManager.CurrentTime / A_DAY * A_DAY + A_DAY;
        ClientFriendList friends = FriendListObserverTask.Data = new ClientFriendList
            { GiftResetTs = midnight, GiftsSent = [7], Requests = [8] };
        PassTime(midnight - TimeManager.CurrentTime + secondsLater);

        FriendListObserverTask.UpdateGiftTs();

        Assert.That(friends.GiftResetTs, Is.EqualTo(secondsLater < 0 ? midnight : midnight + A_DAY));
        Assert.That(friends.Requests, Is.EqualTo(new[] { 8 }));
        return friends.GiftsSent.Count;
    }

    [Test]
    public void OnlyAnOwnedTitleIsWornAndALostOneComesOff()
    {
        PlayerTitleManager.EquipTitle(TestItems.TITLE);
        Assert.That(PlayerTitleManager.IsTitleEquipped(), Is.False);

        Give(TestItems.TITLE);
        PlayerTitleManager.EquipTitle(TestItems.TITLE);
        Assert.That(PlayerTitleManager.IsTitleEquipped(TestItems.TITLE));

        // Nothing takes the title off explicitly; losing the item must be enough.
        Inventory.RemoveAll(TestItems.TITLE);
        Assert.That((PlayerTitleManager.GetEquippedTitleId(), Me.EquippedTitleId), Is.EqualTo((-1, -1)));
    }

    /// <summary>
    /// A time in the future still counts as online. The limit lies between 179 and 181 seconds.
    /// </summary>
    [TestCase(-60, ExpectedResult = "online")]
    [TestCase(179, ExpectedResult = "online [Timer_Hours]")]
    [TestCase(181, ExpectedResult = "[Timer_Hours]")]
    [TestCase(A_DAY + 10, ExpectedResult = "[Timer_Days]")]
    public string HowLongAgoAPlayerWasSeen(int seconds)
    {
        var player = new PlayerInfo { LastActiveTime = DateTime.UtcNow.AddSeconds(-seconds).Ticks };
        return $"{(PlayerHelper.IsOnline(player) ? "online" : "")} {PlayerHelper.GetLastOnlineLabel(player)}".Trim();
    }
}
