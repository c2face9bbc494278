/*
 * Opens result pages, mostly from samples, and checks what they do besides showing figures: paying
 * rewards, leading on to the next battle, repairing ships and telling a story. A test first puts
 * the player or the mode into the needed state, then opens the window and drives it with Play,
 * Stroke or TriggerInput. Balances are read just before the step under test and compared as
 * differences, so the moment of reading decides what is counted. Several tests go to the
 * statistics and back, because a return must neither pay nor animate again.
 */
namespace Tests;

/// <summary>What single results do beyond showing.</summary>
public sealed class ModeResultTests : BattleWindowTest
{
    private static int Silver => Me.Inventory.GetResource(CurrencyType.Silver);

    [Test]
    public void ASeriesWhoseNextBattleIsRefusedEndsOnThePageBefore()
    {
        Stage("Windlass", "Snag");
        Open("GrandArenaDebriefingWindow:BetweenBattles");
        // Makes sure that a series is running, or its end below would prove nothing.
        Assert.That(Me.GrandArenaState.IsBattleActive);
        Play("click GrandArenaDebriefingWindow.m_continueButton");
        // The click starts a change of state; the page that remains can be judged when no
        // transition is left.
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();

        Assert.That((UI.GetWindow<LobbyWindow>().IsActive(), GrandArenaDebriefingWindow.BattlePreloadRequested), Is.EqualTo((true, false)));
        Assert.That(Me.GrandArenaState.IsBattleActive, Is.False, "no other series could begin");
    }

    /// <summary>
    /// The returned label is compared with ExpectedResult by NUnit.
    /// </summary>
    [TestCase("BetweenBattles", ExpectedResult = "Battle 2 of 3")]
    [TestCase("Finished", ExpectedResult = "Continue")]
    public string TheWayOnFromASeriesNamesTheBattleThatFollows(string sample)
    {
        Open($"GrandArenaDebriefingWindow:{sample}");
        return TextAt("GrandArenaDebriefingWindow.m_continueButton.m_label");
    }

    [Test]
    public void ClosingTheGameAsksAsLongAsASeriesRuns()
    {
        GrandArenaState series = SampleModes.GrandArenaSeries();
        Enter(GameState.Battle);
        Assert.That(UI.WindowIsActive<BattleHud>(), Is.False, "the ships still fly in");
        App.RequestClose();
        Play("wait DialogWindow");
        Assert.That(UI.GetWindow<DialogWindow>().MessageKey, Is.EqualTo("BattleMenuWindow_CloseFight"));
        Play("click DialogWindow.m_buttonCancel");
        Assert.That(App.exitCode, Is.Null);

        // With the series over, the same request closes the game at once, with exit code 0 and no
        // question.
        series.OnRestart();
        App.RequestClose();
        Assert.That(App.exitCode, Is.Zero);
    }

    [Test]
    public void TheArenasRankAppearsWhenThePollEnds()
    {
        ArenaState arena = SampleModes.Arena();
        arena.LastBattleNumber = ArenaStateObserverTask.ArenaInfo!.BattleNumber;
        Open<ArenaDebriefingWindow>(window => window.BattleResult = new BattleResult(BattleType.Arena, BattleEndType.Victory));
        // Info and league are kept before the poll is announced, so that the test can hand them
        // back as its answer. Until then the rank has to stay hidden.
        ArenaInfoFull info = ArenaStateObserverTask.ArenaInfo!;
        ArenaLeagueConfig? league = ArenaStateObserverTask.LeagueConfig;
        var poll = new ArenaInfoUpdateRequest(requestEnemy: true);
        ArenaStateObserverTask.Announce(poll);
        Frames(2);
        Assert.That(IsShown("ArenaDebriefingWindow.m_rank"), Is.False);

        poll.Answer(info, league);
        Frames(3);
        Assert.That(new[] { "m_rank.m_position", "m_rank.m_positionGain", "m_basicPoints", "m_bonusPointsLabel" }
            .Select(part => TextAt("ArenaDebriefingWindow." + part)), Is.EqualTo(new[] { "42", "7", "+10", "+16" }));
    }

    [Test]
    public void AKeyMultipliesTheRewardsOnceAlsoAcrossTheStatistics()
    {
        const string WINDOW = "InfernoVictoryDebriefingWindow";
        Open(WINDOW);
        // Read after the page has opened, so the plain reward of 356 is not part of the
        // difference. The card shows 356 * 20 = 7120, and the key adds the missing 356 * 19 =
        // 6764.
        int silver = Silver;
        Play($"click {WINDOW}.m_increaseRewardButton\nclick {WINDOW}.m_statisticsButton\nclick BattleStatisticsWindow.m_closeButton");

        Assert.That((Silver - silver, Me.Inventory.GetResource(CurrencyType.InfernoKey)), Is.EqualTo((356 * 19, 2)));
        Assert.That(Part<ItemWidget>($"{WINDOW}.m_rewards.m_items[0]").ItemPack!.Count, Is.EqualTo(356 * 20));
        // Asked after the return from the statistics: the button must not come back to life and
        // multiply again.
        Assert.That(Part<UIButton2>($"{WINDOW}.m_increaseRewardButton").isEnabled, Is.False);
    }

    [Test]
    public void TheGroundStandsBetweenAResultAndItsStatisticsAndGoesWithTheResult()
    {
        Window result = Open("CampaignVictoryDebriefingWindow");
        Window ground = UI.GetWindow<ResultGroundWindow>();
        int uncovered = 0;
        // Counts each time the ground hides. A look at the end alone would miss a ground that
        // vanished between the two windows and came back.
        Window.OnAnyWindowHide += hidden => uncovered += hidden == ground ? 1 : 0;
        Play("click CampaignVictoryDebriefingWindow.m_statisticsButton\nclick BattleStatisticsWindow.m_closeButton");
        Until(result.IsActive);
        Assert.That((result.IsActive(), ground.IsActive(), uncovered), Is.EqualTo((true, true, 0)));

        Play("run pop");
        Assert.That(OpenWindows, Is.Empty);
    }

    [Test]
    public void ARewardGrowsUnderThePointerOnceItHasPopped()
    {
        const string CARD = "CampaignVictoryDebriefingWindow.m_rewards.m_items[0]";
        Open("CampaignVictoryDebriefingWindow");
        // Lets the card's own entrance finish first, since that may move the same scale.
        Seconds(2);
        Play($"move {CARD}");
        Assert.That(Part<Transform>(CARD).localScale.x, Is.GreaterThan(1.02f));
    }

    [Test]
    public void AnAdvertisementPaysEachCardOnceMoreAndExperienceAsExperience()
    {
        Me.Level = 30;
        TestAds.Offer(GameAds.Type.Radar);
        // This gold is paid out before the balance is read, so the difference below holds just the
        // one piece that the advertisement adds.
        Me.Trophies.Hold([new ItemPack(CurrencyStorage.Const.GoldId, 1)]);
        Me.Trophies.AddAllItemsToInventory();
        CampaignVictoryDebriefingWindow window = Open<CampaignVictoryDebriefingWindow>(victory =>
        {
            victory.Items = [new(14727, 5), new(11490, 40), new(28249, 1), new(CurrencyStorage.Const.GoldId, 1)];
            victory.CanWatchAds = true;
        });
        int gold = Me.Inventory.GetResource(CurrencyType.Gold);
        int silver = Silver;
        int experience = Me.Experience;
        Play("click CampaignVictoryDebriefingWindow.m_adsButton");

        // Three of the cards double: 5 to 10, 40 to 80 and 1 to 2. The third stays at 1.
        Assert.That(window.Items.Select(pack => pack.Count), Is.EqualTo(new[] { 10, 80, 1, 2 }));
        Assert.That(Me.Inventory.GetResource(CurrencyType.Gold) - gold, Is.EqualTo(1));
        // The 40 arrive as silver and the 5 as experience; item 14727 itself must not land in the
        // inventory.
        Assert.That((Silver - silver, Me.Experience - experience, Me.Inventory.GetCount(14727)), Is.EqualTo((40, 5, 0)));
    }

    [Test]
    public void TheWayToTheStarMapSaysInTheFirstLessonsThatItIsStillClosed()
    {
        Me.GetMissionStats(EpisodeStorage.Instance.OrderedItems[0]!.GetMainMission(0)!).GetStats(MissionDifficulty.Normal).Stars = 3;
        Me.Tutorial.Reset(TutorialType.SecondMission);
        Open("DefeatDebriefingWindow");
        // Switched on by hand, so the test does not depend on whether the page offers this way by
        // itself.
        The<UIButton2>("m_raidShortcut").obj.SetActive(true);
        Assert.That(new[] { "m_raidShortcut", "m_shipLevelUpgradeShortcut" }
            .Select(way => IsShown($"DefeatDebriefingWindow.{way}.m_lock")), Is.EqualTo(new[] { true, false }));
        Play("click DefeatDebriefingWindow.m_raidShortcut");
        // A click on the locked way gives a message and leaves the page open.
        Assert.That((Told(), UI.GetWindow<DefeatDebriefingWindow>().IsActive()), Is.EqualTo(("DebriefingDefeatWindow_Unavailable", true)));
    }

    [Test]
    public void TheRadarStoppedAtDot18TakesTheFiveBehindTheBeam()
    {
        var radar = (TrophyWindow)Open("TrophyWindow");
        // Maps each of the first five rewards to the count the player should own afterwards.
        // ToDictionary throws on a repeated key, so the five need different ids.
        var expected =
            SampleBattles.Rewards().Take(5).ToDictionary(pack => pack.Id, pack => Me.Inventory.GetCount(pack.Id) + pack.Count);
        int others = OtherItems();
        Until(() => radar.LastRayedIndex == 18);
        radar.TriggerInput(Window.InputEvent.Next);
        Frames(2);
        // Remembered two frames after the stop and compared once the rewards are in, to show that
        // the beam stays where it was halted.
        Quaternion beam = Part<Transform>("TrophyWindow.m_rotatingTransform").localRotation;
        Until(() => IsShown("TrophyWindow.m_okButton") && !IsOpen<ColliderWindow>());

        Assert.That(Part<Transform>("TrophyWindow.m_rotatingTransform").localRotation, Is.EqualTo(beam));
        // The dots form a ring, so the five run from 18 over 19 on to 0, 1 and 2.
        Assert.That(radar.GrabbedDots, Is.EqualTo(new[] { 18, 19, 0, 1, 2 }));
        Assert.That(expected.Keys.Select(Me.Inventory.GetCount), Is.EqualTo(expected.Values));
        // Nothing outside the five may change, no trophy may stay behind, and five cards are
        // shown.
        Assert.That((OtherItems(), Me.Trophies.ItemCount, radar.All<ItemWidget>().Count), Is.EqualTo((others, 0, 5)));
        Play("click TrophyWindow.m_okButton");
        Assert.That(IsOpen<TrophyWindow>(), Is.False);

        // Sums the counts of what the player owns apart from the five expected ids, so one number
        // tells whether anything else was paid.
        int OtherItems() => Me.Inventory.GetItems().Except(expected.Keys).Sum(Me.Inventory.GetCount);
    }

    [Test]
    public void TheGiftsOfAFirstVictoryArePaidOnceAndPresentedAfterTheRadar()
    {
        int gold = CurrencyStorage.Const.GoldId, before = Me.Inventory.GetCount(gold);
        Me.Trophies.Hold(Enumerable.Repeat(new ItemPack(CurrencyStorage.Const.SilverId, 1), 3));
        // Two packs of the same item, 2 and 3, which must be presented as one entry of 5.
        Me.Trophies.FirstTimeNotRadarReward.AddRange([new(gold, 2), new(gold, 3)]);
        EventManager.Instance.Init();
        TrophyWindow radar = Open<TrophyWindow>(_ => { });
        Dev.Play("click TrophyWindow.m_stopButton\nwait NewItemWindow 10");

        Assert.That(UI.GetWindow<NewItemWindow>().Items.Select(pack => (pack.Id, pack.Count)), Is.EqualTo(new[] { (gold, 5) }));
        // The gifts are already in the inventory while their window is open, and the radar shows
        // just its own three packs.
        Assert.That((Me.Inventory.GetCount(gold) - before, Me.Trophies.IsEmpty(), radar.All<ItemWidget>().Count), Is.EqualTo((5, true, 3)));
        // Writes the events to the file that is read back in the next step. The event must carry
        // the new balance, before + 5, together with the change of 5.
        EventManager.Instance.Save();
        Assert.That(LocalData.Load<EventManager.PersistentData>(LocalData.TAnalyticsDataFile)!.Events.ConvertAll(evt => evt.Json),
            Has.One.Contains("\"RadarRewardReceived\"").And.Contains($"\"amount\":{before + 5},\"delta\":5}}"));
        Play("sleep 0.5\nkey Escape\nsleep 0.5\nclick TrophyWindow.m_okButton");
        Assert.That(IsOpen<TrophyWindow>(), Is.False);
    }

    [Test]
    public void WhatASamplePaysNeverReachesTheProfile()
    {
        Me.Inventory.AddResource(CurrencyType.Silver, 7);
        // The balance with the 7 silver that belong to the profile, read before the sample opens.
        // This is what the file has to contain.
        int earned = Silver;
        Open("InfernoVictoryDebriefingWindow");
        Play("click InfernoVictoryDebriefingWindow.m_increaseRewardButton");
        // Forces a write while the sample's rewards are in memory, which is when they could leak
        // into the file.
        DataSync.CommitAll();

        Inventory saved = Rududa.Deserialize<PlayerData>(File.ReadAllBytes(DataSync.PlayerData!.FullDataPath))!.Inventory;
        // Silver in memory must have grown, or the unchanged file would prove nothing.
        Assert.That((Silver > earned, saved.GetResource(CurrencyType.Silver), saved.GetResource(CurrencyType.InfernoKey)),
            Is.EqualTo((true, earned, 0)));
    }

    [Test]
    public void OnlyTheShipThatACrusadeHasLostIsMarked()
    {
        BattleResult result = SampleBattles.Result(BattleType.Crusade);
        IReadOnlyList<Unit> fleet = result.BattleInstance!.Agressor.Units;
        SampleModes.RegenerateCrusade(fleet);
        // Zeroes the third ship in the crusade's own record, not in the battle, so its mark has to
        // come from that record.
        CrusadeService.Instance!.GetCurrentInstance()!.GetPlayerUnit(fleet[2].Instance.Id)!.Health01 = 0;
        Open<CrusadeDebriefingWindow>(window => window.BattleResult = result);

        Assert.That(Enumerable.Range(0, 4).Select(i => IsShown($"CrusadeDebriefingWindow.m_ships[{i}].m_deadLabel")),
            Is.EqualTo(fleet.Select((ship, i) => i == 2 || ship.IsDead)).And.Some.False);
    }

    [Test]
    public void ACrusadesShipIsRepairedBeforeThePlayersEyesOnce()
    {
        BattleResult result = SampleBattles.Result(BattleType.Crusade);
        IReadOnlyList<Unit> fleet = result.BattleInstance!.Agressor.Units;
        SampleModes.RegenerateCrusade(fleet);
        Open<CrusadeDebriefingWindow>(window => window.BattleResult = result);
        Play("click CrusadeDebriefingWindow.m_statisticsButton\nclick BattleStatisticsWindow.m_closeButton\ngone BattleStatisticsWindow");

        // Picks a ship that is still alive. Its bar is read with no waiting time, so after the
        // return it must stand at its final value and not fill up a second time.
        int survivor = fleet.Index().First(entry => !entry.Item.IsDead).Index;
        Assert.That(Part<UISlicedProgressBar>($"CrusadeDebriefingWindow.m_ships[{survivor}].m_charge").getValue(), Is.EqualTo(1));
    }

    [TestCase("Won", ExpectedResult = 1)]
    [TestCase("NoCharge", ExpectedResult = 0)]
    public float ACrusadesShipRegainsItsChargeUnlessAnEventForbidsIt(string sample)
    {
        var window = (DebriefingWindow)Open("CrusadeDebriefingWindow:" + sample);
        int survivor = window.BattleResult!.BattleInstance!.Agressor.Units.Index().First(entry => !entry.Item.IsDead).Index;
        // Long enough for the bar to finish filling, so the value returned is the final one.
        Seconds(6);
        return Part<UISlicedProgressBar>($"CrusadeDebriefingWindow.m_ships[{survivor}].m_charge").getValue();
    }

    [Test]
    public void ACrusadeThatKeepsNoChargeTellsOfNoGain()
    {
        SampleEvents.Run(EventActivity.CrusadeNoCharge);
        BattleResult result = SampleBattles.Result(BattleType.Crusade);
        IReadOnlyList<Unit> fleet = result.BattleInstance!.Agressor.Units;
        SampleModes.RegenerateCrusade(fleet);
        foreach (Unit ship in fleet)
        {
            // Health and shield are recorded just as the battle left them, which leaves no gain to
            // report there. The charge is recorded as 0, so it is the one value that could still
            // produce a text.
            UnitInfo saved = CrusadeService.Instance!.GetCurrentInstance()!.GetPlayerUnit(ship.Instance.Id)!;
            saved.Health01 = ship.NormalizedHealth;
            saved.Shield01 = ship.NormalizedShield;
            saved.Charge = 0;
        }

        Open<CrusadeDebriefingWindow>(window => window.BattleResult = result);
        Seconds(2);
        // At least one ship must have ended the battle with some charge, or the empty texts below
        // would be no evidence.
        Assert.That(fleet.Any(ship => ship.GetCharge(AbilityType.Active, 0)?.Progress01 > 0));
        Assert.That(fleet.Select((_, i) => TextAt($"CrusadeDebriefingWindow.m_ships[{i}].m_expDelta")), Is.All.Empty);
    }

    [Test]
    public void AStoryShowsALineForEachTapAndReportsItsEndOnce()
    {
        // Looks for a story whose lines use more than one position, so that the panel has to
        // change along the way.
        DialogData dialog = DialogStorage.Instance.Items.First(story => story.Entries.Select(line => line.HPos).Distinct().Count() > 1);
        int ends = 0;
        StoryWindow story = Open<StoryWindow>(window =>
        {
            _ = window.SetDialog(dialog.Id);
            window.onCloseCallback = () => ends++;
        });
        foreach (DialogDataEntry line in dialog.Entries)
        {
            // One panel at a time may exist, and it has to be the one at the line's position.
            Assert.That((story.All<StoryWindowPanel>().Count, TextAt($"StoryWindow.m_panels[{(int)line.HPos}].m_textLabel")),
                Is.EqualTo((1, line.Text)));
            Stroke(new Vector2(900, 600));
        }

        // Comes after the tap on the last line, so an end reported by both the tap and the pop
        // would be counted twice.
        WindowStack.Instance!.Pop();
        Settle();
        // The tuple is evaluated from left to right, so the count and the idle state are read
        // before SetDialog is called with an id it must refuse.
        Assert.That((ends, story.IsIdle(), story.SetDialog(-1)), Is.EqualTo((1, true, false)));
    }
}
