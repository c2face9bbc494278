/*
 * Moves the clock of a running server by control commands and looks at what its calendar then
 * offers. Running filters the events by the state they have at the server's present time, so it
 * must be read again after each Control. One test enters single events by name, another leaps
 * ahead and compares ids between the leaps.
 */
using Server;

namespace Tests;

/// <summary>The real calendar on a server whose clock is moved.</summary>
public sealed class CalendarControlTests : ServerTest
{
    private const int DAY = DailyTimeLimit.SECONDS_IN_DAY;

    private List<GameplayEvent> Running =>
        State.Content.General.GameplayEventsData.AllEventsList.FindAll(live => live.GetState(State.Now) == EventTimeState.Now);

    [TestCase("FirstWheel", EventActivity.GenericRoulette1)]
    [TestCase("gutteringking", EventActivity.GenericImmortalBoss)]
    [TestCase("LanternDrift", EventActivity.SpaceAdventure)]
    public void ALineLeadsIntoAnEvent(string name, EventActivity activity)
    {
        Control($"event {name}");
        GameplayEvent live = Running.Single(live => live.HasActivityType(activity));
        // The command lands about a minute after the start, 30 to 90 seconds being accepted.
        Assert.That(State.Now - live.StartUnixTime, Is.EqualTo(60).Within(30));

        // The clock is already a minute into the event, so adding its whole length ends about a
        // minute past its end.
        Control($"clock +{live.DurationMin * 60}");
        Assert.That(Running.Exists(live => live.HasActivityType(activity)), Is.False);
    }

    [Test]
    public void AnUnknownEntryIsAnsweredWithTheNearest() =>
        Assert.That(Host.Control.Run("event Lanterndrif"), Does.EndWith("no entry \"Lanterndrif\"; did you mean \"LanternDrift\"?"));

    [Test]
    public void SomethingIsOnWheneverAPlayerComesBack()
    {
        HashSet<int> ids = [];
        // The leaps add up: the rounds look at day 0, day 60 and day 460.
        foreach (int days in new[] { 0, 60, 400 })
        {
            Control($"clock +{days * DAY}");
            GeneralData general = State.Content.General;

            List<int> events = [.. Running.Select(live => live.ServerId).Where(id => id > 99)];
            Assert.That(events, Has.Count.GreaterThanOrEqualTo(3));
            // Add returns false for an id already in the set. The set outlives the rounds and also
            // takes seasons and quests, so none of them may share an id.
            Assert.That(events.TrueForAll(ids.Add), "saved progress would meet another event of the same id");

            DateTime now = DateTime.UnixEpoch.AddSeconds(State.Now);
            BattlepassSeason season = general.Battlepass.Seasons.Find(season => season.IsRunning(now))!;
            List<int> quests = [.. general.Quests.TimeLimitedList.OfType<BattlepassQuest>().Select(quest => quest.Id)];
            Assert.That((ids.Add(season.Id), quests.Count > 4), Is.EqualTo((true, true)));
            Assert.That(quests.TrueForAll(ids.Add), "a new season asks for its quests anew");
            Assert.That(State.Content.Arena.Revision, Is.EqualTo(State.Content.Calendar.Arena.GetLatest(State.Now).Number));
        }
    }
}
