namespace Tests;

/// <summary>Quests as the game is shipped with them, over several days of its calendar.</summary>
[Category("Content")]
public sealed class RealQuestsTests : EngineTest
{
    /// <summary>Monday, 19 January 2026, at noon. An event with a quest set has just begun.</summary>
    private const int EVENT_START = 1768824000;

    private const int DAY = 86400;

    private static PlayerData Me => PlayerData.Current;

    [Test]
    public void AWeekPaysTheSameWhereverThePlayerLives()
    {
        Dictionary<int, int>[] pay = [PlayWeek(timeZone: 0), PlayWeek(timeZone: -5), PlayWeek(timeZone: 3)];
        Assert.That(pay[1..], Is.All.EquivalentTo(pay[0]));
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    [Test]
    public void EachTaskOfTheDayPaysTheExperienceAndPatronPointsThatItShows()
    {
        Begin(timeZone: 0);
        Me.Quests.UpdateQuests();
        foreach (ExtendedQuestState task in Me.Quests.ExtendedQuests.SelectMany(list => list.Quests)
                     .Where(task => task.QuestType == ExtendedQuestData.QuestType.DailyQuests))
        {
            Quest shown = task.Data!;
            int patronPoints = shown.Reward.Where(pack => pack.Id == CurrencyStorage.Const.VipPointsId).Sum(pack => pack.Count);
            int experience = Me.Experience;
            int patron = Me.VIPExperience;
            task.State = QuestStates.State.Completed;
            Assert.That(task.Claim(), Is.Not.Null);
            Assert.That((Me.Experience - experience, Me.VIPExperience - patron), Is.EqualTo((shown.RewardExp, patronPoints)),
                $"{task.QuestId}");
        }
    }

    private static Dictionary<int, int> Count() => Me.Inventory.GetItems().Distinct().ToDictionary(id => id, Me.Inventory.GetCount);

    /// <summary>Each day at the player's noon the same raids, and then every claim. Answers what he owns at the end.</summary>
    private Dictionary<int, int> PlayWeek(int timeZone)
    {
        RemoteContent content = Begin(timeZone);
        Dictionary<int, int> before = Count();
        for (int day = 0; day < 7; day++)
        {
            int now = EVENT_START + day * DAY - timeZone * 3600;
            TimeManager.SetTime(now);
            GeneralData.Current = content.ReadAgain().Date(now).General;
            Me.Quests.UpdateQuests();
            for (int raid = 0; raid < 10; raid++)
            {
                GameEventManager.SendEvent(new MissionCompletedEvent(
                    MissionData.Get(1001)!, MissionDifficulty.Normal, isRaid: true, MissionStats.s_maxStars, MissionStats.s_maxStars));
            }

            QuestCommands.Show(["claim"]);
        }

        Dictionary<int, int> after = Count();
        Assert.That(after, Is.Not.EquivalentTo(before));
        return after;
    }

    private RemoteContent Begin(int timeZone)
    {
        StartEngine();
        GameContent.Load();
        var content = RemoteContent.Load();
        TimeManager.SetTime(EVENT_START);
        PlayerStart.Begin();
        Me.TimeZone = timeZone * 3600;
        Me.Level = 60;
        Me.Quests = new QuestStates();
        return content;
    }
}
