/*
 * Checks the states of the seasonal events: their counters, daily quest sets, pirates and the code
 * that is revealed piece by piece. Most tests give currency or collect loot, move the clock with
 * PassTime and then read the counters again. Where a timer does the reset,
 * TimerManager.ForceNotifications has to follow PassTime so that it fires; the winter state is
 * checked by another Initialize instead.
 */
using static Tests.Records;
using static Tests.TestItems;

namespace Tests;

public sealed class SeasonalStateTests : PlayerTest
{
    private const int DAY = 86400;

    private static CyberpunkEventState Hunt => Me.CyberpunkEvent;

    /// <summary>
    /// A known set is followed by the next one, and the last by the first. If the current set isn't
    /// in the list, the day chooses, wrapped to the length of 3: day 4 gives index 1, which is 9,
    /// and day -1 gives index 2, which is 12. A current set of -1 on day 0 gives 7.
    /// </summary>
    [TestCase(-1, 0, ExpectedResult = 7)]
    [TestCase(7, 0, ExpectedResult = 9)]
    [TestCase(12, 0, ExpectedResult = 7)]
    [TestCase(5, 4, ExpectedResult = 9, TestName = "a set that the list has lost")]
    [TestCase(5, -1, ExpectedResult = 12)]
    public int TheQuestSetOfTheDay(int current, int day) => DailyQuestSet.GetNext([7, 9, 12], current, day);

    [Test]
    public void TheSummerBeginsWithItsEventAndMovesOnAtMidnight()
    {
        var state = new SummerEventState();
        state.Initialize();
        // No summer event runs yet, so this first call must leave the state untouched.
        Assert.That((state.FirstTimeEnter, state.CurrentQuestSetIndex), Is.EqualTo((true, -1)));

        GameplayEvent e = SampleEvents.Run(EventActivity.SummerEvent062022);
        e.DurationMin = 9999;
        e.DailyQuestSetsList.AddRange([7, 9, 12]);
        // Set 9 is tomorrow's set and has a claimed reward from before. It must be emptied when
        // its day comes, or the player couldn't earn it again.
        Me.Quests.QuestSets.Add(new QuestsSetState { SetId = 9, ClaimedRewards = [true], QuestsChainStates = [new QuestsChainState()] });
        state.Initialize();
        Give(IdOf(CurrencyType.PirateRevengeSparks), 5);
        Give(IdOf(CurrencyType.QuestPoints), 3);
        Assert.That((state.FirstTimeEnter, state.CurrentQuestSetIndex, state.CurrencyCollected, state.QuestPointsCollected),
            Is.EqualTo((false, 7, 5, 3)));

        // Twelve hours lead from noon to midnight. The set moves from 7 to 9 and the quest points
        // fall to 0, in the state and in the inventory, while the 5 collected sparks stay.
        PassTime(12 * 3600);
        TimerManager.ForceNotifications();
        Assert.That((state.CurrentQuestSetIndex, state.CurrencyCollected, state.QuestPointsCollected), Is.EqualTo((9, 5, 0)));
        Assert.That((Inventory.GetCount(IdOf(CurrencyType.QuestPoints)),
            Me.Quests.QuestSets.Find(set => set.SetId == 9)!.ClaimedRewards.Count), Is.EqualTo((0, 0)));
    }

    [Test]
    public void TheWinterCountsOnceHoweverOftenItStarts()
    {
        XmasEventState winter = Me.Xmas2022EventState;
        winter.SlotsAlreadyGet = 5;
        winter.Initialize();
        Give(IdOf(CurrencyType.XmasEventCurrency), 4);
        Give(IdOf(CurrencyType.XmasTrialReward), 2);
        // The state was started again above. A second listener would make these 8 and 4 instead of
        // 4 and 2.
        Assert.That((winter.GoldenBellsAcquired, winter.QuestSetPoints, winter.SlotsAlreadyGet), Is.EqualTo((4, 2, 5)));
        Assert.That(Inventory.GetCount(IdOf(CurrencyType.XmasEventCurrency)), Is.EqualTo(4));

        // One second short of a day, with a midnight already behind it, the slots still stand.
        // They are cleared after 24 full hours, not at the change of date.
        PassTime(DAY - 1);
        winter.Initialize();
        Assert.That(winter.SlotsAlreadyGet, Is.EqualTo(5));
        PassTime(1);
        winter.Initialize();
        Assert.That(winter.SlotsAlreadyGet, Is.Zero);
    }

    [Test]
    public void FourPiratesADayBringAReward()
    {
        GameplayEvent e = SampleEvents.Run(EventActivity.Invasion);
        e.Type = EventType.Invasion;
        e.JsonData = """{"activities":["Invasion"],"config_id":"2"}""";
        e.SetupParameters();
        GeneralData.Current.Invasion.Configs.Add(new InvasionConfig { Id = 2, PirateKillReward = new ItemPack(ORE) });
        int rewarded = 0;
        for (int kill = 0; kill < 6; kill++)
        {
            // Each kill has an empty reward of its own, so the items found in it come from this
            // kill. The first four bring one each; the other two are counted without pay.
            var result = BattleResult.CreateForRaid(new BattleReward());
            Me.InvasionEvent.KillPirate(result);
            rewarded += result.Reward!.Items.Count;
        }

        Assert.That((rewarded, Me.InvasionEvent.PiratesKilledToday), Is.EqualTo((4, 6)));
        PassTime(12 * 3600);
        TimerManager.ForceNotifications();
        Assert.That(Me.InvasionEvent.PiratesKilledToday, Is.Zero);
    }

    [Test]
    public void MuchLootBringsAPirate()
    {
        // The table goes by the number of catches, not by their size: the first has a chance of 0
        // and the second of 100, which leaves nothing to luck.
        Fill(MissionStorage.Const, new { m_halloweenCurrencyToPirateSpawnChanceFunc = Table((1, 0), (2, 100)) });
        HalloweenEventState autumn = Me.HalloweenEvent = new HalloweenEventState();
        autumn.UpdateTimer();
        autumn.CollectLoot(5);
        bool early = autumn.SpawnPirate;
        autumn.CollectLoot(5);
        Assert.That((early, autumn.SpawnPirate, autumn.CurrencyCollected), Is.EqualTo((false, true, 10)));

        autumn.BlockLoot();
        // The block lasts 7200 seconds, and the pirate is gone before that. When it ends, the
        // current catches return to 0 while the total keeps its 2.
        PassTime(7199);
        TimerManager.ForceNotifications();
        Assert.That((autumn.SpawnPirate, autumn.LootBlocked), Is.EqualTo((false, true)));
        PassTime(1);
        TimerManager.ForceNotifications();
        Assert.That((autumn.LootBlocked, autumn.LootCollected, autumn.TotalLootCollected), Is.EqualTo((false, 0, 2)));
    }

    [Test]
    public void SixteenCatchesShowTheWholeCode()
    {
        HashSet<string> shown = [];
        for (int cooldown = 0; cooldown < 4; cooldown++)
        {
            for (int catches = 0; catches < 5; catches++)
            {
                // A new code is offered at each catch, but the first must stay, since pieces of
                // different codes would not join into the one compared below.
                Hunt.PersonalCyberpunkCode = CodeGenerator.GetRandomCode();
                // Four catches of each round show a character and the fifth meets the block, so 4
                // rounds give 16. Its loot still counts: 20 catches of 3 make 60.
                if (!Hunt.CodeLootBlocked)
                    shown.Add(Hunt.TryGetCodeUnderMask(Hunt.IndicesToShow![^1])!);
                Hunt.CollectLoot(3);
            }

            // Lifts the block for the next round but keeps the characters already shown.
            Hunt.Reset();
        }

        Assert.That(shown, Has.Count.EqualTo(16));
        // Sixteen characters and three dashes make 19 places. Each is taken from the first piece
        // that doesn't hide it, and First throws if a place was never shown.
        string whole = string.Concat(Enumerable.Range(0, 19)
            .Select(place => shown.Select(code => code[place]).First(symbol => symbol != '_')));
        Assert.That((whole, Hunt.CurrencyCollected, Hunt.IndicesToShow!.Count), Is.EqualTo((Hunt.PersonalCyberpunkCode, 60, 16)));
        Assert.That(whole, Does.Match("^[A-Z0-9]{4}(-[A-Z0-9]{4}){3}$"));
    }

    [Test]
    public void EachHuntsRankingStartsFromNothing()
    {
        GameplayEvent hunt = SampleEvents.Run(EventActivity.Cyberpunk);
        Hunt.CollectLoot(3);
        Hunt.CollectLoot(4);
        Assert.That(Hunt.GetScore(hunt), Is.EqualTo(7));

        // Another server id stands for the next hunt. Its score begins at 0, while the collected
        // currency runs on: 3 + 4 + 5 = 12.
        hunt.ServerId++;
        Assert.That(Hunt.GetScore(hunt), Is.Zero, "before the first catch");
        Hunt.CollectLoot(5);
        Assert.That((Hunt.GetScore(hunt), Hunt.CurrencyCollected), Is.EqualTo((5, 12)));
    }

    [TestCase(0, ExpectedResult = 1)]
    [TestCase(16, ExpectedResult = 0, TestName = "a code that is known whole")]
    public int ACatchTellsItsCharacter(int alreadyShown)
    {
        Hunt.TotalCodePartsCollected = alreadyShown;
        // With 16 characters known there is nothing left to tell, so no window is queued.
        Hunt.ShowNextPart();
        return ModalWindowManager.Instance.Tasks.Count();
    }
}
