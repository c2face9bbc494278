/*
 * Checks that counts bound to a day, a week or a season are reset as the clock passes their end,
 * even if nobody touches the section that owns them. The first test fills the counters, moves the
 * clock and reads them from an action posted into the next frame, where an old value would show.
 * The other two follow the battle pass, once through the change from one season to the next and
 * once through a season that waits for the player's level.
 */
namespace Tests;

/// <summary>What is counted within a day or a season, for readers who ask for nothing but the count.</summary>
public sealed class PeriodsTests : PlayerTest
{
    private const int ADVENTURE = 3, MISSION = 1001, HOUR = 3600, DAY = 24 * HOUR;

    /// <summary>
    /// Asks by the text key "12_3", while the test sets the tries through the pair (12, 3); both
    /// have to lead to the same state.
    /// </summary>
    private static SpaceAdventureState Adventure => Me.SpaceAdventureStateStorage.GetOrCreateState($"12_{ADVENTURE}");

    /// <summary>
    /// Read afresh on each access. The names serve as the expected values, so a failure tells which
    /// count was wrong.
    /// </summary>
    private static (string Name, int Count)[] Counts =>
    [
        ("fuel bought", Me.Episodes.StaminaPurchaseCount),
        ("missions' tries bought", Me.Episodes.MissionToResetCount.Count),
        ("upgrade points bought", Me.MUP_State.ResetCount),
        ("arena lives bought", Me.ArenaState.LifePurchaseCount),
        ("the day's activity", Me.QuestsDailyActivityState.ActivityPoints),
        ("the week's activity", Me.QuestsWeeklyActivityState.ActivityPoints),
        ("an adventure's tries spent", Adventure.TryHandler.TriesSpent),
        ("gifts claimed for an advertisement", Me.DailyRewardGridState.AdsClaimed ? 1 : 0),
        ("gifts to friends", FriendListObserverTask.Data!.GiftsSent.Count),
        ("silver bought", Me.ExchangerState.Counter),
    ];

    [Test]
    public void ADayIsOverBeforeTheFirstReaderOfItsFrame()
    {
        GeneralData.Current.DailyRewards.Grids = [new() { Id = 7, Rewards = [new() { Item = new SecureItemPack(TestItems.ORE) }] }];
        // The gifts end 12 hours from now: still ahead after the first 10 hours, and past after
        // the next 24.
        FriendListObserverTask.Data = new ClientFriendList { GiftResetTs = TimeManager.CurrentTime + DAY / 2, GiftsSent = [5] };
        Me.SpaceAdventureStateStorage.GetOrCreateState(12, ADVENTURE).TryHandler.TriesSpent = 1;
        Me.Episodes.StaminaPurchaseCount = 1;
        Me.Episodes.MissionToResetCount[MISSION] = 1;
        Me.MUP_State.ResetCount = Me.ArenaState.LifePurchaseCount = Me.ExchangerState.Counter = 1;
        Me.QuestsDailyActivityState.ActivityPoints = Me.QuestsWeeklyActivityState.ActivityPoints = 1;
        Me.DailyRewardGridState.AdsClaimed = true;

        // As the whole list is expected here, this also proves that no counter was left at zero by
        // the setup.
        Assert.That(ReadAfter(10 * HOUR), Is.EqualTo(Counts.Select(entry => entry.Name)), "it is still Monday");
        // The steps add up: 34 hours after the start it is Tuesday and only the week still counts,
        // and six days later, on the next Monday, that is over as well.
        Assert.That(ReadAfter(DAY), Is.EqualTo(["the week's activity"]));
        Assert.That(ReadAfter(6 * DAY), Is.Empty);
    }

    [Test]
    public void ASeasonBeginsThoughNobodyAsksForIt()
    {
        const int FIRST = 1, SECOND = 2;
        // The first season ends at START_TIME + 3600, and the second begins one second before
        // that.
        GeneralData.Current.Battlepass.Seasons = [Make(FIRST, 0), Make(SECOND, 1)];
        // The seasons were replaced behind the game's back, so the change has to be announced
        // before the pass is read.
        GameplayEvents.onConfigurationChanged?.Invoke();
        BattlepassState pass = Me.Battlepass;
        Assert.That(pass.CurrentSeasonId, Is.EqualTo(FIRST));

        pass.HasPremium = true;
        pass.Experience = 70;
        pass.PlayerNotified = true;
        // At 3601 seconds the first season is over and the second runs. Only a frame passes then,
        // and nothing is asked of the pass until its values are compared.
        PassTime(HOUR + 1);
        Frames();
        Assert.That((pass.CurrentSeasonId, pass.HasPremium, pass.Experience, pass.PlayerNotified), Is.EqualTo((SECOND, false, 0, false)));

        static BattlepassSeason Make(int id, int hours) => new()
        {
            Id = id, LevelExp = 100, StartUnixTime = START_TIME + hours * HOUR - 1, EndUnixTime = START_TIME + (hours + 1) * HOUR,
        };
    }

    [Test]
    public void ASeasonThatWaitsForALevelBeginsBeforeTheRewardThatComesWithIt()
    {
        GeneralData.Current.Battlepass.Seasons =
            [new() { Id = 1, LevelExp = 100, MinPlayerLevel = 2, StartUnixTime = START_TIME - 1, EndUnixTime = START_TIME + DAY }];
        Me.AddExperience(GameParamsStorage.Player.GetExpForLevel(2));
        // No frame runs between the two calls, so the season has to begin within the level-up
        // itself. Were it to begin later, these 30 points would have no season to count for.
        Me.Battlepass.AddExperience(30);
        Assert.That((Me.Level, Me.Battlepass.CurrentSeasonId, Me.Battlepass.Experience), Is.EqualTo((2, 1, 30)));
    }

    /// <summary>What still counts for whoever comes first in the next frame.</summary>
    private static string[] ReadAfter(int seconds)
    {
        string[] counting = [];
        PassTime(seconds);
        // Posted after the clock has moved, so it reads in the first frame of the new time. The
        // result reaches the caller through the captured variable once Frames has run.
        App.Post(() => counting = [.. Counts.Where(entry => entry.Count != 0).Select(entry => entry.Name)]);
        Frames();
        return counting;
    }
}
