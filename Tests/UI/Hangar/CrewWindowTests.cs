/*
 * Plays through CrewWindow: training an officer, hurrying it with gold, collecting the level, the
 * refusals, and the tabs. The set-up fixes the clock and gives 1000 drill hours and 100 gold, so
 * prices and remaining times can be compared with plain numbers. One upgrade button serves several
 * steps: the first click starts a training, a click during it opens CrewUpgradeBoostWindow, and a
 * click after its end brings the level.
 */
namespace Tests;

public sealed class CrewWindowTests : UITest
{
    private const string WINDOW = nameof(CrewWindow), FIRST = WINDOW + ".m_perks[0].m_members[0]";

    private static PlayerData Me => PlayerData.Current;
    /// <summary>
    /// Looked up anew at each use, so it still finds the right officer after the test has replaced
    /// the whole crew.
    /// </summary>
    private static CrewMember Gunner => Me.Crew.GetMembersWithPerk(CrewMemberPerk.ActiveAbility)[0];
    private static int DrillHours => Me.Inventory.GetCount(CrewStorage.Const.ExpCurrencyId);

    [SetUp]
    public void OpenCrew()
    {
        TimeManager.SetTime(1_800_000_000);
        PlayerStart.Begin();
        Me.Inventory.Add(new ItemPack(CrewStorage.Const.ExpCurrencyId, 1000));
        Me.Inventory.SetResource(CurrencyType.Gold, 100);
        WindowStack.Create().Push<CrewWindow>();
        Play($"wait {WINDOW}");
    }

    [Test]
    public void AnOfficerIsTrainedHurriedAndPromoted()
    {
        // Builds a fresh battle unit from the first ship, so the figure includes the crew bonus as
        // it stands at the moment of the call.
        static double AttackInBattle() => new HeadlessUnit(Me.HeroCollection.Heroes[0]).GetActiveAttackBase(0);
        Gunner.Level = 3;
        // The level was set directly, so the buff is recalculated before the first attack figure
        // is taken; otherwise the ratio at the end would start from a stale value.
        Me.Crew.UpdateCrewBuff();
        double before = Gunner.GetBonusPercent(), attack = AttackInBattle();
        Play($"click {FIRST}.m_upgradeButton");
        // The training costs 60 drill hours: 1000 - 60 = 940.
        Assert.That((Gunner.IsUpgrading, DrillHours), Is.EqualTo((true, 940)));

        Play($"click {FIRST}.m_upgradeButton\nwait CrewUpgradeBoostWindow\nclick CrewUpgradeBoostWindow.m_halfButton");
        Assert.That((Gunner.UpgradeTimeLeft, Me.Inventory.GetResource(CurrencyType.Gold)), Is.EqualTo((600, 98)).Within(3));

        // A resynchronisation replaces the record under the open page.
        Me.Crew = Rududa.Deserialize<Crew>(Rududa.Serialize(Me.Crew))!;
        // Ships hold their own reference to the crew. Without this line they would keep the old
        // record, and the attack measured at the end would miss the new level.
        Me.HeroCollection.Heroes.ForEach(ship => ship.Crew = Me.Crew);
        Play("click CrewUpgradeBoostWindow.m_completeButton\ngone CrewUpgradeBoostWindow\nwait CrewWindow");
        Assert.That((Gunner.Level, Gunner.IsUpgradeFinished), Is.EqualTo((3, true)), "only a tap brings the level");

        Play($"click {FIRST}.m_upgradeButton");
        Seconds(1);
        Assert.That((Gunner.Level, Gunner.IsUpgrading), Is.EqualTo((4, false)));
        Assert.That(((Sprite)Dev.Find(FIRST + ".m_stars[0]")!).fillAmount, Is.EqualTo(0.8f).Within(0.001));
        // Bonuses are percentages on top of 100, so the attack grows by the ratio of the two sums.
        // A bonus going from 10 to 12 would give 112 / 110.
        Assert.That(AttackInBattle() / attack, Is.EqualTo((100 + Gunner.GetBonusPercent()) / (100 + before)).Within(0.0001));
    }

    [Test]
    public void HalfTheTimeIsOfferedOnlyWhereItCostsLessThanAll()
    {
        Play($"click {FIRST}.m_upgradeButton");
        Play($"click {FIRST}.m_upgradeButton\nwait CrewUpgradeBoostWindow");
        Assert.That(((UIButton2)Dev.Find("CrewUpgradeBoostWindow.m_halfButton")!).live, Is.False, "both cost one gold");
        Assert.That(((UIButton2)Dev.Find("CrewUpgradeBoostWindow.m_completeButton")!).live, Is.True);
    }

    [Test]
    public void ATrainingThatEndsByItselfClosesItsOffer()
    {
        Play($"click {FIRST}.m_upgradeButton");
        Play($"click {FIRST}.m_upgradeButton\nwait CrewUpgradeBoostWindow");
        // 300 seconds are enough to end the training of an officer at the starting level, and
        // nobody taps anything after that.
        TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + 300);
        Seconds(2);
        Assert.That(OpenWindows, Is.EqualTo(WINDOW));
    }

    [Test]
    public void ACountdownMakesObjectsOnlyWhenItsSecondChanges()
    {
        Play($"click {FIRST}.m_upgradeButton");
        Seconds(2);

        // The clock stands still while no time passes for the engine.
        Assert.That(Enumerable.Range(0, 20).Min(_ => Allocation.Of(() => App.Step(0.001f))), Is.LessThan(64));
    }

    [TestCase(0, 1, "lower rank", TestName = "a higher rank waits for its turn")]
    [TestCase(1, 0, "Patron 5 on, 2", TestName = "a second training asks for a Patron")]
    [TestCase(2, 0, "Patron 10 on, 3", TestName = "a third asks for a higher one")]
    public void ARefusalSaysWhyAndChangesNothing(int running, int member, string reason)
    {
        Me.VIPLevel = running == 2 ? CrewStorage.Const.TwoUpgradesVipLevel : 0;
        // The trainings are started in other perks, so the clicked officers are idle themselves
        // and only the number of running trainings can cause the refusal.
        foreach (CrewMemberPerk perk in new[] { CrewMemberPerk.Shield, CrewMemberPerk.Health }.Take(running))
            Me.Crew.GetMembersWithPerk(perk)[0].StartUpgrade(1000);
        byte[] before = Rududa.Serialize(Me.Crew);

        Play($"click {WINDOW}.m_perks[0].m_members[{member}].m_upgradeButton\nwait MessageWindow");
        Assert.That(((UILabel)Dev.Find("MessageWindow.m_message")!).text, Does.Contain(reason));
        // Comparing the serialised crew catches a change in any stored field, not just in the
        // clicked officer.
        Assert.That((Rududa.Serialize(Me.Crew), DrillHours), Is.EqualTo((before, 1000)));
    }

    [TestCase(FIRST + ".m_searchCurrencyButton")]
    [TestCase("StatusPanel.m_customCurrencyButton")]
    public void WhoLooksForDrillHoursIsShownWhoSellsThem(string button)
    {
        UI.ShowWindow<StatusPanel>();
        Settle();
        Play($"click {button}");
        Assert.That((OpenWindows, Modals.AnyTask()), Is.EqualTo(($"{WINDOW} {nameof(ShortcutMenuWindow)}", false)));
    }

    [Test]
    public void TabsAndColumnsFollowEachOther()
    {
        CrewWindow window = UI.GetWindow<CrewWindow>();
        Play($"click {WINDOW}.m_perkCheckboxes[3]");
        Seconds(2);
        Assert.That(window.SelectedPerk, Is.EqualTo(CrewMemberPerk.Health));

        ((ScrollView)Dev.Find(WINDOW + ".m_scroll")!).SetDragAmount(1, 0);
        // Dragging the columns to their right end has to select the last tab checked here, the
        // reverse of the click above, which moves the columns.
        Frames(2);
        Assert.That((window.SelectedPerk, ((UICheckbox)Dev.Find(WINDOW + ".m_perkCheckboxes[4]")!).isChecked),
            Is.EqualTo((CrewMemberPerk.TacticalAbilities, true)));
        Seconds(1);
        Assert.That(window.SelectedPerk, Is.EqualTo(CrewMemberPerk.TacticalAbilities), "the tab starts no scrolling of its own");
    }
}
