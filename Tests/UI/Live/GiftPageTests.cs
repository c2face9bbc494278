/*
 * Takes gifts from the daily calendar and from the chests and chains of a quest set, and checks
 * that they are paid once and on the right day. Begin gives each test a player in the lobby with
 * no pop-ups waiting. The calendar tests write ClaimCount and LastClaimTime directly to choose the
 * day and whether its gift is taken. The quest tests prepare a player with SampleJourney and
 * update the quests before they look up the season's set.
 */
namespace Tests;

/// <summary>Gifts that a player takes from their pages.</summary>
public sealed class GiftPageTests : UITest
{
    private static DailyRewardGridState Calendar => DailyRewardGridState.Instance;

    [SetUp]
    public void Begin()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Modals.RemoveAllTasks();
        WindowStack.Create();
    }

    [Test]
    public void ADayPaysOnceAndARefusedAdvertisementDoesNotSetTheCalendarBack()
    {
        Calendar.ClaimCount = 3;
        Calendar.LastClaimTime = default;
        // The first call pays and moves the count from 3 to 4. The second finds the day's gift
        // taken, returns false and leaves the count at 4.
        Assert.That((DailyRewardsWindow.Collect(ads: false), Calendar.ClaimCount), Is.EqualTo((true, 4)));
        Assert.That((DailyRewardsWindow.Collect(ads: false), Calendar.ClaimCount), Is.EqualTo((false, 4)));
    }

    [TestCase(3, TestName = "An advertisement for yesterday's gift leaves today's where it is")]
    [TestCase(-1, TestName = "An advertisement for the last gift of a calendar leaves the first of the next")]
    public void AdvertisementOnTheNextDay(int claimed)
    {
        // A negative value means the last gift of the grid. Collecting it wraps the count to 0,
        // which is also claimed + 1 for -1, so one formula serves both cases: 3 gives 4, and -1
        // gives 0.
        Calendar.ClaimCount = claimed < 0 ? Calendar.GetCurrentGrid()!.Rewards.Count - 1 : claimed;
        Calendar.LastClaimTime = default;
        DailyRewardsWindow.Collect(ads: false);
        TestAds.Offer(GameAds.Type.DailyReward);
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 24 * 3600);

        int shown = PlayerData.Current.AdsWatchedCounter;
        // The advertisement is for the gift collected before the clock moved on a day. It must be
        // counted as watched, yet leave the count alone and the new day's gift open to claim.
        UI.GetWindow<DailyRewardsWindow>().ClaimAds();
        Assert.That((PlayerData.Current.AdsWatchedCounter - shown, Calendar.ClaimCount, Calendar.CanClaim()),
            Is.EqualTo((1, claimed + 1, true)));
    }

    [Test]
    public void TheNextGiftComesWhileThePlayerLooksOn()
    {
        Calendar.ClaimCount = 3;
        Calendar.LastClaimTime = TimeManager.CurrentDateTime;
        WindowStack.Create().Push<DailyRewardsWindow>();
        Settle();
        var accept = (UIButton2)Dev.Find($"{nameof(DailyRewardsWindow)}.m_acceptButton")!;
        Assert.That(accept.isEnabled, Is.False);

        // Only the clock moves and the page is not opened again, so the button must become enabled
        // through the page's own updates.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 24 * 3600);
        Frames();
        Assert.That(accept.isEnabled, Is.True);
    }

    [Test]
    public void ALateDayOfTheCalendarIsInViewWhenItsGiftWasTaken()
    {
        // Thirty claimed gifts make the thirtieth the one just taken, which is the item at index
        // 29 below.
        Calendar.ClaimCount = 30;
        Calendar.LastClaimTime = TimeManager.CurrentDateTime;
        InGameActivitiesWindow.Open(resetCategory: true);
        Settle();
        InGameActivitiesWindow page = UI.GetWindow<InGameActivitiesWindow>();
        ScrollView list = page.All<InGameActivityItem>()[29].InParents<ScrollView>()!;
        Bounds today = Widget.BoundsOf(page.All<InGameActivityItem>()[29].transform, list.transform, inactive: false);
        Rect frame = list.panel.localRect;
        // One unit of slack at each edge keeps rounding from failing an item that is fully in
        // view.
        Assert.That((today.min.y > frame.yMin - 1, today.max.y < frame.yMax + 1), Is.EqualTo((true, true)), $"{today} in {frame}");
    }

    [Test]
    public void AChestOfTrialsPaysOnceThoughItWasOpenedTwice()
    {
        SampleJourney.Prepare(level: 20, hasElitePass: false);
        QuestStates.Instance!.UpdateQuests();
        int setId = GeneralData.Current.Battlepass.CurrentSeason!.QuestsSetId;
        SecureItemPack reward = QuestStates.Instance.GetQuestSetData(setId)!.RewardsByQuestsCount[0].items[0];
        int before = PlayerData.Current.Inventory.GetCount(reward.Id);
        WindowStack.Create().Push<QuestsSetWindow>(window => window.QuestSetId = setId);
        Settle();

        var chest = (UIButton2)Dev.Find($"{nameof(QuestsSetWindow)}.m_chests[0].m_button")!;
        // The chest is pressed twice before anything settles, and the take button is pressed twice
        // as well. Still, the inventory may grow by reward.Count only once.
        chest.OnAction!();
        chest.OnAction();
        Settle();
        Play($"click {nameof(QuestSetChestWindow)}.m_takeButton");
        Play($"click {nameof(QuestSetChestWindow)}.m_takeButton");
        Assert.That(PlayerData.Current.Inventory.GetCount(reward.Id), Is.EqualTo(before + reward.Count));
    }

    [Test]
    public void AChainPaysAlsoWhenItsRowCameInByScrolling()
    {
        SampleJourney.Prepare(level: 20, hasElitePass: false);
        QuestStates quests = QuestStates.Instance!;
        quests.UpdateQuests();
        int setId = GeneralData.Current.Battlepass.CurrentSeason!.QuestsSetId;
        QuestsSetState set = quests.QuestSets.Find(set => set.SetId == setId)!;
        // All chains are filled to their current goal, so whichever row comes last can be claimed.
        set.QuestsChainStates.ForEach(chain => chain.Count = chain.GetCurrentGoal()!.Count);
        WindowStack.Create().Push<QuestsSetWindow>(window => window.QuestSetId = setId);
        Settle();

        var list = (QuestList)Dev.Find($"{nameof(QuestsSetWindow)}.m_questList")!;
        list.scrollView.SetDragAmount(0, 1);
        Settle();
        // Taken only after the scrolling has settled, so that this is a row that the list shows at
        // its end. Its chain is kept before the claim, for the check afterwards.
        QuestSlot last = list.activeNodes.Last!.Value;
        QuestsChainState chain = last.QuestChain!;
        last.ClaimButton.OnAction!();
        Assert.That(chain.ClaimedGoals, Has.Count.EqualTo(1));
    }
}
