/*
 * Plays the shipped content over days of the calendar and compares what quests pay with what they
 * show. Begin starts the engine, loads the content and makes the player, so it comes before
 * anything that touches Me. GoTo then moves to a moment, puts that date's configuration in force
 * and updates the quests. Tasks are completed by events in PlayWeek, and by writing their state in
 * the other tests; the pay is read from inventory, mail and profile.
 */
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
        // The dictionaries are compared as pairs of item and count, whatever their order, against
        // the week of the player at zone 0.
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
            // Patron points come as packs among the rewards, while experience has a field of its
            // own, so the two are worked out apart. Both balances are read anew for each task,
            // before its claim.
            int patronPoints = shown.Reward.Where(pack => pack.Id == CurrencyStorage.Const.VipPointsId).Sum(pack => pack.Count);
            int experience = Me.Experience;
            int patron = Me.VIPExperience;
            task.State = QuestStates.State.Completed;
            Assert.That(task.Claim(), Is.Not.Null);
            Assert.That((Me.Experience - experience, Me.VIPExperience - patron), Is.EqualTo((shown.RewardExp, patronPoints)),
                $"{task.QuestId}");
        }
    }

    /// <summary>A sprint ends when the day's configuration no longer lists its tasks.</summary>
    [Test]
    public void ATaskOfAnEndedSprintStillLeadsOnTheJourney()
    {
        RemoteContent content = Begin(timeZone: 0);
        GoTo(EVENT_START, content);
        BattlepassSeason season = GeneralData.Current.Battlepass.CurrentSeason!;
        // One daily task is completed and left unclaimed, so the letter must hold the pay of
        // exactly one.
        Me.Quests.Quests.Find(task => task.Data is BattlepassDailyQuest)!.State = QuestStates.State.Completed;

        // SprintDuration is in minutes. GoTo already updates the quests, and the further update
        // below must not send a second letter.
        GoTo(EVENT_START + season.SprintDuration * 60, content);
        Me.Quests.UpdateQuests();
        Assert.That(Me.Mail.Select(mail => string.Join(' ', mail.Rewards!)),
            Is.EqualTo(new[] { $"{new SecureItemPack(CurrencyStorage.Const.BattlepassExpId, season.SprintQuestExp)}" }));
    }

    [Test]
    public void TheProfileCountsEveryStepOfTheJourneyWhereverItComesFrom()
    {
        RemoteContent content = Begin(timeZone: 0);
        GoTo(EVENT_START, content);
        BattlepassSeason season = GeneralData.Current.Battlepass.CurrentSeason!;
        // The loop runs over a copy, so a claim may change the quest list without breaking it.
        foreach (QuestState task in Me.Quests.Quests.Where(task => task.Data is BattlepassDailyQuest or BattlepassWeeklyQuest).ToList())
        {
            task.State = QuestStates.State.Completed;
            task.Claim();
        }

        int onBoard = Me.Inventory.GetCount(CurrencyStorage.Const.BattlepassExpId);
        Assert.That(onBoard, Is.GreaterThan(season.SprintQuestExp + season.MarathonQuestExp));
        // These 300 come from no quest, and the profile has to count them all the same.
        Me.Inventory.Add(new ItemPack(CurrencyStorage.Const.BattlepassExpId, 300));
        Assert.That(new PlayerProfileStats(Me).BattlepassExpEarned, Is.EqualTo(onBoard + 300));

        // The record of an older game, which counted the last step alone.
        Me.PlayerProfileStorage.BattlepassExpEarnedAmount = 300;
        // Initialize has to bring the stored 300 up to the full sum, the same that was expected
        // before.
        PlayerProfileStorage.Initialize();
        Assert.That(new PlayerProfileStats(Me).BattlepassExpEarned, Is.EqualTo(onBoard + 300));
    }

    /// <summary>
    /// Distinct is needed because ToDictionary throws when a key comes twice.
    /// </summary>
    private static Dictionary<int, int> Count() => Me.Inventory.GetItems().Distinct().ToDictionary(id => id, Me.Inventory.GetCount);

    /// <summary>
    /// The clock and the configuration are set first and the quests updated last, so that the
    /// update sees both.
    /// </summary>
    private static void GoTo(int time, RemoteContent content)
    {
        TimeManager.SetTime(time);
        GeneralData.Current = content.ReadAgain().Date(time).General;
        Me.Quests.UpdateQuests();
    }

    /// <summary>Each day at the player's noon the same raids, and then every claim. Answers what he owns at the end.</summary>
    private Dictionary<int, int> PlayWeek(int timeZone)
    {
        RemoteContent content = Begin(timeZone);
        Dictionary<int, int> before = Count();
        for (int day = 0; day < 7; day++)
        {
            // Noon for the player is not noon for the server: at zone -5 it comes at 17:00 GMT, at
            // zone 3 at 09:00, three hours before EVENT_START.
            GoTo(EVENT_START + day * DAY - timeZone * 3600, content);
            for (int raid = 0; raid < 10; raid++)
            {
                GameEventManager.SendEvent(new MissionCompletedEvent(
                    MissionData.Get(1001)!, MissionDifficulty.Normal, isRaid: true, MissionStats.s_maxStars, MissionStats.s_maxStars));
            }

            QuestCommands.Show(["claim"]);
        }

        Dictionary<int, int> after = Count();
        // Three weeks that paid nothing would be equal too, so a week must change what the player
        // owns.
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
        // Zone and level belong to the player whom PlayerStart has just made. The quest states are
        // replaced after both, so that nothing worked out under the former values stays.
        Me.TimeZone = timeZone * 3600;
        Me.Level = 60;
        Me.Quests = new QuestStates();
        return content;
    }
}
