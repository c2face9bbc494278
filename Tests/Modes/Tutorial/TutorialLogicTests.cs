/*
 * Tests how lessons are activated, started, advanced and completed, and which game features stay
 * closed until certain lessons are done. Each test begins with an empty list of progress; some
 * write finished lessons into it before they ask. Activated and started are two states: a lesson
 * can be due and still have to wait for another. The tests of running scripts look at TutorialView
 * as well as at the record.
 */
namespace Tests;

public sealed class TutorialLogicTests : UITest
{
    /// <summary>
    /// Looked up at each use, so no test holds on to the record of an earlier player.
    /// </summary>
    private static TutorialLogic Lessons => PlayerData.Current.Tutorial;

    [SetUp]
    public void BeginUntaught()
    {
        PlayerStart.Begin();
        // Comes after Begin, so that any progress which the start itself records is dropped too.
        Lessons.ProgressList.Clear();
    }

    /// <summary>
    /// Both the finished lessons and the won missions count: with FirstMission done, no won mission
    /// gives nothing, and one gives SecondMission.
    /// </summary>
    [TestCase("", 1, ExpectedResult = "", TestName = "nothing comes before the first mission's lesson")]
    [TestCase("FirstMission", 0, ExpectedResult = "", TestName = "a lesson waits for its mission")]
    [TestCase("FirstMission", 1, ExpectedResult = "SecondMission")]
    [TestCase("FirstMission SecondMission", 2, ExpectedResult = "ThirdMission")]
    [TestCase("FirstMission SecondMission ThirdMission", 3, ExpectedResult = "Fleet")]
    [TestCase("FirstMission SecondMission ThirdMission Fleet", 3, ExpectedResult = "DragAbility")]
    [TestCase("FirstMission SecondMission ThirdMission Fleet DragAbility", 4, ExpectedResult = "FirstChest")]
    public string APassActivates(string completed, int missionsWon)
    {
        Complete(completed);
        GameCore.WinUpTo(EpisodeStorage.Instance.OrderedItems[0]!.GetMainMission(missionsWon)!, MissionDifficulty.Normal);

        Lessons.CheckActivation();

        // Joins whatever is activated, so a single expected name also proves that no second lesson
        // came with it.
        return string.Join(' ', TutorialLogic.Types.Where(Lessons.IsActivated));
    }

    /// <summary>
    /// No mission is won here, only lessons are finished. With ThirdMission and Fleet done, for
    /// instance, Fleet leaves the list; with FirstChest, BackButton and Chest do.
    /// </summary>
    [TestCase("", ExpectedResult = "BackButton Fleet Chest Achievements DropoutMenu StatusPanelAdd ShipTooltip")]
    [TestCase("FirstMission SecondMission", ExpectedResult = "BackButton Fleet Chest Achievements")]
    [TestCase("FirstMission SecondMission ThirdMission Fleet", ExpectedResult = "BackButton Chest Achievements")]
    [TestCase("FirstMission SecondMission ThirdMission Fleet FirstChest", ExpectedResult = "Achievements")]
    public string ClosedAlongTheRoad(string completed)
    {
        Complete(completed);
        return string.Join(' ', GameFeatures.Types.Where(feature => !GameFeatures.IsEnabled(feature)));
    }

    [TestCase(TutorialType.AddExp, TutorialType.HardMission)]
    [TestCase(TutorialType.HardMission, TutorialType.AddExp)]
    public void TwoLessonsThatLeadAboutComeOneAfterTheOther(TutorialType first, TutorialType second)
    {
        Lessons.Start(first);
        Lessons.Activate(second);
        // The second lesson stays activated while it waits. Completing the first isn't relied on
        // to start it: ActivateTutorials is called again below.
        Lessons.ActivateTutorials();
        Assert.That(Lessons.IsStarted(second), Is.False);

        Lessons.Complete(first);
        Lessons.ActivateTutorials();
        Assert.That(Lessons.IsStarted(second), Is.True);
    }

    [Test]
    public void ALessonGoesOnWhereItWasLeft()
    {
        Lessons.Start(TutorialType.Fleet);
        Lessons.SetupNextStage(TutorialType.Fleet, incrementCounter: true, startNextStage: true);
        // Ends the running script but keeps the record: the lesson is still activated, no longer
        // started, and the next Start resumes at stage 1 instead of 0.
        TutorialView.Reset();
        Assert.That((Lessons.IsStarted(TutorialType.Fleet), Lessons.IsActivated(TutorialType.Fleet)), Is.EqualTo((false, true)));

        Lessons.Start(TutorialType.Fleet);

        Assert.That((Lessons.IsStarted(TutorialType.Fleet), Lessons.GetStage(TutorialType.Fleet)), Is.EqualTo((true, 1)));
    }

    [Test]
    public void AQuestionToAnotherRecordLeavesTheScriptAlone()
    {
        Lessons.Start(TutorialType.Fleet);
        // The copy has a list of its own with the same entries, yet the lesson must not count as
        // started there.
        var copy = new TutorialLogic { ProgressList = [.. Lessons.ProgressList] };

        Assert.That((copy.IsStarted(TutorialType.Fleet), Lessons.IsStarted(TutorialType.Fleet)), Is.EqualTo((false, true)));
    }

    [Test]
    public void BeyondItsLastStageALessonIsComplete()
    {
        TutorialType told = TutorialType.None;
        TutorialLogic.OnTutorialCompleted += type => told = type;
        Lessons.Start(TutorialType.FirstMission);

        // One step past the first stage ends this lesson, and the event has to be raised before
        // the call returns.
        Lessons.SetupNextStage(TutorialType.FirstMission, incrementCounter: true, startNextStage: true);

        Assert.That((Lessons.IsCompleted(TutorialType.FirstMission), told), Is.EqualTo((true, TutorialType.FirstMission)));
    }

    [TestCase(nameof(MessageWindow))]
    [TestCase(nameof(MilestoneWindow))]
    [TestCase(nameof(CallToActionMessageWindow))]
    public void ALessonWaitsUntilTheMessageIsClosed(string message)
    {
        Play($"run open {message}");
        Lessons.Start(TutorialType.Fleet);
        Seconds(1);
        // Single also fails if no script runs or more than one does.
        Assert.That(TutorialView.Running.Single().IsWaiting);

        Play($"click {message}.m_button");
        Assert.That(TutorialView.Running.Single().IsWaiting, Is.False);
    }

    [Test]
    public void ALeftBattleFreesTheAbilities()
    {
        Lessons.Special.predefinedAbility = new();
        Lessons.OnBattleLeft();
        Assert.That(Lessons.Special.predefinedAbility, Is.Null);
    }

    private static void Complete(string types)
    {
        // Writes finished entries straight into the list, without going through Lessons.Complete.
        // An empty string adds none, and a misspelt name makes Enum.Parse throw.
        foreach (string type in types.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Lessons.ProgressList.Add(new TutorialLogic.Progress { Type = Enum.Parse<TutorialType>(type), IsCompleted = true });
    }
}
