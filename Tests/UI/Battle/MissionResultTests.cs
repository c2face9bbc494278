/*
 * Wins a real campaign mission before each test and then works on the victory page: its
 * statistics, its rewards, the repeat button and input that arrives too early. Win ends the
 * running battle by a command and returns once the page is active, so it needs a battle in
 * progress. Rewards turns the cards into strings, which lets a test compare the page before and
 * after a detour. Stamina is read live from the inventory, so tests that need the old amount store
 * it first.
 */
namespace Tests;

/// <summary>The victory of a real mission.</summary>
public sealed class MissionResultTests : BattleWindowTest
{
    private const string VICTORY = nameof(CampaignVictoryDebriefingWindow);

    private static int Stamina => Me.Inventory.GetResource(CurrencyType.Stamina);

    [SetUp]
    public void WinTheFirstMission()
    {
        LocalSettings.Instance.GetSettings(BattleType.Campaign_Mission).FastBattle = true;
        Campaign.StartMission(Campaign.NextMission, MissionDifficulty.Normal);
        EnterBattle();
        Assert.That(Backend.window.keepsAwake, "nobody touches a key while he watches");
        // Waits for real damage before the battle is cut short, so the statistics have a figure
        // above zero to show.
        Until(() => Fight.Agressor.Units.Any(unit => unit.Stats.TotalDamage > 0));
        Win();
    }

    [Test]
    public void TheStatisticsShowTheBattlesOwnFiguresAndLeaveTheRewardsAsTheyWere()
    {
        // Taken as text before the page is left, so the later comparison is with values and not
        // with cards that may have changed.
        List<string> rewards = Rewards();
        Play($"click {VICTORY}.m_statisticsButton\nsleep 0.5");
        foreach ((int row, Unit unit) in Fight.Agressor.Units.Index())
        {
            Assert.That(TextAt($"BattleStatisticsWindow.m_playerSide.m_ships[{row}].m_damageMetric.m_value"),
                Is.EqualTo(Figures.Grouped(unit.Stats.TotalDamage)));
        }

        Assert.That(
            Part<UISlicedProgressBar>("BattleStatisticsWindow.m_enemySide.m_ships[0].m_healMetric.m_relativeProgressBar").getValue(),
            Is.Zero);
        Play("key Escape");
        Until(UI.GetWindow<CampaignVictoryDebriefingWindow>().IsActive);
        Assert.That(((SceneObject)Dev.Find($"{VICTORY}.m_stars[2]")!).transform.Find("star")!.Get<Widget>()!.opacity, Is.EqualTo(1),
            "no star lands again");
        Assert.That(UI.GetWindow<CampaignVictoryDebriefingWindow>().All<Widget>().Select(part => part.lag), Is.All.Zero,
            "the page is whole again with its buttons");
        Assert.That(Rewards(), Is.EqualTo(rewards).And.Some.Contains(CurrencyStorage.Const.GoldId.ToString()),
            "the first victory's trophy");
        // The space after the id keeps a longer id that begins with the same digits from matching.
        Assert.That(Rewards().Where(card => card.StartsWith($"{CurrencyStorage.Const.SilverId} ", StringComparison.Ordinal)),
            Has.Exactly(2).Items.And.One.EndsWith(" First victory"), "silver on two cards, and one says what it is for");
    }

    [Test]
    public void AResultThatWasLeftByAnotherWayLendsTheNextNoRewards()
    {
        // Goes to the lobby by a direct change of state and not by a button of the result page.
        // The same mission is then won a second time, when the gold of a first victory is no
        // longer due.
        Play($"click {VICTORY}.m_statisticsButton\nclick BattleStatisticsWindow.m_closeButton");
        Enter(GameState.Lobby);
        Campaign.StartMission(Campaign.LastActiveMission, MissionDifficulty.Normal);
        EnterBattle();
        Win();
        Assert.That(Rewards(), Is.Not.Empty.And.None.Contains(CurrencyStorage.Const.GoldId.ToString()), "the first victory's trophy");
    }

    [Test]
    public void ARefusedRepeatLeavesTheTrophiesOnThePage()
    {
        List<string> rewards = Rewards();
        Me.Inventory.RemoveAll(CurrencyType.Stamina);
        // The page is already open when the stamina goes, so the label has to follow the
        // inventory. \"0/6\" alone would also match \"00/6\", hence the second condition.
        Assert.That(Part<Label>($"{VICTORY}.m_stamina").text, Does.Contain("0/6").And.Not.Contain("00/6"));
        Play($"click {VICTORY}.m_restartButton");
        Until(IsOpen<StaminaPurchaseWindow>);
        UI.GetWindow<StaminaPurchaseWindow>().Close();
        Until(UI.GetWindow<CampaignVictoryDebriefingWindow>().IsActive);
        Assert.That(Rewards(), Is.EqualTo(rewards));
    }

    [Test]
    public void RepeatFightsTheSameMissionInTheSameSceneForItsStaminaOrIsRefused()
    {
        MissionData mission = Campaign.LastActiveMission!;
        ArenaMain scene = BattleCore.ArenaMain!;
        int stamina = Stamina;
        int level = Me.Level;
        Assert.That(Part<Label>($"{VICTORY}.m_stamina").text, Does.Contain($"{Figures.Grouped(stamina)}/6"));
        Play($"click {VICTORY}.m_restartButton");
        WaitForRound();
        // Comparing the scene object itself shows that the repeat did not load another one.
        Assert.That((Campaign.ActiveMission, BattleCore.ArenaMain, IsOpen<DebriefingWindow>()), Is.EqualTo((mission, scene, false)));
        Win();
        // A victory can raise the level, and that refills stamina, which would hide the cost. With
        // 50 before, a cost of 6 and a refill of 20, 64 remain, and 50 + 20 - 64 gives 6 again.
        // The refill of one level is counted, so the sum holds for a gain of at most one level.
        int refill = Me.Level > level ? GameParamsStorage.Player.GetRegenStamina(Me.Level) : 0;
        Assert.That(stamina + refill - Stamina, Is.EqualTo(mission.GetDescription(MissionDifficulty.Normal).StaminaCost));

        // Kept to show that a refused repeat leaves the finished battle in place and makes no
        // mission active.
        BattleInstance finished = Fight;
        Me.Inventory.RemoveAll(CurrencyType.Stamina);
        Play($"click {VICTORY}.m_restartButton");
        Assert.That((IsOpen<StaminaPurchaseWindow>(), Fight, Campaign.ActiveMission), Is.EqualTo((true, finished, (MissionData?)null)));
        UI.GetWindow<StaminaPurchaseWindow>().Close();
        Until(UI.GetWindow<CampaignVictoryDebriefingWindow>().IsActive);
    }

    /// <summary>The buttons lie where the abilities were, and whoever fights goes on for a while.</summary>
    [TestCase("m_continueButton")]
    [TestCase("m_restartButton")]
    [TestCase("Escape")]
    public void WhatIsStillMeantForTheBattleOrdersNothingOnItsResult(string way)
    {
        bool isKey = way == "Escape";
        // Measured while the page is open, because the presses later go to this bare pixel,
        // whatever lies there by then.
        Vector2 place = isKey ? default : PixelOf(Part<UIButton2>($"{VICTORY}.{way}"));
        Play($"click {VICTORY}.m_restartButton");
        WaitForRound();
        Dev.Play("run battle win");
        // Win is not used here: it returns once the page is active, and the first press has to
        // come as soon as the window is live.
        Window result = UI.GetWindow<CampaignVictoryDebriefingWindow>();
        Until(() => result.live);
        Press();
        Seconds(0.6f);
        Press();
        Seconds(0.7f);
        // Presses at 0 and 0.6 seconds must both be without effect when 1.3 seconds have passed:
        // the page stands and no transition has begun.
        Assert.That((result.IsActive(), GameStateTransitionTask.Started), Is.EqualTo((true, 0)));

        // The same press counts now, 0.7 seconds after the last one, so the page is not deaf for
        // good.
        Press();
        Until(() => !result.IsActive());

        void Press()
        {
            if (isKey)
                Dev.Play("key Escape");
            else
                Stroke(place);
        }
    }

    /// <summary>
    /// Each card becomes \"id count remark\". A card without a remark ends in a space, since null
    /// is written as nothing.
    /// </summary>
    private static List<string> Rewards() =>
        [.. Part<RewardRow>($"{VICTORY}.m_rewards").Cards.Select(card => $"{card.ItemPack!.Id} {card.ItemPack.Count} {card.Remark}")];

    private static void Win()
    {
        Dev.Play("run battle win");
        Until(UI.GetWindow<CampaignVictoryDebriefingWindow>().IsActive);
        // Drops queued modal tasks, so that none of them opens over the page a test is about to
        // click.
        Modals.RemoveAllTasks();
    }
}
